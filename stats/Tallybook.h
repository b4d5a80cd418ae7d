#pragma once

#include "platform/export.h"

// The windows of the statistics: what is counted, by whom, and how calls are sorted for it. There is one of each kind; all
// return 1.

extern "C" {

PELTA_EXPORT int ShowCallStats();
PELTA_EXPORT int ShowOptionPopup();   // when the user is asked for the result of a call
PELTA_EXPORT int ShowStatsDirect();   // representative numbers
PELTA_EXPORT int ShowStatsGroup();    // departments
PELTA_EXPORT int ShowStatsJobKind();  // industries

}  // extern "C"
