#include "uibase/requests/RequestSeries.h"

bool RequestSeries::Ask(std::deque<TrRequest> requests, const CString& userId) {
    if (!m_question.MayChange()) return false;
    m_requests = std::move(requests);
    m_userId = userId;
    return GoesOn();
}

bool RequestSeries::GoesOn() {
    if (m_requests.empty()) return false;
    const TrRequest next = m_requests.front();
    m_requests.pop_front();
    return m_question.Change(next, m_userId), true;
}

bool RequestSeries::Finishes(const TrReply& reply) {
    return Accepts(reply) && !GoesOn();
}

std::deque<TrRequest> InSeveralRequests(const TrRequest& head, const RowBlock& rows, Field nextRow, int count,
                                        const std::function<void(TrWriter row, int index)>& fill) {
    constexpr Field moreFollows{88, 1};
    std::deque<TrRequest> requests = {head};
    for (int i = 0; i < count; ++i) {
        if (i > 0 && i % rows.most == 0) {
            if (nextRow.width > 0) requests.back().Text(trheader::followUp, "1").Text(moreFollows, "1").Number(nextRow, i);
            requests.push_back(head);
            if (nextRow.width > 0) requests.back().Text(trheader::followUp, "1");
        }
        fill(requests.back().AddRow(rows), i);
    }
    return requests;
}
