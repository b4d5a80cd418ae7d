#include "main/server/ServerDesk.h"

#include "common/formatting.h"
#include "main/CESMainDlg.h"
#include "main/server/ServerEvent.h"
#include "telephony/Lineport.h"
#include "uibase/requests/waittexts.h"

namespace {

constexpr TimerId reconnectTimer = 1;
constexpr UINT reconnectEvery = 1000;

}  // namespace

const MessageTable& ServerDesk::Messages() const {
    static const MessageTable table = MessageTable()
                                          .On(WM_SERVER_CLOSED, &ServerDesk::OnServerClosed)
                                          .On(WM_TIMER, reconnectTimer, &ServerDesk::OnReconnect)
                                          .On(WM_SERVER_TRIED, &ServerDesk::OnServerTried)
                                          .On(WM_SERVER_REPLY, &ServerDesk::OnRecord);
    return table;
}

ServerDesk::ServerDesk(ServerSession& session, CESMainDlg& main)
    : m_session(session), m_main(main), m_events(main), m_load([this] { OnLoaded(); }) {
    CreateEx(0, "", "", WS_POPUP, CRect(), nullptr);
    SetParentHwnd(m_hWnd);
}

void ServerDesk::OpenLines() {
    m_session.ConnectLines(m_hWnd);
    if (!m_session.IsConnected()) return OnServerClosed(0, 0);
    KillTimer(reconnectTimer);
    m_main.ShowStatus(Connection::Up, "연결되었습니다.");
    m_load.Begin(m_session.Lines());
}

void ServerDesk::OnLoaded() {
    if (m_load.IsIncomplete()) m_main.ShowBalloon("Pelta", "일부 목록을 끝까지 불러오지 못했습니다. 창을 열 때 다시 불러옵니다.");
    m_main.OnStoreLoaded();
}

void ServerDesk::OnServerClosed(WPARAM how, LPARAM) {
    constexpr WPARAM loggedInElsewhere = 99;
    m_events.ForgetLate();
    if (how == loggedInElsewhere || m_session.HasGivenUp()) return;
    m_main.ShowStatus(Connection::Waits, "서버와 연결이 끊겨 다시 연결하고 있습니다.");
    SetTimer(reconnectTimer, reconnectEvery);
}

void ServerDesk::OnReconnect() {
    if (!m_login.IsWaiting()) m_session.TryAgain(m_hWnd);
}

void ServerDesk::OnServerTried(WPARAM reached, LPARAM) {
    if (!reached || m_session.HasGivenUp() || m_login.IsWaiting()) return;
    if (m_session.IsLoggedIn()) return OpenLines();
    if (m_session.Connect(m_hWnd))
        m_login.Ask(m_session.LoginRequest(), m_session.UserId(), [this](const TrReply* reply) { OnLogin(reply); });
}

void ServerDesk::OnRecord(WPARAM code, LPARAM record) {
    const auto* packet = reinterpret_cast<const char*>(record);
    if (code >= trevent::first && code <= trevent::last) m_events.Tell(packet);
}

void ServerDesk::OnLogin(const TrReply* reply) {
    if (!reply) return m_session.Close();  // and the timer tries again
    if (reply->Failed()) {
        KillTimer(reconnectTimer);
        return m_main.ShowStatus(Connection::Lost,
                                 "다시 로그인하지 못했습니다. 메뉴의 [다시 시작]을 누르세요. " + reply->ErrorText());
    }
    m_session.KeepUser(*reply);
    OpenLines();
}

void ServerDesk::TellNewPassword(const CString& password) {
    const bool isSent = m_newPassword.Change(m_session.NewPasswordRequest(password), m_session.UserId(),
                                             [this, password](const TrReply* reply) { OnNewPassword(reply, password); });
    if (isSent) return;
    m_newPassword.Forget();
    m_main.Tell("서버와 연결되어 있지 않아 비밀번호를 변경하지 못했습니다.");
}

void ServerDesk::OnNewPassword(const TrReply* reply, const CString& password) {
    if (!reply) return m_main.Tell(m_newPassword.IsLost() ? waittexts::lostDuringChange : waittexts::noAnswerToChange);
    if (reply->Failed()) return m_main.Tell("비밀번호를 변경하지 못했습니다.\n" + reply->ErrorText());
    m_session.KeepNewPassword(password);
    m_main.Tell("비밀번호를 변경했습니다.\n프로그램을 다시 시작합니다.");
    m_main.RestartAsSameUser(Restart::NewPassword);
}

void ServerDesk::GiveUpLine(CString userId) {
    ZlLogout(userId);
    m_session.GiveUp(userId);
    FormatPhoneNumber(userId);
    m_main.ShowBalloon("Pelta", "회선 " + userId + ": 다른 곳에서 로그인하여 연결이 끊겼습니다.");
    if (!m_session.HasGivenUp()) return;
    KillTimer(reconnectTimer);
    m_main.ShowStatus(Connection::Lost, "다른 곳에서 로그인하여 연결이 끊겼습니다. 여기에서 쓰려면 메뉴의 [다시 시작]을 누르세요.");
}
