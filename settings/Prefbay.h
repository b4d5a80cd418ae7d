#pragma once

#include "platform/export.h"

// The windows in which users set what Pelta does for them, and what belongs to their company.

extern "C" {

PELTA_EXPORT int ShowSetupDlg();              // there is one
PELTA_EXPORT int ShowAdminMultiLoginSetup();  // for the operator's staff
PELTA_EXPORT int ShowReceptionPopupDlg();
PELTA_EXPORT int ShowRefusalLetterDlg();
PELTA_EXPORT int ShowTurnoverDlg();
PELTA_EXPORT int ShowCallBackDlg();
PELTA_EXPORT int ShowUserItemDlg();
PELTA_EXPORT int MakeTemplateData(int number);  // 1 or 2: the user's basic messages

}  // extern "C"
