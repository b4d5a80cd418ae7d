#include "uibase/requests/PendingReply.h"

#include "uibase/messagebox/messages.h"
#include "uibase/requests/waittexts.h"

#include <utility>

bool PendingReply::Ask(const TrRequest& request, const CString& userId) {
    m_isChange = m_isUncertain = false;
    m_blocks.Clear();
    m_more.reset();
    m_request = request;
    m_userId = userId.IsEmpty() ? m_opener : userId;
    return Send();
}

bool PendingReply::Change(const TrRequest& request, const CString& userId) {
    if (!MayChange()) return false;
    m_blocks.Clear();
    m_more.reset();
    m_request = request;
    m_userId = userId.IsEmpty() ? m_opener : userId;
    m_isChange = true;
    return Send();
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
    if (m_more && !IsWaiting()) AskForMore(m_more->next, m_more->reply);
}

bool PendingReply::Send() {
    const auto hears = [this](const TrReply* reply) { OnAnswer(reply); };
    const bool isSent = m_isChange ? m_question.Change(*m_request, m_userId, hears) : m_question.Ask(*m_request, m_userId, hears);
    if (isSent) return HoldWindow(), true;
    End();
    m_blocks.GiveBack();
    m_window.Tell(waittexts::noConnection);
    return false;
}

void PendingReply::AwaitMore() {
    m_question.AwaitMore([this](const TrReply* reply) { OnAnswer(reply); });
    HoldWindow();
}

void PendingReply::HoldWindow() {
    if (m_input == Input::Held) m_hold = m_window.HoldInput(m_isChange ? HoldReason::Saves : HoldReason::Loads);
}

// Hands the answer to the window as WM_SERVER_REPLY, for its table of messages.
void PendingReply::OnAnswer(const TrReply* reply) {
    m_hold = nullptr;
    if (reply) {
        m_isUncertain = false;
        const auto heard = m_heard = std::make_shared<const char*>(reply->Record());
        m_window.SendMessage(WM_SERVER_REPLY, static_cast<WPARAM>(reply->Code()), reinterpret_cast<LPARAM>(reply->Record()));
        *heard = nullptr;
        return;
    }
    m_blocks.GiveBack();
    m_isUncertain = m_isChange;
    m_window.Tell(m_question.IsLost() ? waittexts::noConnection : m_isChange ? waittexts::noAnswerToChange : waittexts::noAnswer);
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
    m_isUncertain = false;
    m_question.Forget();
    m_hold = nullptr;
}
