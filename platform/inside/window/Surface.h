#pragma once

#include "platform/types.h"

#include <QImage>
#include <QPoint>
#include <QRegion>

#include <memory>

class QWidget;

// What the window tree tells device contexts (private to the layer). All places are in pixels of the picture.

enum class WindowArea { Client, Whole };

struct DrawingPlace {
    std::shared_ptr<QImage> picture;  // of the top-level window; none when the window has gone
    QPoint origin;                    // the context's 0,0
    QRegion clip;                     // what can be seen of the window; empty while it is hidden
};
DrawingPlace PlaceToDraw(HWND window, WindowArea area);

// Changes whenever windows moved, showed, changed their order or size: a context that is kept asks for its place again then.
extern unsigned layoutStamp;

// After drawing: brings a part of the picture to the screen with the next turn of the event loop. Cheap; call it for each drawing.
void ShowDrawn(HWND window, const QRect& area);

// For WM_PAINT: the invalid part, which is valid from then on. Where erase is set, CPaintDC sends WM_ERASEBKGND (wParam: the CDC)
// before it returns to its window.
struct PaintRequest {
    DrawingPlace place;  // of the client area, clipped to the invalid part
    QRect area;          // the invalid part's bounds in client coordinates
    bool erase = false;
};
PaintRequest BeginPaint(HWND window);

// The widget under a window: parent of the toolkit's own dialogs and of its parts that sit on a window.
QWidget* WidgetUnder(HWND window);
