#pragma once

#include "platform/export.h"

// Options of a user, held from LoadUserEnvInfo on. Until then setters do nothing.
PELTA_EXPORT int LoadUserEnvInfo(const char* id, const char* folder);  // reads UserInfo.dat in the folder
PELTA_EXPORT void WriteUserEnvInfo(const char* id);                    // the store itself writes everybody's when it ends
PELTA_EXPORT void SetAutoStart(const char* id, int on);                // for every user of this computer
PELTA_EXPORT int GetAutoStart(const char* id);
PELTA_EXPORT void SetAutoLogin(const char* id, int on);  // for every user of this computer
PELTA_EXPORT int GetAutoLogin(const char* id);
