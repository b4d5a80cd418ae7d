#pragma once

#include "platform/inside/window/Window.h"

// Where windows are and whether they show (private to the layer). All of it sends messages.

inline const HWND HWND_TOP = nullptr, HWND_BOTTOM = reinterpret_cast<HWND>(1), HWND_TOPMOST = reinterpret_cast<HWND>(-1),
                  HWND_NOTOPMOST = reinterpret_cast<HWND>(-2);

// Told in WINDOWPOS to WM_WINDOWPOSCHANGED: what did not change.
constexpr UINT SWP_NOCLIENTSIZE = 0x0800, SWP_NOCLIENTMOVE = 0x1000;

void MeasureClient(Window& window);                          // asks it with WM_NCCALCSIZE
void TellPlace(Window& window, bool isSized, bool isMoved);  // WM_SIZE, WM_MOVE

BOOL PlaceWindow(const WINDOWPOS& wanted);
BOOL ShowWindowAs(Window& window, int how);  // whether it was visible
void HideWindow(Window& window);

// The window manager has moved or sized a top-level window, or changed how it shows (SIZE_...).
void FollowSurface(HWND window, const CRect& frame);
void FollowSurfaceState(HWND window, WPARAM state);
