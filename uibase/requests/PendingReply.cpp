#include "uibase/requests/PendingReply.h"

#include "uibase/requests/waittexts.h"

#include <utility>

bool PendingReply::Ask(const TrRequest& request, const CString& userId) {
    m_blocks.Clear();
    m_more.reset();
    m_request = request;
    m_userId = userId.IsEmpty() ? m_opener : userId;
    return Send();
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
    if (m_more && !IsWaiting()) AskForMore(m_more->next, m_more->reply);
}

bool PendingReply::Send() {
    const bool isSent = m_question.Ask(*m_request, m_userId, [this](const TrReply* reply) { OnAnswer(reply); });
    if (isSent) return HoldWindow(), true;
    End();
    m_blocks.GiveBack();
    m_window.Tell(waittexts::noConnection);
    return false;
}

void PendingReply::AwaitMore() {
    if (!m_blocks.TakeUnasked()) return m_window.Tell(listIsIncomplete);
    m_question.AwaitMore([this](const TrReply* reply) { OnAnswer(reply); });
    HoldWindow();
}

void PendingReply::HoldWindow() {
    if (m_input == Input::Held) m_hold = m_window.HoldInput(HoldReason::Loads);
}

// Hands the answer to the window as WM_SERVER_REPLY, for its table of messages.
void PendingReply::OnAnswer(const TrReply* reply) {
    m_hold = nullptr;
    if (reply) {
        const auto heard = m_heard = std::make_shared<const char*>(reply->Record());
        m_window.SendMessage(WM_SERVER_REPLY, static_cast<WPARAM>(reply->Code()), reinterpret_cast<LPARAM>(reply->Record()));
        *heard = nullptr;
        return;
    }
    m_blocks.GiveBack();
    m_window.Tell(m_question.IsLost() ? waittexts::noConnection : waittexts::noAnswer);
}

bool PendingReply::Awaits(const TrReply& reply) const {
    return m_heard && *m_heard == reply.Record();
}

bool PendingReply::IsAnswer(const TrReply& reply) {
    if (!Awaits(reply)) return false;
    *m_heard = nullptr;
    if (reply.Failed()) m_blocks.GiveBack();
    return true;
}

bool PendingReply::Accepts(const TrReply& reply) {
    if (!IsAnswer(reply)) return false;
    if (reply.Failed()) m_window.Tell(reply.ErrorText());
    return !reply.Failed();
}

void PendingReply::End() {
    m_question.Forget();
    m_hold = nullptr;
}
