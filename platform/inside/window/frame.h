#pragma once

#include "platform/inside/window/Window.h"

// The non-client area as every window has it: border and scroll bars (private to the layer). A caption is the window manager's.

CRect ClientWithin(const Window& window, const CRect& frame);
int HitFrame(const Window& window, CPoint screen);
void PaintFrameOf(Window& window);

void SetBar(Window& window, int bar, const SCROLLINFO& info, bool redraw);
void ShowBar(Window& window, int bar, bool shows);
void FollowScrolling(HWND window, bool isVertical, CPoint screen);  // from a press on a scroll bar until the release
