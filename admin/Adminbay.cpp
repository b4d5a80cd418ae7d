/*
 * Puts a check of the user's rights in front of each administration window. The exported functions
 * pass the result of that check, and what the dialog's constructor needs, to one helper that opens
 * the window or returns 0.
 */
#include "admin/Adminbay.h"

#include "admin/banner/CSetupAdvDlg.h"
#include "admin/companies/CESAdminMain.h"
#include "admin/credit/CESAdminAutoMsgUser.h"
#include "admin/organisation/CESAdminManager.h"
#include "admin/permissions/CESAdminPermit.h"
#include "admin/sendernumbers/CESRegCallerID.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/dialog/rights.h"

namespace {

// The && makes the result 0 or 1. The values are worked out before the call, so ShowSetupAdvDlg
// builds its CString even for a user who is then refused.
template <class Dialog, class... Values>
int OpenFor(bool isAllowed, Values... values) {
    return isAllowed && OpenDialog<Dialog>(values...);
}

}  // namespace

int ShowAdminMainDlg() {
    return OpenFor<CESAdminMain>(IsOperatorStaff());
}

int ShowRegCallerID() {
    return OpenFor<CESRegCallerID>(IsOperatorStaff());
}

int ShowAutoMsgUserDlg() {
    return OpenFor<CESAdminAutoMsgUser>(IsOperatorStaff());
}

int ShowSetupAdvDlg(void*, const char* linkAddress) {
    return OpenFor<CSetupAdvDlg>(IsOperatorStaff(), CString(linkAddress));
}

int ShowAdminManager() {
    return OpenFor<CESAdminManager>(ManagesOwnCompany());
}

int ShowAdminPermit() {
    return OpenFor<CESAdminPermit>(ManagesOwnCompany());
}
