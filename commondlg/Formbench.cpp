/*
 * Opens the shared dialogs for code that needn't know their classes. Most functions pass their
 * arguments on to a dialog class or to OpenDialog; those that return int answer 1, except
 * ShowCallRecordPhone, which tells whether the recording could be played. DestroyFormbench closes
 * the windows that were opened this way.
 */
#include "commondlg/Formbench.h"

#include "commondlg/callbacks/CESCBListDlg.h"
#include "commondlg/calls/CESCallMemoDlg.h"
#include "commondlg/calls/CESCallRecordAll.h"
#include "commondlg/calls/recordings.h"
#include "commondlg/counselling/CESCounselKind.h"
#include "commondlg/counselling/CESCounselListDlg.h"
#include "commondlg/counselling/CESStatsResultPopup.h"
#include "commondlg/customers/CESAddUserDlg.h"
#include "commondlg/import/CESLoadExcelDlg.h"
#include "commondlg/messages/CESLetterListDlg.h"
#include "commondlg/messages/CESLetterRefListDlg.h"
#include "commondlg/messages/CESTemplate.h"
#include "commondlg/reserved/CESAlarmListDlg.h"
#include "commondlg/services/CESAddedServiceDlg.h"
#include "platform/system/shell.h"
#include "uibase/dialog/opendialogs.h"

int ShowAddUser(CESBaseDlgEx* owner, const char* userId, CString customerKey, CString phone) {
    // The owner only decides which way the card opens; it isn't handed on. Null means that the
    // card is for a call.
    if (owner)
        CESAddUserDlg::Show(userId, customerKey, phone);
    else
        CESAddUserDlg::ShowForCall(userId, customerKey, phone);
    return 1;
}

void ShowCardBehind(const char* userId, CString customerKey, CString phone) {
    CESAddUserDlg::ShowBehind(userId, customerKey, phone);
}

void ShowCardOfAnswered(const char* userId, CString customerKey, CString phone) {
    CESAddUserDlg::ShowAnswered(userId, customerKey, phone);
}

void CheckLineOfCards() {
    for (CESAddUserDlg* card : AllOpen<CESAddUserDlg>()) card->ShowLineState();
}

int ShowResultPopup(int minutes, int mode, const RatedCall& call) {
    // The two modes that keep without asking store the call's default result and open no window.
    // Only the last branch uses the minutes.
    if (mode == KeepWithoutAsking || mode == KeepMissedWithoutAsking)
        CESStatsResultPopup::SaveDefault(call);
    else if (mode == ChosenCall)
        CESStatsResultPopup::AskFor(call);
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
        EditedMessage{messageKey, text, customerKey, number, {}, subject, notifyWindow ? notifyWindow->m_hWnd : nullptr}, title);
}

int ShowCallRecordPhone(CString recordPath) {
    return PlayMobileRecording(recordPath) ? 1 : 0;
}

void ShowCallRecordAllDlg(const char* userId, int searchField, const char* searchText) {
    // The number must be one of SearchBy's values; the cast doesn't check it.
    CESCallRecordAll::Show(userId, static_cast<CESCallRecordAll::SearchBy>(searchField), searchText);
}

int ShowCallMemoList() {
    OpenDialog<CESCallMemoDlg>();
    return 1;
}

void ShowCallBackListDlg() {
    OpenDialog<CESCBListDlg>();
}

int ShowAlarmListDlg() {
    OpenDialog<CESAlarmListDlg>();
    return 1;
}

void ShowCounselListDlg() {
    OpenDialog<CESCounselListDlg>();
}

void ShowCoundselKindDlg(CWnd* parent) {
    // Modal: this returns once the dialog is closed, and what it answered is dropped.
    CESCounselKind(parent).DoModal();
}

template <class... Dialogs>
static void CloseAll() {
    // The null pointer only carries the dialog's type into the lambda. FirstOpen is asked anew
    // after each DestroyWindow, so no pointer to a closed window is kept, even if closing one
    // closes others. The loop ends only because a destroyed dialog is no longer found as open.
    const auto close = []<class Dialog>(Dialog*) {
        while (Dialog* open = FirstOpen<Dialog>()) open->DestroyWindow();
    };
    (close(static_cast<Dialogs*>(nullptr)), ...);
}

void DestroyFormbench() {
    // A new dialog that stays open beside the program's other windows belongs in this list, or it
    // is left open here. CESCounselKind is absent because its function returns only after it has
    // closed. The types are closed in the order written.
    CloseAll<CESAddUserDlg, CESCallRecordAll, CESAddedServiceDlg, CESAlarmListDlg, CESCallMemoDlg, CESCBListDlg, CESCounselListDlg,
             CESLetterListDlg, CESLetterRefListDlg, CESLoadExcelDlg, CESStatsResultPopup, CESTemplate>();
}

CString GetDefaultBrowser() {
    // The browser is taken to be the program for HTML pages.
    return ProgramFor("text/html");
}
