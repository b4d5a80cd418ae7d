#include "uibase/requests/LatestData.h"

void LatestData::Read(const TrRequest& request, Record whenRead, const CString& userId) {
    ReadAll(
        request, {}, [whenRead = std::move(whenRead)](const auto& blocks) { whenRead(blocks.front()); }, userId);
}

void LatestData::ReadAll(const TrRequest& request, const NextBlock& next, List whenRead, const CString& userId) {
    m_hold = m_window.HoldInput(HoldReason::Saves);
    m_list.emplace().Ask(request, next, userId.IsEmpty() ? m_opener : userId,
                         [this, whenRead = std::move(whenRead)](const auto* blocks, const CString& why) {
                             m_window.Handle([&] { OnRead(whenRead, blocks, why); });
                         });
}

void LatestData::OnRead(const List& whenRead, const std::vector<TrReply>* blocks, const CString& why) {
    const Hold hold = m_hold;
    if (blocks)
        whenRead(*blocks);
    else
        m_window.Tell(why);
    if (m_hold == hold) m_hold = nullptr;
}

void LatestData::End() {
    m_list.reset();
    m_hold = nullptr;
}
