#include "commondlg/Formbench.h"

#include "commondlg/counselling/CESStatsResultPopup.h"
#include "commondlg/customers/CESAddUserDlg.h"
#include "commondlg/import/CESLoadExcelDlg.h"
#include "commondlg/messages/CESLetterListDlg.h"
#include "commondlg/messages/CESLetterRefListDlg.h"
#include "commondlg/messages/CESTemplate.h"
#include "commondlg/services/CESAddedServiceDlg.h"
#include "platform/system/shell.h"
#include "uibase/dialog/opendialogs.h"
#include "web/WebAddress.h"

void DestroyFormbench() {
    CloseOpenDialogs();
}

int ShowAddUser(CESBaseDlgEx* owner, const char* userId, CString customerKey, CString phone) {
    CESAddUserDlg::Show(userId, customerKey, phone, !owner);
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

int ShowLetterListDlg(int tab) {
    OpenDialog<CESLetterListDlg>(tab);
    return 1;
}

int ShowLetterRefListDlg() {
    OpenDialog<CESLetterRefListDlg>();
    return 1;
}

void ShowAddedServiceDlg(CString askedBy) {
    OpenDialog<CESAddedServiceDlg>(askedBy);
}

int ShowLoadExcelDlg() {
    OpenDialog<CESLoadExcelDlg>();
    return 1;
}

void ShowLetterEdit(CString messageKey, CString text, CString customerKey, CString number, CString title, CWnd* notifyWindow,
                    CString subject) {
    OpenDialog<CESTemplate>(
        EditedMessage{messageKey, text, customerKey, number, subject, notifyWindow ? notifyWindow->m_hWnd : nullptr}, title);
}

int ShowCallRecordPhone(CString recordPath) {
    const CString& server = GetSaveMO_SVR(GetCurrentID());
    if (server.IsEmpty()) return 0;
    return OpenWebPage(WebAddress("http://" + server + "/ADMIN/record_play.jsp").With("path", recordPath)) ? 1 : 0;
}
