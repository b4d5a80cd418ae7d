#pragma once

#include "platform/inside/window/Window.h"

// Which window is active and which has the keyboard (private to the layer).

Window* FocusedWindow();
Window* ActiveTopLevel();

void FocusWindow(Window* window);                   // none: nobody has the keyboard
void ActivateWindow(Window& topLevel, WPARAM how);  // WA_ACTIVE or WA_CLICKACTIVE
void LeaveWindow(Window& window);                   // it hides or goes: focus, activation and capture go elsewhere
Window* EnabledPopupOf(Window& topLevel);           // what stands in front of a disabled window, if anything does

Window* BroughtForward();  // what the program itself has activated since the last press
void ForgetBroughtForward();

void FocusAgain(Window& topLevel);  // what had the keyboard when it was last active

void TellInputMethod();  // whether and where the focused window takes composed text

// What the screen says.
void SurfaceActivated(HWND topLevel);
void ProgramDeactivated();  // the user went to another program; coming back, he activates a window
