#include "uibase/requests/LatestData.h"

void LatestData::Read(const TrRequest& request, Record whenRead, const CString& userId) {
    ReadAll(
        request, {}, [whenRead = std::move(whenRead)](const auto& blocks) { whenRead(blocks.front()); }, userId);
}

void LatestData::ReadAll(const TrRequest& request, const NextBlock& next, List whenRead, const CString& userId) {
    Hold(true);
    m_list.emplace().Ask(request, next, userId.IsEmpty() ? m_opener : userId,
                         [this, whenRead = std::move(whenRead)](const auto* blocks, const CString& why) {
                             m_window.Handle([&] { OnRead(whenRead, blocks, why); });
                         });
}

void LatestData::OnRead(const List& whenRead, const std::vector<TrReply>* blocks, const CString& why) {
    Hold(false);
    if (blocks)
        whenRead(*blocks);
    else
        m_window.Tell(why);
}

void LatestData::End() {
    m_list.reset();
    if (m_isReading) Hold(false);
}

void LatestData::Hold(bool isReading) {
    m_isReading = isReading;
    m_window.HoldInput(isReading);
}
