#pragma once

#include "platform/export.h"

constexpr int passkeepTextSize = 128;

// Asks the user for a new password. Texts end with a zero within that many bytes. 0: the password stays as it is.
extern "C" PELTA_EXPORT int ChangePassword(int line, const char* userId, char* newPassword);
