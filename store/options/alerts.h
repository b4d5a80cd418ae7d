#pragma once

#define PELTA_OPTIONS "store/options/alerts.inc"
#include "store/options/declaring.inc"

inline AlertedCalls AlertedCallsOf(const char* id) {
    return static_cast<AlertedCalls>('0' + GetCIDPopup(id));
}
