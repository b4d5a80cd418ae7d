#pragma once

#include "platform/types.h"

struct SYSTEMTIME {
    WORD wYear = 0, wMonth = 0, wDayOfWeek = 0, wDay = 0;  // months from 1, weekdays from Sunday = 0
    WORD wHour = 0, wMinute = 0, wSecond = 0, wMilliseconds = 0;
};
SYSTEMTIME GetLocalTime();
