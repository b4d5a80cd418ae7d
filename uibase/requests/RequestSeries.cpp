#include "uibase/requests/RequestSeries.h"

bool RequestSeries::Ask(std::deque<TrRequest> requests, const CString& userId) {
    if (!m_question.MayChange()) return false;
    m_requests = std::move(requests);
    m_userId = userId;
    return !m_requests.empty() && SendNext();
}

bool RequestSeries::GoesOn() {
    if (m_requests.empty()) return false;
    SendNext();
    return true;
}

bool RequestSeries::SendNext() {
    const TrRequest next = m_requests.front();
    m_requests.pop_front();
    return m_question.Change(next, m_userId);
}

bool RequestSeries::Finishes(const TrReply& reply) {
    return Accepts(reply) && !GoesOn();
}

std::deque<TrRequest> InBlocks(const TrRequest& head, const RowBlock& rows, int count,
                               const std::function<void(TrWriter row, int index)>& fill) {
    std::deque<TrRequest> requests = {head};
    for (int i = 0; i < count; ++i) {
        if (!requests.back().HasRoom(rows)) {
            if (head.Row().Text(trheader::more) == "0") requests.back().Text(trheader::more, "1");
            requests.push_back(head);
        }
        fill(requests.back().AddRow(rows), i);
    }
    return requests;
}

std::deque<TrRequest> InSeveralRequests(const TrRequest& head, const RowBlock& rows, Field nextRow, int count,
                                        const std::function<void(TrWriter row, int index)>& fill) {
    constexpr Field moreFollows{88, 1};
    std::deque<TrRequest> requests = InBlocks(head, rows, count, fill);
    if (nextRow.width == 0) return requests;
    for (std::size_t i = 0; i + 1 < requests.size(); ++i) {
        requests[i].Text(trheader::followUp, "1").Text(moreFollows, "1").Number(nextRow, static_cast<int>(i + 1) * rows.most);
        requests[i + 1].Text(trheader::followUp, "1");
    }
    return requests;
}
