// What other windows ask the main window for.

#include "common/formatting.h"
#include "commondlg/Formbench.h"
#include "main/CESMainDlg.h"
#include "main/functions/Function.h"
#include "main/log.h"
#include "main/presence/Presence.h"
#include "phonedlg/Callbench.h"
#include "store/automatic.h"
#include "store/options/services.h"
#include "store/options/windows.h"
#include "store/recordcodes.h"
#include "store/users.h"
#include "telephony/Lineport.h"
#include "uibase/dialog/mainwindow.h"

// Answers 1 when the function was found and offered, 0 otherwise. An unknown number only leaves a
// line in the log, while a function the user has no right to brings up a message.
LRESULT CESMainDlg::OnOpenFunction(WPARAM number, LPARAM data) {
    const Function* function = FunctionNumbered(static_cast<MainFunction>(number));
    if (!function) {
        WRITE_LOG(MainLog(), 0, "There is no function %d", static_cast<int>(number));
        return 0;
    }
    if (function->isOffered && !function->isOffered()) return Tell("사용권한이 없습니다.\r\n관리자에게 문의하세요."), 0;
    // A function with its own answer gets the sender's data; the others open as from their button,
    // with an empty caller.
    function->answer ? function->answer(*this, data) : OpenFunction(*function, {});
    return 1;
}

void CESMainDlg::OnRefreshScreens(WPARAM what, LPARAM) {
    constexpr WPARAM groups = 2;
    if (what == groups) m_screens->TellGroupsChanged();
}

void CESMainDlg::OnBannerOption() {
    if (m_banner.m_hWnd) m_banner.Animate(GetAnimationBanner(GetCurrentID()) != 0);
}

void CESMainDlg::OnDeskPhoneCall(WPARAM, LPARAM call) {
    if (GetUseAutoPavlet(GetCurrentID())) ShowAutoPavletDlg_Gyr(*reinterpret_cast<const CString*>(call));
}

void CESMainDlg::OnLineEvent() {
    CheckLineOfCards();
}

void CESMainDlg::OnExchangeRefused() {
    ShowMainMessageBox(WM_EXCHANGE_CONNECT_FAILED);
}

void CESMainDlg::OnLampPanel(WPARAM what, LPARAM presence) {
    constexpr WPARAM show = 1, showPresence = 2;
    // Any value but 1 and 2 switches the panel: with 0, a shown panel is hidden and a hidden one
    // shown.
    if (what != showPresence) return ShowLampPanel(what == show || !m_showsLampPanel);
    NoteWhetherAway(presence == away);
    m_presence->Show(static_cast<int>(presence));
}

void CESMainDlg::OnRestartRequest(WPARAM, LPARAM toLoginWindow) {
    // Settled now and copied into the lambda, for End may run it much later, after saves or typed
    // text have held it up.
    const bool isSameUser = !toLoginWindow && m_session.SavesLogin();
    End(Ending::ForRestart, [this, isSameUser] { EndFor(isSameUser ? Restart::SameUser : Restart::AnotherUser); });
}

void CESMainDlg::OnRecordUploaded(WPARAM, LPARAM text) {
    // The sender hands over a CString from the heap, which is freed here on every way out.
    const std::unique_ptr<CString> upload(reinterpret_cast<CString*>(text));
    if (!upload) return;
    WRITE_LOG(MainLog(), 1, "Uploaded %s", upload->Text().c_str());
    std::vector<CString> parts;  // loginid=...|telno=...|recfilename=...
    SplitString(*upload, "|", parts);
    _ESWebLinkInfo settings;
    // From "loginid=100" Find gives 7, so Mid(8) leaves "100".
    GetWebLinkInfo(parts.front().Mid(parts.front().Find('=') + 1), settings);
    if (settings.state == Usage::InUse) SendWebLink_VRK(settings, *upload);
}

void CESMainDlg::OnStartRecovery(WPARAM starter, LPARAM) {
    // Has to be set before End, which drops an ending for an update when this window doesn't
    // exist.
    m_starter = reinterpret_cast<HWND>(starter);
    End(Ending::ForUpdate, [this] { DestroyWindow(); });
}
