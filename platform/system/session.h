#pragma once

#include "platform/types.h"

// The user's desktop session.

// Programs that start with it: an entry in the user's autostart folder, known by its name. FALSE when it can't be written.
BOOL StartsWithSession(const char* name);
BOOL StartWithSession(const char* name, const char* program);  // its file
BOOL NoLongerStartWithSession(const char* name);

// Sends a window the message when the session ends, or a signal tells the program to end; it answers TRUE and ends the program,
// or FALSE: its user wants to go on. Programs that don't ask just end.
void TellWhenSessionEnds(HWND window, UINT message);

// No screen saver and no sleep while this program runs.
void KeepDisplayAwake(BOOL awake);
