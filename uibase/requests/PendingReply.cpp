#include "uibase/requests/PendingReply.h"

namespace {

constexpr UINT longestWait = 30'000;
constexpr Field mark{89, 2};

}  // namespace

bool PendingReply::Ask(const TrRequest& request, const CString& userId) {
    m_request = request;
    m_userId = userId;
    m_count = m_count % 99 + 1;
    if (m_mark == Mark::Compared && m_request->Row().Text(mark).IsEmpty()) m_request->Number(mark, m_count);
    return Send();
}

bool PendingReply::AskForMore(const NextBlock& next, const TrReply& reply) {
    m_request->Continue(next, reply);
    return Send();
}

bool PendingReply::Send() {
    m_tag = m_request->Row().Text(trheader::tag);
    if (!m_request->Send(m_userId)) {
        End();
        m_window.Tell("서버와 연결이 되지 않습니다. 다시 연결하세요");
        return false;
    }
    AwaitMore();
    return true;
}

void PendingReply::AwaitMore() {
    m_waits = true;
    if (m_input == Input::Held) m_window.HoldInput(true);
    m_window.SetTimer(Timer(), longestWait, [this](HWND, TimerId) { OnTimeOut(); });
}

bool PendingReply::IsAnswer(const TrReply& reply) {
    if (!m_waits || reply.Code() != m_request->Row().Number(trheader::code)) return false;
    if (m_mark == Mark::Compared && reply.Text(trheader::tag) != m_tag) return false;
    End();
    return true;
}

bool PendingReply::Accepts(const TrReply& reply) {
    if (!IsAnswer(reply)) return false;
    if (reply.Failed()) m_window.Tell(reply.ErrorText());
    return !reply.Failed();
}

void PendingReply::End() {
    if (!m_waits) return;
    m_waits = false;
    m_window.KillTimer(Timer());
    if (m_input == Input::Held) m_window.HoldInput(false);
}

void PendingReply::OnTimeOut() {
    End();
    m_window.Tell("서버 응답이 없습니다");
}
