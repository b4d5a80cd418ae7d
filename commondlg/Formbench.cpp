#include "commondlg/Formbench.h"

#include "commondlg/counselling/CESStatsResultPopup.h"
#include "commondlg/customers/CESAddUserDlg.h"
#include "uibase/dialog/opendialogs.h"

void DestroyFormbench() {
    CloseOpenDialogs();
}

int ShowAddUser(CESBaseDlgEx*, const char* userId, CString customerKey, CString phone) {
    CESAddUserDlg::Show(userId, customerKey, phone);
    return 1;
}

int ShowResultPopup(int minutes, int mode, const RatedCall& call) {
    if (mode == KeepWithoutAsking || mode == KeepMissedWithoutAsking)
        CESStatsResultPopup::SaveDefault(call);
    else if (mode == ChosenCall)
        OpenDialog<CESStatsResultPopup>(call);
    else
        OpenDialogQuietly<CESStatsResultPopup>(call, minutes);
    return 1;
}
