#include "main/server/LoginLoad.h"

#include "main/log.h"
#include "store/users.h"

namespace {

bool IsLoggedIn(const CString& userId) {
    return UserWithId(userId).userId == userId;
}

}  // namespace

void LoginLoad::Begin(const std::vector<CString>& userIds) {
    m_steps.clear();
    m_missing.clear();
    for (const LoginRequest& request : LoginRequests())
        for (const CString& userId : userIds)
            if (request.forEachLine || userId == userIds.front()) m_steps.push_back({&request, userId});
    AskNext();
}

void LoginLoad::ReadMissing() {
    if (!m_steps.empty() || m_missing.empty()) return;
    m_steps.swap(m_missing);
    AskNext();
}

// A request may have become needless by an answer before it, or its line be logged in elsewhere.
void LoginLoad::AskNext() {
    m_blocks.clear();
    m_keys.Clear();
    const auto isNeedless = [](const Step& step) {
        return !IsLoggedIn(step.userId) || (step.request->isNeeded && !step.request->isNeeded(step.userId));
    };
    while (!m_steps.empty() && isNeedless(m_steps.front())) m_steps.pop_front();
    m_steps.empty() ? m_loaded() : Ask();
}

void LoginLoad::Ask() {
    const auto& [request, userId] = m_steps.front();
    TrRequest record(request->code, request->length, m_question.m_hWnd);
    request->fill(record, UserWithId(userId));
    const NextBlock& next = request->next;
    if (!m_blocks.empty() && request->goOn)
        request->goOn(record, m_blocks.back());
    else if (next.key.width > 0)
        m_blocks.empty() ? record.Begin(next) : record.Continue(next, m_blocks.back());
    m_question.Ask(record, userId, [this](const TrReply* reply) { reply ? Take(*reply) : MissAnswer(); });
}

void LoginLoad::MissAnswer() {
    const auto [request, userId] = m_steps.front();
    WRITE_LOG(MainLog(), 0, "No answer to %d", request->code);
    if (IsLoggedIn(userId) && !ServerIsConnected(userId)) return m_steps.clear();  // it begins anew with the next connection
    Skip();
}

void LoginLoad::Skip() {
    m_missing.push_back(m_steps.front());
    m_steps.pop_front();
    AskNext();
}

void LoginLoad::Take(const TrReply& reply) {
    const auto [request, userId] = m_steps.front();
    if (reply.Failed()) {
        WRITE_LOG(MainLog(), 0, "%d refused: %s", request->code, reply.ErrorText().Text().c_str());
        if (!m_blocks.empty()) return Skip();
        if (request->refused) request->refused(userId);
    } else {
        m_blocks.push_back(reply);
        const NextBlock& next = request->next;
        const bool hasMore = next.key.width > 0 && reply.HasMore(next);
        if (hasMore && m_keys.Take(next, reply)) return Ask();
        request->keep(userId, m_blocks);
        if (hasMore) return Skip();
    }
    m_steps.pop_front();
    AskNext();
}
