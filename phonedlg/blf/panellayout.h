#pragma once

#include "platform/geometry.h"

// Where everything of the busy-lamp panel stands, in pixels.

enum class PanelShape { Window, Row, Column };  // as the user's options number them

struct PanelLayout {
    CSize window;
    CRect band, page;
};
PanelLayout LayOutPanel(PanelShape shape, int lamps);

// The lamps of a window go down in fives, from its right edge to the left.
CRect PlaceOfLamp(PanelShape shape, int index, int pageWidth, bool isSpeedDial);
CRect PlaceOfName(PanelShape shape, const CRect& lamp);

// Where a panel stays when the user lets go of it: close to an upper corner of the main window it docks there, and a bar keeps to
// the edges of the screen.
struct Landing {
    CPoint place;
    bool isDocked = false;
};
Landing LandPanel(PanelShape shape, const CRect& panel, const CRect& mainWindow, const CRect& monitor);
CPoint PlaceBeside(const CRect& mainWindow, int panelWidth, int leftTaskbar);
