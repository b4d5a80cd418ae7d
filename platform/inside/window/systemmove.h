#pragma once

#include "platform/inside/window/Window.h"

// A top-level window follows the pointer until the button is released; the window manager moves or sizes it (private to the layer).
void StartSystemMove(Window& topLevel, int hitCode);
bool IsSystemMoving();
void EndSystemMoveByPress();  // a press reaches us only once the window manager has let go

// The user moves or sizes it by the frame that the window manager gives it: told as any other such move.
void FollowSystemMove(HWND topLevel);
