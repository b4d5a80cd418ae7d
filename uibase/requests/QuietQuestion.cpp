#include "uibase/requests/QuietQuestion.h"

#include <utility>

namespace {

constexpr TimerId waitTimer = 1;

}  // namespace

const MessageTable& QuietQuestion::Messages() const {
    static const MessageTable table =
        MessageTable().On(WM_SERVER_REPLY, &QuietQuestion::OnReply).On(WM_SERVER_CLOSED, &QuietQuestion::OnClosed);
    return table;
}

QuietQuestion::QuietQuestion(UINT longestWait) : m_longestWait(longestWait) {
    Open();
}

void QuietQuestion::Open() {
    CreateEx(0, "", "", WS_POPUP, CRect(), nullptr);
    m_unanswered = 0;
}

bool QuietQuestion::Ask(const TrRequest& request, const CString& userId, Listener listener) {
    if (m_unanswered > 0) {
        DestroyWindow();
        Open();
    }
    m_lateListener = nullptr;
    return Send(request, userId, std::move(listener));
}

bool QuietQuestion::Change(const TrRequest& request, const CString& userId, Listener listener) {
    const bool isSent = Ask(request, userId, listener);
    if (isSent) m_lateListener = std::move(listener);
    return isSent;
}

bool QuietQuestion::ChangeAgain(const TrRequest& request, const CString& userId, Listener listener) {
    m_lateListener = listener;
    return Send(request, userId, std::move(listener));
}

bool QuietQuestion::Send(TrRequest request, const CString& userId, Listener listener) {
    m_listener = std::move(listener);
    m_isLost = request.ReplyTo(m_hWnd).Send(userId) == 0;
    if (!m_isLost) ++m_unanswered;
    SetTimer(waitTimer, m_isLost ? 0 : m_longestWait, [this](HWND, TimerId) { Tell(nullptr); });
    return !m_isLost;
}

void QuietQuestion::AwaitMore(Listener listener) {
    m_listener = std::move(listener);
    ++m_unanswered;
    SetTimer(waitTimer, m_longestWait, [this](HWND, TimerId) { Tell(nullptr); });
}

void QuietQuestion::Forget() {
    m_listener = m_lateListener = nullptr;
    KillTimer(waitTimer);
}

void QuietQuestion::OnReply(const TrReply& reply) {
    if (m_unanswered > 0) --m_unanswered;
    if (!IsWaiting()) m_listener = std::move(m_lateListener);
    m_lateListener = nullptr;
    if (IsWaiting()) Tell(&reply);
}

void QuietQuestion::OnClosed() {
    m_unanswered = 0;
    m_isLost = true;
    if (!IsWaiting()) m_listener = std::move(m_lateListener);
    m_lateListener = nullptr;
    if (IsWaiting()) Tell(nullptr);
}

void QuietQuestion::Tell(const TrReply* reply) {
    const Listener listener = std::exchange(m_listener, nullptr);
    KillTimer(waitTimer);
    listener(reply);  // which may end us
}
