#pragma once

#include "platform/inside/paint/objects.h"
#include "platform/inside/window/Window.h"

// Which parts of windows have to be drawn (private to the layer).

void InvalidateArea(Window& window, const QRegion& area, bool erase);  // client coordinates
void ScrollArea(Window& window, const QRect& area, QPoint by);         // client coordinates
void InvalidateWhole(Window& window);                                  // frame and children included
void InvalidateBehind(Window& parent, const CRect& area);              // something stood there; whatever is behind it is drawn anew
void ValidateTree(Window& window);                                     // nothing in it is drawn any more
bool IsPaintingDue();

void PaintNow(Window& window);  // what is invalid of it and its children
const VisiblePart& VisiblePartOf(Window& window);
