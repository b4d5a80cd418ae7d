#include "transactions/longlists.h"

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
