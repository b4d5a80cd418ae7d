#pragma once

#include "platform/inside/window/Window.h"

// The mouse: which window a message is for, capture, leave notices, hooks, the cursor (private to the layer).

struct Hit {
    HWND window = nullptr;  // the window under a place on the screen
    int code = HTNOWHERE;   // its answer to WM_NCHITTEST; HTERROR: a disabled top-level window
};
Hit HitTest(CPoint screen);

// Turns a mouse message at message->pt into the one that its window gets: its window, client or non-client number, place.
bool AimMouse(HWND topLevel, WPARAM held, MSG* message);
// What goes before the message: leave notices, hooks, activation, the cursor. False: the window doesn't get it.
bool DeliverMouse(MSG* message);

Window* CapturedWindow();
void CaptureMouse(Window* window);  // none: frees it

// The newest news of the pointer, ahead of the messages.
void PointerIsAt(CPoint screen);
void PointerIsAway();

void PointerHasLeft();                     // all our windows, in the order of the messages
void ForgetPointer(const Window& window);  // the window hides or goes
BOOL TrackLeave(Window& window, UINT flags);
