/*
 * Loads a list that the server sends in blocks: Ask resets the state, and OnBlock collects and
 * asks on until no more follow. The listener then gets the blocks, or null and a reason.
 */
#include "phonedlg/blf/WholeList.h"

void WholeList::Ask(const TrRequest& request, const NextBlock& next, const CString& userId, Listener listener) {
    m_request = request;
    m_request->Begin(next);
    m_next = next;
    m_userId = userId;
    m_listener = std::move(listener);
    m_blocks.clear();
    m_keys.Clear();
    AskNext(*m_request);
}

void WholeList::AskNext(const TrRequest& request) {
    m_question.Ask(request, m_userId, [this](const TrReply* block) { OnBlock(block); });
}

void WholeList::OnBlock(const TrReply* block) {
    if (!block) return m_listener(nullptr, "서버가 응답하지 않습니다.");
    if (block->Failed()) return m_listener(nullptr, block->ErrorText());
    m_blocks.push_back(*block);
    if (!block->HasMore(m_next)) return m_listener(&m_blocks, "");
    if (!m_keys.Take(m_next, *block)) return m_listener(nullptr, listIsIncomplete);
    // Starts from the first request, so nothing of an earlier continuation remains in it.
    TrRequest following = *m_request;
    following.Continue(m_next, *block);
    AskNext(following);
}
