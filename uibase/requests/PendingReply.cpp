#include "uibase/requests/PendingReply.h"

#include "uibase/messagebox/messages.h"

#include <utility>

namespace {

constexpr UINT longestWait = 30'000;
constexpr Field mark{89, 2};
constexpr const char* noAnswer = "서버 응답이 없습니다";
constexpr const char* noAnswerToChange = "서버 응답이 없습니다\n이미 처리되었을 수 있습니다. 응답이 늦게 오면 그때 반영됩니다.";
constexpr const char* changesAgain =
    "앞서 보낸 요청의 응답이 아직 없습니다. 이미 처리되었을 수 있으며,\n다시 보내면 두 번 처리될 수 있습니다.\n그래도 "
    "보내시겠습니까?";

// Numbers may have zeros before them in one of the records.
bool IsSame(CString one, CString other) {
    return one.TrimLeft('0') == other.TrimLeft('0');
}

}  // namespace

bool PendingReply::Ask(const TrRequest& request, const CString& userId) {
    m_isChange = m_isUncertain = false;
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
    return Confirms(m_window, changesAgain) && IsWindow(window) && std::exchange(m_isUncertain, false);
}

bool PendingReply::AskForMore(const NextBlock& next, const TrReply& reply) {
    const CString key = reply.Text(next.key);
    if (!key.IsEmpty() && key == Asked().Text(next.key)) {  // it would go on for ever
        m_window.Tell("서버가 같은 목록을 되풀이합니다. 잠시 후 다시 시도하세요.");
        return false;
    }
    m_request->Continue(next, reply);
    return Send();
}

bool PendingReply::Send() {
    m_tag = Asked().Text(trheader::tag);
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

bool PendingReply::Awaits(const TrReply& reply) const {
    if (!(m_waits || m_isUncertain) || reply.Code() != Asked().Number(trheader::code)) return false;
    if (!m_subject) return reply.Text(trheader::tag) == m_tag;
    const CString told = reply.Text(m_subject->told);  // a refusal tells nothing, nor does an empty list
    return told.IsEmpty() || IsSame(told, Asked().Text(m_subject->asked));
}

bool PendingReply::IsAnswer(const TrReply& reply) {
    if (!Awaits(reply)) return false;
    End();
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
    m_isUncertain = m_isChange;
    m_window.Tell(m_isChange ? noAnswerToChange : noAnswer);
}
