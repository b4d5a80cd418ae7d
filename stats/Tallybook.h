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

// What the buttons of a page of the statistics do; nothing unless their window is open.
PELTA_EXPORT int ShowCallStatsOption(int page);  // 0 departments, 1 users, 2 numbers, 3 industry, 4 call-backs, 5 counselling types
PELTA_EXPORT int ShowCallStatsFindGroup();
PELTA_EXPORT int ShowCallStatsFindUser1();
PELTA_EXPORT int ShowCallStatsFindDirectNum();
PELTA_EXPORT int ShowCallStatsFindCallback();
PELTA_EXPORT int ShowCallStatsFindResult();
PELTA_EXPORT int ShowCallStatsFindUser();           // the users as lines
PELTA_EXPORT int ShowCallStatsFindCustomerGroup();  // nothing is counted by these

}  // extern "C"
