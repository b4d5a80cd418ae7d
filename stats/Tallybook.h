#pragma once

#include "platform/export.h"

// The windows of the statistics: what is counted, by whom, and how calls are sorted for it. There is one of each kind.

extern "C" {

PELTA_EXPORT void DestroyTallybook();  // closes them all

PELTA_EXPORT int ShowCallStats();

}  // extern "C"
