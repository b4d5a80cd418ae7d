#pragma once

#include "platform/types.h"

// The user's desktop session.

// Programs that start with it: an entry in the user's autostart folder, known by its name. FALSE when it can't be written.
BOOL StartsWithSession(const char* name);
BOOL StartWithSession(const char* name, const char* program);  // its file
BOOL NoLongerStartWithSession(const char* name);

// No screen saver and no sleep while this program runs.
void KeepDisplayAwake(BOOL awake);
