#pragma once

#include "platform/export.h"

// The windows of the administration. Each call opens one of its own; who may not use it gets none.

extern "C" {

// For the operator's staff.
PELTA_EXPORT int ShowAdminMainDlg();    // customer companies and their lines
PELTA_EXPORT int ShowRegCallerID();     // sender numbers
PELTA_EXPORT int ShowAutoMsgUserDlg();  // who uses automatic messages
// The banner. It doesn't matter which window asks; then comes where the banner leads now.
PELTA_EXPORT int ShowSetupAdvDlg(void* caller, const char* linkAddress);

// For a company's own administrators.
PELTA_EXPORT int ShowAdminManager();  // the organisation chart
PELTA_EXPORT int ShowAdminPermit();   // who sees whose calls and messages

}  // extern "C"
