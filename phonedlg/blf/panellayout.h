#pragma once

#include "platform/geometry.h"

// Where everything of the busy-lamp panel stands, in pixels.

enum class PanelShape { Window, Row, Column };  // as the user's options number them

struct PanelLayout {
    CSize window;
    CRect band, page;
    int lampsInLine = 1;   // of a window: in a column
    int contentWidth = 0;  // of a window whose page has more columns than there is room for
};
// A bar goes on in another line where the room ends.
PanelLayout LayOutPanel(PanelShape shape, int lamps, CSize room);

// The lamps of a window go down in fives, or as many as the screen is high, from its right edge to the left.
struct LampPlace {
    int index;
    bool isSpeedDial = false;
};
CRect PlaceOfLamp(PanelShape shape, const LampPlace& lamp, int pageWidth, int lampsInLine);
CRect PlaceOfName(PanelShape shape, const CRect& lamp);

// Where a panel stays when the user lets go of it: close to an upper corner of the main window it docks there, and a bar keeps to
// the edges of the screen.
enum class DockSide { None, Left, Right };
struct Landing {
    CPoint place;
    DockSide dock = DockSide::None;
};
Landing LandPanel(PanelShape shape, const CRect& panel, const CRect& mainWindow, const CRect& monitor);

// At the docked side of the main window, or at another one if only there is room; else it covers some of the main window.
CPoint PlaceOfDocked(DockSide dock, CSize panel, const CRect& mainWindow, const CRect& workArea);
