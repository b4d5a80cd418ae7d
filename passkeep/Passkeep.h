#pragma once

#include "platform/export.h"

constexpr int passkeepTextSize = 128;

// Asks the user for a new password. Texts end with a zero within that many bytes. 0: the password stays as it is.
extern "C" PELTA_EXPORT int ChangePassword(int line, const char* userId, char* newPassword);
// What the user then typed as the present one; the caller says whether it is.
extern "C" PELTA_EXPORT void GetFormerPassword(char* formerPassword);
