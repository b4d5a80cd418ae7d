#include "commondlg/calls/LongMemos.h"

#include "transactions/calls.h"

#include <algorithm>

void LongMemos::Fetch(std::vector<CString> callKeys, bool ofThisMonth) {
    Stop();
    m_waiting.assign(callKeys.begin(), callKeys.end());
    m_ofThisMonth = ofThisMonth;
    AskForFirst();
}

void LongMemos::FetchNext(const CString& callKey) {
    if (IsBusy() && m_waiting.front() == callKey) return;
    std::erase(m_waiting, callKey);
    m_waiting.insert(m_waiting.begin() + IsBusy(), callKey);
    if (!IsBusy()) AskForFirst();
}

void LongMemos::AskForFirst() {
    if (m_waiting.empty()) return;
    _ESUserInfo user;
    GetUserInfo(user);
    TrRequest request(3028, tr3028::length, m_window.m_hWnd);
    request.From(user).Text(tr3028::callKey, m_waiting.front()).Text(tr3028::olderRecords, m_ofThisMonth ? "0" : "1");
    m_question.Ask(request);
}

std::optional<CallMemo> LongMemos::Take(const TrReply& reply) {
    if (!m_question.Accepts(reply)) {
        if (!IsBusy()) m_waiting.clear();
        return {};
    }
    const CallMemo memo{m_waiting.front(), reply.Text(tr3028::reply::memo)};
    m_waiting.pop_front();
    AskForFirst();
    return memo;
}
