// What the user does in the main window and in the notification area.

#include "common/settings.h"
#include "commondlg/Formbench.h"
#include "main/CESMainDlg.h"
#include "main/functions/FunctionMenu.h"
#include "main/presence/Presence.h"
#include "main/server/ServerDesk.h"
#include "passkeep/newpassword.h"
#include "phonedlg/Callbench.h"
#include "platform/window/PlaceOnScreen.h"
#include "recordings/Tapedeck.h"
#include "store/options/lamps.h"
#include "store/process.h"
#include "store/users.h"
#include "telephony/Lineport.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/messagebox/messages.h"

#include <utility>

namespace {

// A box, like any dialog that waits for its answer, disables the dialog over which it stands.
bool HasOpenBox(const CWnd& main) {
    for (const CWnd* each = main.GetWindow(GW_HWNDFIRST); each; each = each->GetWindow(GW_HWNDNEXT))
        if (dynamic_cast<const CDialog*>(each) && !each->IsWindowEnabled()) return true;
    return false;
}

}  // namespace

// Ctrl+Tab and Ctrl+1 to 3 lead to the pages, F10 to the menu.
BOOL CESMainDlg::PreTranslateMessage(MSG* message) {
    if (message->message == WM_KEYDOWN && IsKeyDown(VK_CONTROL) && m_screens &&
        m_screens->PressKey(static_cast<UINT>(message->wParam)))
        return TRUE;
    if (message->message == WM_SYSKEYDOWN && message->wParam == VK_F10) return OnMenuButton(MenuButton, 0), TRUE;
    return CESBaseDlgEx::PreTranslateMessage(message);
}

// The desktop session waits for the answer, so it comes only once nothing is being saved any more. A save whose box stands open
// can't end while we wait in here: then the session is refused, and the program ends afterwards.
LRESULT CESMainDlg::OnSessionEnds() {
    if (IsProgramHeld() && HasOpenBox(*this)) return End(Ending::Wished, [this] { DestroyWindow(); }), FALSE;
    const HWND window = m_hWnd;
    RunModalLoop([window] { return !IsWindow(window) || !IsProgramHeld(); });
    return IsWindow(window) && !FirstToStay() && IsWindow(window) && DestroyWindow();
}

void CESMainDlg::OnDestroy() {
    KeepPlace();
    CloseOpenDialogs();
    DestroyFormbench();
    DestroyVOVarez();
    DestroyTapedeck();
    DestroyLineport();
    SetMainFrame(nullptr);
    Default();
}

// The starter's window opens at this place as well, so it stands among its settings.
void CESMainDlg::KeepPlace() const {
    const CRect place = GetWindowRect();
    SetUserInfoDat("WINDOWINFO", "LEFT", CString::Formatted("%d", place.left));
    SetUserInfoDat("WINDOWINFO", "TOP", CString::Formatted("%d", place.top));
}

void CESMainDlg::TakeFormerPlace() {
    const CString left = GetUserInfoDat("WINDOWINFO", "LEFT"), top = GetUserInfoDat("WINDOWINFO", "TOP");
    if (left == "FALSE" || top == "FALSE") return;
    const CPoint corner(std::atoi(left), std::atoi(top));
    const CPoint place = PlaceOnScreen({corner, CRect(GetWindowRect()).Size()});
    SetWindowPos(nullptr, place.x, place.y, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}

void CESMainDlg::OnMove(UINT, int, int) {
    Default();
    MoveBLFDlg();
}

void CESMainDlg::ShowLampPanel(bool isShown) {
    m_showsLampPanel = isShown;
    ShowBLFMain(isShown);
    if (isShown && GetClickBLFToPelta() == 1) ShowWindow(SW_SHOWNOACTIVATE);
}

void CESMainDlg::OnButton(WPARAM id, LPARAM) {
    if (const Function* function = m_bar->Pressed(id)) OpenFunction(*function, {});
}

// Lists that the login couldn't read whole are asked for again; the function's window opens at once, without waiting for them.
void CESMainDlg::OpenFunction(const Function& function, const Caller& caller) {
    m_server->ReadMissingLists();
    function.open(*this, caller);
}

void CESMainDlg::OnMenuButton(WPARAM id, LPARAM) {
    const CRect button = GetDlgItem(static_cast<int>(id))->GetWindowRect();
    ShowFunctionMenu(*this, InMenu, CPoint(button.left, button.bottom));
}

void CESMainDlg::OnTrayIcon(WPARAM, LPARAM mouse) {
    if (!IsWindowEnabled()) return;  // a dialog waits for its answer
    if (mouse == WM_LBUTTONUP) Open();
    if (mouse == WM_RBUTTONUP) ShowFunctionMenu(*this, InTray, GetCursorPos());
}

void CESMainDlg::Open() {
    ShowWindow(SW_RESTORE);
    if (GetClickPeltaToBLF() == 1 && GetBLFUseFlag(GetMainID())) ShowLampPanel(true);
    SetForegroundWindow();
}

void CESMainDlg::CloseDialog() {
    if (!CNotifyIcon::HasArea()) return AskToEnd();
    ShowWindow(SW_HIDE);
    if (GetClickToClose() == 1) ShowLampPanel(false);
}

void CESMainDlg::ChooseLine() {
    SelectUserInfo(m_user);
}

void CESMainDlg::LogInAnotherUser() {
    if (Confirms(*this, "다른 사용자로 로그인하시겠습니까?")) RestartAndEnd(Restart::AnotherUser);
}

void CESMainDlg::ChangePassword() {
    const CString id = GetMainID();
    const PasswordChange typed = AskForNewPassword(GetPhoneType(id), id);
    if (typed.password.IsEmpty()) return;
    if (!m_server->HasPassword(typed.former)) return Tell("현재 비밀번호가 맞지 않습니다.");
    m_server->TellNewPassword(typed.password);
}

void CESMainDlg::AskToEnd() {
    if (!Confirms(*this, "Pelta를 종료하시겠습니까?")) return;
    End(Ending::Wished, [this] {
        if (GetBLFCompUseFlag(GetMainID())) ReportPresence(atWork);  // as the next login begins
        DestroyWindow();
    });
}

// Without a saved login the login window has to ask for it.
void CESMainDlg::RestartAsSameUser(Restart how) {
    RestartAndEnd(m_session.SavesLogin() ? how : Restart::AnotherUser);
}

void CESMainDlg::RestartAndEnd(Restart how) {
    End(Ending::Wished, [this, how] { EndFor(how); });
}

void CESMainDlg::EndFor(Restart how) {
    m_session.Close();
    RestartStarter(how, m_session.Command());
    DestroyWindow();
}

// Ends the program once no save is under way and every window may close.
void CESMainDlg::End(Ending ending, const std::function<void()>& end) {
    const auto isCalledOff = [&] { return ending == Ending::ForUpdate && !IsWindow(m_starter); };
    if (isCalledOff()) return;
    if (IsProgramHeld()) {
        m_ends[ending] = end;
        return;
    }
    const HWND window = m_hWnd, staying = FirstToStay();
    if (!IsWindow(window) || isCalledOff()) return;  // while the user was asked
    if (!staying) return end();
    if (ending != Ending::Wished) EndAfter(staying, ending, end);
}

void CESMainDlg::OnSavesOver() {
    const HWND window = m_hWnd;
    for (const auto& [ending, end] : std::exchange(m_ends, {}))
        if (IsWindow(window)) End(ending, end);
}

// Tries again once the user has saved or given up what is typed in the window that stays.
void CESMainDlg::EndAfter(HWND staying, Ending ending, const std::function<void()>& end) {
    constexpr DWORD asksAgainAfter = 5 * 60'000;
    const auto wouldLose = [staying] {
        const auto* dialog = dynamic_cast<const CESBaseDlgEx*>(CWnd::FromHandle(staying));
        return dialog && dialog->WouldLose();
    };
    SetTimer(TimerOf(ending), 1000, [=, this, hadUnsaved = wouldLose(), since = GetTickCount()](HWND, TimerId) {
        const bool isSettled = !IsWindow(staying) || (hadUnsaved && !wouldLose());
        if (!isSettled && GetTickCount() - since < asksAgainAfter) return;
        KillTimer(TimerOf(ending));
        End(ending, end);
    });
}
