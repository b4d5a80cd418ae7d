#include "uibase/requests/PendingReply.h"

#include "uibase/messagebox/messages.h"
#include "uibase/requests/waittexts.h"

#include <utility>

namespace {

constexpr UINT longestWait = 30'000;
constexpr Field mark{89, 2};

// Numbers may have zeros before them in one of the records.
bool IsSame(CString one, CString other) {
    return one.TrimLeft('0') == other.TrimLeft('0');
}

}  // namespace

bool PendingReply::Ask(const TrRequest& request, const CString& userId) {
    m_isChange = m_isUncertain = false;
    m_blocks.Clear();
    m_more.reset();
    m_request = request;
    m_userId = userId.IsEmpty() ? m_opener : userId;
    static int count = 0;
    count = count % 99 + 1;
    if (!m_subject && Asked().Text(mark).IsEmpty()) m_request->Number(mark, count);
    return Send();
}

bool PendingReply::Change(const TrRequest& request, const CString& userId) {
    if (!MayChange()) return false;
    const bool isSent = Ask(request, userId);
    m_isChange = isSent;
    return isSent;
}

// The answer may come, and the window go, while the user is asked.
bool PendingReply::MayChange() {
    if (!m_isUncertain) return true;
    const HWND window = m_window.m_hWnd;
    return Confirms(m_window, waittexts::changesAgain) && IsWindow(window) && std::exchange(m_isUncertain, false);
}

bool PendingReply::AskForMore(const NextBlock& next, const TrReply& reply) {
    if (!m_blocks.Take(next, reply)) return m_window.Tell(listIsIncomplete), false;
    m_request->Continue(next, reply);
    return Send();
}

void PendingReply::KeepMore(const NextBlock& next, const TrReply& reply) {
    m_more.reset();
    if (reply.HasMore(next)) m_more = More{next, reply};
}

void PendingReply::GoOn() {
    if (m_more && !m_waits) AskForMore(m_more->next, m_more->reply);
}

bool PendingReply::Send() {
    m_tag = Asked().Text(trheader::tag);
    if (!m_request->Send(m_userId)) {
        End();
        m_blocks.GiveBack();
        m_window.Tell(waittexts::noConnection);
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

bool PendingReply::Awaits(const TrReply& reply) const {
    if (!(m_waits || m_isUncertain) || reply.Code() != Asked().Number(trheader::code)) return false;
    if (!m_subject) return reply.Text(trheader::tag) == m_tag;
    const CString told = reply.Text(m_subject->told);  // a refusal tells nothing, nor does an empty list
    return told.IsEmpty() || IsSame(told, Asked().Text(m_subject->asked));
}

bool PendingReply::IsAnswer(const TrReply& reply) {
    if (!Awaits(reply)) return false;
    End();
    if (reply.Failed()) m_blocks.GiveBack();
    return true;
}

bool PendingReply::Accepts(const TrReply& reply) {
    if (!IsAnswer(reply)) return false;
    if (reply.Failed()) m_window.Tell(reply.ErrorText());
    return !reply.Failed();
}

void PendingReply::End() {
    m_isUncertain = false;
    if (!m_waits) return;
    m_waits = false;
    m_window.KillTimer(Timer());
    if (m_input == Input::Held) m_window.HoldInput(false);
}

void PendingReply::OnTimeOut() {
    End();
    m_blocks.GiveBack();
    m_isUncertain = m_isChange;
    m_window.Tell(m_isChange ? waittexts::noAnswerToChange : waittexts::noAnswer);
}
