#include "uibase/requests/ReservedCallLook.h"

#include "common/days.h"
#include "transactions/reservedcalls.h"

#include <algorithm>

using namespace tr3008;

void ReservedCallLook::Find(const _ESUserInfo& user, const CString& key, Listener listener) {
    TrRequest request(3008, length, m_question.m_hWnd);
    request.From(user).Text(from, "20000101").Text(to, WriteDay(GetLocalTime()));
    request.Number(page, 1).Number(pageSize, longestPage).Number(received, 0);
    Ask(request, user.userId.Text(), key, listener);
}

// Page by page, each in its blocks.
void ReservedCallLook::Ask(TrRequest request, const CString& userId, const CString& key, const Listener& listener) {
    m_question.Ask(request, userId, [=, this](const TrReply* reply) {
        if (!reply || reply->Failed()) return listener({});
        const std::vector<TrRow> rows = reply->Rows(reply::calls);
        const auto found = std::ranges::find(rows, key, [](const TrRow& row) { return row.Text(call::key); });
        if (found != rows.end()) return listener(ReservedCallState{found->Text(call::state), found->Text(call::moment)});
        if (rows.empty()) return listener({});
        const int rowsBefore = request.Row().Number(received), pageNow = request.Row().Number(page);
        const bool hasMore = reply->Text(trheader::more) == "1" && rowsBefore + std::ssize(rows) < longestPage;
        constexpr int lastPage = 50;  // a server that never ends
        if (!hasMore && pageNow == lastPage) return listener({});
        TrRequest next = request;
        next.Text(trheader::followUp, "1");
        next.Number(received, hasMore ? rowsBefore + static_cast<int>(rows.size()) : 0);
        next.Number(page, pageNow + (hasMore ? 0 : 1));
        Ask(next, userId, key, listener);
    });
}
