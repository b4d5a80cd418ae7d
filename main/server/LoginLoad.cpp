#include "main/server/LoginLoad.h"

#include "main/log.h"
#include "platform/window/CWnd.h"

namespace {

constexpr TimerId answerTimer = 2;
constexpr UINT longestWait = 30'000;

}  // namespace

void LoginLoad::Begin(const std::vector<CString>& userIds) {
    m_steps.clear();
    for (const LoginRequest& request : LoginRequests())
        for (const CString& userId : userIds)
            if (request.forEachLine || userId == userIds.front()) m_steps.push_back({&request, userId});
    AskNext();
}

// A request may have become needless by an answer before it.
void LoginLoad::AskNext() {
    m_blocks.clear();
    m_keys.Clear();
    const auto isNeedless = [](const Step& step) { return step.request->isNeeded && !step.request->isNeeded(step.userId); };
    while (!m_steps.empty() && isNeedless(m_steps.front())) m_steps.pop_front();
    if (m_steps.empty())
        End();
    else if (!Ask())
        m_steps.clear();  // it begins anew with the next connection
}

bool LoginLoad::Ask() {
    const auto& [request, userId] = m_steps.front();
    _ESUserInfo user;
    GetSubUserInfo(userId, user);
    TrRequest record(request->code, request->length, m_window.m_hWnd);
    request->fill(record, user);
    const NextBlock& next = request->next;
    if (next.key.width > 0) m_blocks.empty() ? record.Begin(next) : record.Continue(next, m_blocks.back());
    m_window.SetTimer(answerTimer, longestWait, [this](HWND, TimerId) {
        WRITE_LOG(MainLog(), 0, "No answer to %d", m_steps.front().request->code);
        m_steps.pop_front();
        AskNext();
    });
    return record.Send(userId) != 0;
}

void LoginLoad::Take(const TrReply& reply) {
    if (m_steps.empty() || reply.Code() != m_steps.front().request->code) return;
    const auto [request, userId] = m_steps.front();
    if (reply.Failed()) {
        WRITE_LOG(MainLog(), 0, "%d refused: %s", request->code, reply.ErrorText().Text().c_str());
        if (request->refused) request->refused(userId);
    } else {
        m_blocks.push_back(reply);
        const NextBlock& next = request->next;
        if (next.key.width > 0 && reply.HasMore(next) && m_keys.Take(next, reply) && Ask()) return;
        request->keep(userId, m_blocks);
    }
    m_steps.pop_front();
    AskNext();
}

void LoginLoad::End() {
    m_window.KillTimer(answerTimer);
    m_loaded();
}
