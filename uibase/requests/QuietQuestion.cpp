#include "uibase/requests/QuietQuestion.h"

#include <utility>

namespace {

constexpr TimerId waitTimer = 1;
constexpr Field mark{89, 2};

}  // namespace

const MessageTable& QuietQuestion::Messages() const {
    static const MessageTable table = MessageTable().On(WM_SERVER_REPLY, &QuietQuestion::OnReply);
    return table;
}

QuietQuestion::QuietQuestion(UINT longestWait) : m_longestWait(longestWait) {
    CreateEx(0, "", "", WS_POPUP, CRect(), nullptr);
}

bool QuietQuestion::Ask(TrRequest request, const CString& userId, Listener listener) {
    m_count = m_count % 99 + 1;
    request.ReplyTo(m_hWnd);
    if (request.Row().Text(mark).IsEmpty()) request.Number(mark, m_count);
    m_code = request.Row().Text(trheader::code);
    m_tag = request.Row().Text(trheader::tag);
    m_userId = userId.Left(trheader::userId.width);
    m_listener = std::move(listener);
    m_lateListener = nullptr;
    const bool isSent = request.Send(userId) != 0;
    SetTimer(waitTimer, isSent ? m_longestWait : 0, [this](HWND, TimerId) { Tell(nullptr); });
    return isSent;
}

bool QuietQuestion::Change(TrRequest request, const CString& userId, Listener listener) {
    const bool isSent = Ask(std::move(request), userId, listener);
    if (isSent) m_lateListener = std::move(listener);
    return isSent;
}

void QuietQuestion::Forget() {
    m_listener = m_lateListener = nullptr;
    KillTimer(waitTimer);
}

void QuietQuestion::OnReply(const TrReply& reply) {
    if (reply.Text(trheader::code) != m_code || reply.Text(trheader::tag) != m_tag || reply.UserId() != m_userId) return;
    if (!IsWaiting()) m_listener = std::move(m_lateListener);
    m_lateListener = nullptr;
    if (IsWaiting()) Tell(&reply);
}

void QuietQuestion::Tell(const TrReply* reply) {
    const Listener listener = std::exchange(m_listener, nullptr);
    KillTimer(waitTimer);
    listener(reply);  // which may end us
}
