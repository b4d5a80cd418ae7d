#pragma once

#include "platform/export.h"

// Leaves out a further line of the user's, whose connection is gone. If it was the current one, the main user is instead, and the
// main window hears of it.
PELTA_EXPORT void RemoveSubUserInfo(const char* id);
