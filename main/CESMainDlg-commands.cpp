// What the user asks the main window for, in it and from the notification area.

#include "common/CMyPopup.h"
#include "main/CESMainDlg.h"
#include "passkeep/newpassword.h"
#include "platform/system/dialogs.h"

namespace {

enum Command { OpenCommand = 1, LineCommand, OtherUserCommand, PasswordCommand, RestartCommand, EndCommand };

}  // namespace

void CESMainDlg::OnTrayIcon(WPARAM, LPARAM mouse) {
    if (!IsWindowEnabled()) return;  // a dialog waits for its answer
    if (mouse == WM_LBUTTONUP) Open();
    if (mouse == WM_RBUTTONUP) ShowTrayMenu();
}

void CESMainDlg::ShowTrayMenu() {
    CMyPopup menu;
    menu.AppendItem("열기", OpenCommand);
    menu.AppendSeparator();
    if (IsMultiLogin()) menu.AppendItem("회선 선택", LineCommand);
    menu.AppendItem("사용자 전환", OtherUserCommand);
    menu.AppendItem("비밀번호 변경", PasswordCommand);
    menu.AppendItem("다시 시작", RestartCommand);
    menu.AppendSeparator();
    menu.AppendItem("종료", EndCommand);
    const CPoint place = GetCursorPos();
    switch (menu.TrackPopup(place.x, place.y, this)) {
        case OpenCommand: return Open();
        case LineCommand: return ChooseLine();
        case OtherUserCommand: return LogInAnotherUser();
        case PasswordCommand: return ChangePassword();
        case RestartCommand: return RestartAsSameUser(Restart::SameUser);
        case EndCommand: return AskToEnd();
    }
}

void CESMainDlg::Open() {
    ShowWindow(SW_RESTORE);
    SetForegroundWindow();
}

void CESMainDlg::CloseDialog() {
    if (CNotifyIcon::HasArea())
        ShowWindow(SW_HIDE);
    else
        AskToEnd();
}

void CESMainDlg::ChooseLine() {
    SelectUserInfo(m_user);
}

void CESMainDlg::LogInAnotherUser() {
    if (Confirms("다른 사용자로 로그인하시겠습니까?")) RestartAndEnd(Restart::AnotherUser);
}

void CESMainDlg::ChangePassword() {
    const CString id = GetMainID(), password = AskForNewPassword(GetPhoneType(id), id);
    if (password.IsEmpty() || m_session.TellNewPassword(password, m_hWnd)) return;
    MessageBox(m_hWnd, "서버와 연결되어 있지 않아 비밀번호를 변경하지 못했습니다.", "Pelta", MB_ICONEXCLAMATION);
}

void CESMainDlg::AskToEnd() {
    if (Confirms("Pelta를 종료하시겠습니까?")) EndDialog(IDOK);
}

bool CESMainDlg::Confirms(const char* question) {
    return MessageBox(m_hWnd, question, "Pelta", MB_YESNO | MB_ICONQUESTION) == IDYES;
}

// Without a saved password the login window has to ask for it.
void CESMainDlg::RestartAsSameUser(Restart how) {
    RestartAndEnd(m_session.SavesPassword() ? how : Restart::AnotherUser);
}

void CESMainDlg::RestartAndEnd(Restart how) {
    m_session.Close();
    RestartStarter(how, m_session.Command());
    EndDialog(IDOK);
}
