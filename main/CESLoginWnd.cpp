#include "main/CESLoginWnd.h"

#include "main/log.h"
#include "platform/system/dialogs.h"
#include "platform/window/CDialog.h"
#include "starter/link/StarterError.h"
#include "transactions/login.h"

namespace {

constexpr TimerId answerTimer = 1;
constexpr UINT longestWait = 30'000;

}  // namespace

const MessageTable& CESLoginWnd::Messages() const {
    static const MessageTable table = MessageTable()
                                          .On(WM_SERVER_REPLY, 1, &CESLoginWnd::OnLogin)
                                          .On(WM_SERVER_REPLY, 9017, &CESLoginWnd::OnLines)
                                          .On(WM_SERVER_CLOSED, &CESLoginWnd::OnServerClosed)
                                          .On(WM_TIMER, answerTimer, &CESLoginWnd::OnTimeOut);
    return table;
}

bool CESLoginWnd::LogIn() {
    CreateEx(0, "", "", WS_POPUP, CRect(), nullptr);
    SetTimer(answerTimer, longestWait);
    const bool isAsked = m_session.Connect(m_hWnd) && m_session.LoginRequest().ReplyTo(m_hWnd).Send(m_session.UserId());
    if (!isAsked) Fail(noConnection);
    RunModalLoop([this] { return m_state != State::Waiting; });
    KillTimer(answerTimer);
    if (m_state == State::LoggedIn) return true;

    WRITE_LOG(MainLog(), 0, "The login failed");
    m_session.Close();
    ::SendMessage(m_starter, WM_STARTER_LOGIN_FAILED);
    return false;
}

void CESLoginWnd::OnLogin(const TrReply& reply) {
    if (reply.Failed()) return Fail(reply.ErrorText());
    m_session.KeepUser(reply);
    m_session.AskForLines(m_hWnd);
}

void CESLoginWnd::OnLines(const TrReply& reply) {
    m_session.KeepLines(reply);
    if (reply.HasMore(tr9017::next)) {
        if (m_lineKeys.Take(tr9017::next, reply)) return m_session.AskForLines(m_hWnd, &reply);
        KillTimer(answerTimer);
        MessageBox(m_starter, listIsIncomplete);  // of the user's further lines
    }
    m_state = State::LoggedIn;
}

void CESLoginWnd::OnServerClosed() {
    if (m_state == State::Waiting) Fail(connectionLost);
}

void CESLoginWnd::OnTimeOut() {
    KillTimer(answerTimer);
    MessageBox(m_starter, "사용자 인증 실패(Time Out)");
    m_state = State::Failed;
}

void CESLoginWnd::Fail(const char* text) {
    m_state = State::Failed;
    SetWindowText(text);
    if (*text) ::SendMessage(m_starter, WM_STARTER_ERROR_TEXT, 0, reinterpret_cast<LPARAM>(m_hWnd));
}
