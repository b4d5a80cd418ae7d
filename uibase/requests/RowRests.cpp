#include "uibase/requests/RowRests.h"

#include "common/keys.h"

#include <algorithm>

void RowRests::Fetch(const std::vector<CString>& keys) {
    Stop();
    m_waiting.assign(keys.begin(), keys.end());
    AskForFirst();
}

void RowRests::FetchNext(const CString& key) {
    if (IsBusy() && SameKey(m_waiting.front(), key)) return;
    std::erase_if(m_waiting, HasKey(key));
    m_waiting.insert(m_waiting.begin() + IsBusy(), key);
    if (!IsBusy()) AskForFirst();
}

void RowRests::AskForFirst() {
    if (!m_waiting.empty()) m_question.Ask(m_request(m_waiting.front()));
}

std::optional<CString> RowRests::Take(const TrReply& reply) {
    if (!m_question.Accepts(reply)) {
        if (!IsBusy()) m_waiting.clear();
        return {};
    }
    const CString key = m_waiting.front();
    m_waiting.pop_front();
    AskForFirst();
    return key;
}
