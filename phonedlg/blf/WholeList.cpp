#include "phonedlg/blf/WholeList.h"

#include "transactions/blocks.h"

void WholeList::Ask(const TrRequest& request, const NextBlock& next, const CString& userId, Listener listener) {
    m_request = request;
    m_next = next;
    m_userId = userId;
    m_listener = std::move(listener);
    m_blocks.clear();
    AskNext(request);
}

void WholeList::AskNext(const TrRequest& request) {
    TrRequest question = request;
    question.Number(trheader::replyTo, static_cast<double>(reinterpret_cast<std::uintptr_t>(m_question.m_hWnd)));
    m_question.Ask(question, m_userId, [this](const TrReply* block) { OnBlock(block); });
}

void WholeList::OnBlock(const TrReply* block) {
    if (!block) return m_listener(nullptr, "서버가 응답하지 않습니다.");
    if (block->Failed()) return m_listener(nullptr, block->ErrorText());
    m_blocks.push_back(*block);
    if (!HasMore(m_blocks, m_next)) return m_listener(&m_blocks, "");
    TrRequest following = *m_request;
    following.Continue(m_next, *block);
    AskNext(following);
}
