#include "uibase/requests/WholeList.h"

#include "uibase/requests/waittexts.h"

#include <utility>

void WholeList::Ask(const TrRequest& request, const NextBlock& next, const CString& userId, Listener listener) {
    m_request = request;
    if (next.key.width > 0) m_request->Begin(next);
    m_next = next;
    m_userId = userId;
    m_listener = std::move(listener);
    m_blocks.clear();
    m_refusal.reset();
    m_keys.Clear();
    AskNext(*m_request);
}

void WholeList::AskNext(const TrRequest& request) {
    m_question.Ask(request, m_userId, [this](const TrReply* block) { OnBlock(block); });
}

void WholeList::OnBlock(const TrReply* block) {
    const auto listener = [this](const std::vector<TrReply>* blocks, const CString& why) {
        const Listener hears = std::exchange(m_listener, nullptr);  // it may ask anew, or end us
        hears(blocks, why);
    };
    if (!block) return listener(nullptr, m_question.IsLost() ? waittexts::noConnection : waittexts::noAnswer);
    if (block->Failed()) {
        m_refusal = *block;
        return listener(nullptr, block->ErrorText());
    }
    m_blocks.push_back(*block);
    const bool isSingle = m_next.key.width == 0;
    if (isSingle || !block->HasMore(m_next)) {
        const std::vector<TrReply> blocks = std::exchange(m_blocks, {});
        return listener(&blocks, "");
    }
    if (!m_keys.Take(m_next, *block)) return listener(nullptr, listIsIncomplete);
    TrRequest following = *m_request;
    following.Continue(m_next, *block);
    AskNext(following);
}
