#include "uibase/requests/ReservedCallLook.h"

#include "common/keys.h"

#include <algorithm>

using namespace tr3008;

void ReservedCallLook::Find(const _ESUserInfo& user, const CString& key, Listener listener) {
    constexpr const char *firstDay = "20000101", *lastDay = "99991231";  // the server may go by the day that is reserved
    TrRequest request(3008, length, nullptr);
    request.From(user).Text(from, firstDay).Text(to, lastDay);
    request.Number(page, 1).Number(pageSize, longestPage).Number(received, 0);
    Ask(request, key, listener);
}

// Page by page, each in its blocks.
void ReservedCallLook::Ask(const TrRequest& request, const CString& key, const Listener& listener) {
    m_saving.Look(request, [=, this](const TrReply& reply) {
        const std::vector<TrRow> rows = reply.Rows(reply::calls);
        const auto found = std::ranges::find_if(rows, HasKey(key), [](const TrRow& row) { return row.Text(call::key); });
        if (found != rows.end()) return listener(ReservedCallState{found->Meaning(call::outcome), found->Text(call::moment)});
        if (rows.empty()) return listener({});
        const int rowsBefore = request.Row().Number(received), pageNow = request.Row().Number(page);
        const bool hasMore = reply.Text(trheader::more) == "1" && rowsBefore + std::ssize(rows) < longestPage;
        constexpr int lastPage = 50;  // a server that never ends
        if (!hasMore && pageNow == lastPage) return listener({});
        TrRequest next = request;
        next.Text(trheader::followUp, "1");
        next.Number(received, hasMore ? rowsBefore + static_cast<int>(rows.size()) : 0);
        next.Number(page, pageNow + (hasMore ? 0 : 1));
        Ask(next, key, listener);
    });
}
