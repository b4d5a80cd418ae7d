#include "uibase/requests/PendingReply.h"

#include "uibase/messagebox/messages.h"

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
    if (!(m_userId.IsEmpty() ? m_request->Send() : m_request->Send(m_userId))) {
        End();
        ShowMessage(1, "서버와 연결이 되지 않습니다. 다시 연결하세요", m_window.m_hWnd, "", MB_OK);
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

bool PendingReply::Accepts(const TrReply& reply) {
    if (!m_waits || reply.Code() != m_request->Row().Number(trheader::code)) return false;
    if (m_mark == Mark::Compared && reply.Text(trheader::tag) != m_tag) return false;
    End();
    if (reply.Failed()) ShowMessage(1, reply.ErrorText(), m_window.m_hWnd, "", MB_OK);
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
    ShowMessage(1, "서버 응답이 없습니다", m_window.m_hWnd, "", MB_OK);
}
