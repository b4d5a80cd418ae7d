#include "starter/login/CESStarterDlg.h"

#include "common/CMyPopup.h"
#include "common/formatting.h"
#include "common/paths.h"
#include "common/settings.h"
#include "common/sitesettings.h"
#include "platform/system/dialogs.h"
#include "platform/system/profile.h"
#include "platform/system/shell.h"
#include "starter/login/CDialogWait.h"
#include "starter/login/CNewPassword.h"
#include "starter/login/controls.h"
#include "starter/parts/CMessageBox.h"

namespace {

constexpr int connectTick = 500, lastConnectTick = 60, mainProgramTick = 500;
constexpr int longestErrorText = 512;
constexpr std::size_t mostFilesTold = 10;

void Tell(const char* text) {
    ShowStarterMessage("확인", text, MB_OK);
}

}  // namespace

void CESStarterDlg::OnConnect() {
    m_buttons[Connect].SetFocus();
    if (IsFormComplete() && CheckServerSettings()) StartConnect();
}

// The starter may have been started with the desktop, before there is a network.
void CESStarterDlg::LogInByItself() {
    if (IsFormComplete() && CheckServerSettings()) StartConnect(Patience::UntilServerIsThere);
}

bool CESStarterDlg::IsFormComplete() {
    m_login.userId = GetDlgItemText(UserId);
    m_login.password = GetDlgItemText(Password).Trim();
    if (m_login.userId.IsEmpty()) return Refuse("사용자 ID를 입력하세요", UserId);
    if (!IsDigitString(m_login.userId)) return Refuse("사용자 ID가 정상적으로 입력되지 않았습니다.", UserId);
    if (m_login.password.IsEmpty()) return Refuse("비밀번호를 입력하세요", Password);
    if (m_login.representative.IsEmpty()) return Refuse("대표번호를 입력하세요", UserId);
    return IsDigitString(m_login.representative) || Refuse("대표번호가 정상적으로 입력되지 않았습니다.", UserId);
}

bool CESStarterDlg::CheckServerSettings() {
    const auto isSet = [](const char* key) {
        return !GetPrivateProfileString("HOST", key, "", SettingsFile("AppCfg.ini")).TrimRight().IsEmpty();
    };
    return (isSet("SERVER_ADDRESS") && isSet("MAIN_PORT")) || Refuse("통신설정이 올바르지 않습니다", UserId);
}

bool CESStarterDlg::Refuse(const char* why, int field) {
    ShowStarterMessage("오류", why, MB_ICONEXCLAMATION);
    GotoDlgCtrl(GetDlgItem(field));
    return false;
}

void CESStarterDlg::StartConnect(Patience patience) {
    SetLoginBusy(true);
    m_hasLoggedIn = false;
    m_connectTicks = 0;
    OnConnectTick();
    SetTimer(connectTimer, connectTick);
    const LoginDetails details{.userId = m_login.userId,
                               .password = m_login.password,
                               .representative = m_login.representative,
                               .product = m_handover.Product(),
                               .address = m_handover.address};
    m_work.Start([this, details, patience] { Converse(details, patience); });
}

// Runs on the worker thread.
void CESStarterDlg::Converse(const LoginDetails& details, Patience patience) {
    try {
        CMySocket connection(m_work.StopRequest());
        while (!LogIn(connection, details, patience)) continue;
        m_work.Tell([this] {
            m_hasLoggedIn = true;
            m_panel.HideRows();
        });
        Updater updater(connection, GetProgramFolder(), details.userId, m_hWnd, m_panel);
        const std::vector<CString> failed = updater.Run();
        m_work.Tell([this, failed, needsAdministrator = updater.NeedsAdministrator()] {
            if (!failed.empty()) TellFailures(failed);
            if (needsAdministrator) Tell("새 버전이 있지만 이 컴퓨터에 설치할 권한이 없습니다.\n관리자에게 업데이트를 요청하세요.");
            LaunchMainProgram();
        });
    } catch (const StarterError& error) {
        m_work.Tell([this, error] { OnFailed(error); });
    }
}

// What accepts a connection for a server that hasn't started yet closes it at once.
bool CESStarterDlg::LogIn(CMySocket& connection, const LoginDetails& details, Patience patience) {
    try {
        ConnectToCompanyServer(connection, details.representative);
        m_work.Tell([this] {
            KillTimer(connectTimer);
            m_panel.SetRow(0, "서버와 연결되었습니다", noBar);
        });
        Login(connection, details, m_hWnd);
        return true;
    } catch (const StarterError&) {
        if (patience == Patience::None || !connection.WaitForServer()) throw;
        m_work.Tell([this] { SetTimer(connectTimer, connectTick); });
        return false;
    }
}

void CESStarterDlg::OnConnectTick() {
    const int ticks = std::min(m_connectTicks++, lastConnectTick);
    m_panel.SetRow(0, "연결중입니다...", ticks * 100 / lastConnectTick);
}

void CESStarterDlg::OnFailed(const StarterError& error) {
    if (!error.keepsForm) ResetLoginForm();
    for (const CString& message : error.messages) Tell(message);
}

void CESStarterDlg::SetLoginBusy(bool busy) {
    KillTimer(connectTimer);
    KillTimer(mainProgramTimer);
    for (const int id : {UserId, Password, IdKept, IdNotKept, PasswordKept, PasswordNotKept, Connect, Close})
        GetDlgItem(id)->EnableWindow(!busy);
    for (const int id : {Connect, HomePage, RemoteSupport, PasswordMenu}) m_buttons[id].ShowWindow(busy ? SW_HIDE : SW_SHOW);
    m_panel.Clear();
    m_panel.ShowWindow(busy ? SW_SHOWNA : SW_HIDE);
    ShowChoices();
    if (!busy) m_mainProgram.Terminate();
}

void CESStarterDlg::ResetLoginForm() {
    m_work.Stop();
    SetLoginBusy(false);
    GotoDlgCtrl(GetDlgItem(GetDlgItemText(UserId).IsEmpty() ? UserId : Password));
}

void CESStarterDlg::SaveLoginSettings() {
    if (m_hasLoggedIn && (m_mode.letter == StarterMode::Normal || m_mode.letter == StarterMode::Other)) m_login.Save();
}

void CESStarterDlg::OnPasswordMenu() {
    m_login.userId = GetDlgItemText(UserId).Trim();
    if (m_login.userId.IsEmpty()) {
        AfxMessageBox("아이디를 입력하세요");
        GotoDlgCtrl(GetDlgItem(UserId));
        return;
    }
    enum { Centrex = 1, ImsCentrex, Separator, Help };
    CMyPopup menu;
    menu.CreatePopup();
    menu.AppendItem("고급형 Centrex", Centrex);
    menu.AppendItem("IMS Centrex", ImsCentrex);
    menu.AppendItem("───────", Separator);
    menu.AppendItem("도움말 바로가기", Help);
    const CPoint place = GetCursorPos();
    const int chosen = menu.TrackPopup(place.x, place.y, this);
    if (chosen == Centrex || chosen == ImsCentrex) ChangePassword();
    if (chosen == Help) OpenWebPage(GetSiteSetting(SiteSetting::HelpPage));
}

void CESStarterDlg::ChangePassword() {
    CNewPassword question;
    if (question.DoModal() != IDOK) return;
    const LoginDetails details{
        .userId = m_login.userId, .password = question.Typed().former, .representative = m_login.representative};
    m_work.Start([this, details, password = question.Typed().password] {
        CMySocket directory(m_work.StopRequest()), company(m_work.StopRequest());
        try {
            ConnectToDirectoryServer(directory);
        } catch (const StarterError&) {
            return m_work.Tell([] { AfxMessageBox("비밀번호 변경에 실패하였습니다"); });
        }
        try {
            ::ChangePassword(directory, company, details, password, m_hWnd);
            m_work.Tell([this, password] { OnPasswordChanged(password); });
        } catch (const StarterError& error) {
            m_work.Tell([error] { Tell(error.messages.front()); });
        }
    });
}

void CESStarterDlg::OnPasswordChanged(const CString& password) {
    SetDlgItemText(Password, password);
    m_login.password = password;
    m_hasLoggedIn = true;
    SaveLoginSettings();
    GotoDlgCtrl(GetDlgItem(Password));
}

void CESStarterDlg::TellFailures(const std::vector<CString>& files) {
    CString text = "설치하지 못한 파일이 있습니다. 다음에 시작할 때 다시 설치합니다.\n";
    const std::size_t shown = std::min(files.size(), mostFilesTold);
    for (std::size_t i = 0; i < shown; ++i) text += "\n" + files[i];
    if (shown < files.size()) text += CString::Formatted("\n외 %zu개", files.size() - shown);
    Tell(text);
}

void CESStarterDlg::LaunchMainProgram() {
    CommandRecord record;
    if (m_mode.letter == StarterMode::Changed) record.letter = m_mode.received.letter;
    record.userId = m_login.userId;
    record.password = m_login.password;
    record.representative = m_login.representative;
    record.savesId = m_login.savesId ? "1" : "0";
    record.savesPassword = m_login.savesPassword ? "1" : "0";
    if (!StartMainProgram(record, "")) EndDialog(IDCANCEL);
}

void CESStarterDlg::RelaunchAfterRecovery() {
    SetLoginBusy(true);
    m_work.Start([this, representative = m_login.representative] {
        AskForCompanyServer(representative);
        m_work.Tell([this] {
            CDialogWait().DoModal();
            m_hasLoggedIn = StartMainProgram(m_mode.received, m_mode.secondArgument);
            if (!m_hasLoggedIn) ResetLoginForm();
        });
    });
}

// Runs on the worker thread.
void CESStarterDlg::AskForCompanyServer(const CString& representative) {
    if (GetPrivateProfileString("HOST", "ADDRESS_NEWVERSION", "NO", SettingsFile("AppCfg.ini")) == "YES") return;
    try {
        CMySocket connection(m_work.StopRequest());
        LookupCompanyServer(connection, representative);
    } catch (const StarterError& error) {
        m_work.Tell([error] { Tell(error.messages.front()); });
    }
}

bool CESStarterDlg::StartMainProgram(CommandRecord record, const CString& secondArgument) {
    m_panel.Clear();
    m_panel.SetRow(0, "Pelta 가동을 준비중입니다.", noBar);
    record.SetStarter(m_hWnd);
    std::vector<CString> arguments{record.Argument()};
    if (!secondArgument.IsEmpty()) arguments.push_back(secondArgument);
    if (arguments.front().IsEmpty() || !m_mainProgram.Start("Frontdesk.exe", arguments, GetProgramFolder())) {
        Tell("실행오류");
        return false;
    }
    SetTimer(mainProgramTimer, mainProgramTick);
    return true;
}

// The main program tells how its login went. If it has ended before, nobody does.
void CESStarterDlg::OnMainProgramTick() {
    if (m_mainProgram.IsRunning()) return;
    ResetLoginForm();
    Tell("실행오류");
}

void CESStarterDlg::OnStarterClose() {
    EndDialog(IDOK);
}

// The main program waits for the answer, so the user is told afterwards.
void CESStarterDlg::OnStarterErrorText(WPARAM, LPARAM window) {
    m_errorText = ::GetWindowText(reinterpret_cast<HWND>(window)).Left(longestErrorText);
    PostMessage(WM_SHOW_ERROR_TEXT);
}

void CESStarterDlg::ShowErrorText() {
    ShowStarterMessage("Error", m_errorText, MB_OK);
}
