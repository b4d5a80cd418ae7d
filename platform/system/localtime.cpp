/*
 * Reads the clock once and splits that one moment into local date, time and milliseconds, so the
 * fields belong together.
 */
#include "platform/system/localtime.h"

#include <ctime>

SYSTEMTIME GetLocalTime() {
    timespec now{};
    clock_gettime(CLOCK_REALTIME, &now);
    tm local{};
    localtime_r(&now.tv_sec, &local);
    // tm counts years from 1900 and months from 0: 125 and 0 become 2025 and 1.
    return {.wYear = static_cast<WORD>(local.tm_year + 1900),
            .wMonth = static_cast<WORD>(local.tm_mon + 1),
            .wDayOfWeek = static_cast<WORD>(local.tm_wday),
            .wDay = static_cast<WORD>(local.tm_mday),
            .wHour = static_cast<WORD>(local.tm_hour),
            .wMinute = static_cast<WORD>(local.tm_min),
            .wSecond = static_cast<WORD>(local.tm_sec),
            .wMilliseconds = static_cast<WORD>(now.tv_nsec / 1000000)};
}
