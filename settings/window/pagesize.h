#pragma once

#include "common/pixels.h"
#include "common/screen.h"

// How much room the pages of the settings have, in dialog units: less on a screen that would cut them.

inline bool IsLowScreen() {
    constexpr int wholeWindow = 812;  // pixels at 100 percent
    return GetWorkArea(GetCursorPos()).Height() < Pixels(wholeWindow);
}

inline int PageHeight() {
    return IsLowScreen() ? 346 : 408;
}
