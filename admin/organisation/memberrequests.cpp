#include "admin/organisation/memberrequests.h"

#include "transactions/longlists.h"

std::deque<TrRequest> MemberRequests(const CString& companyId, const char* mode, const std::vector<PlacedMember>& members,
                                     bool moves) {
    if (members.empty()) return {};
    const auto codeOf = [](const PlacedMember& each) { return CString::Formatted("%d", each.department); };
    TrRequest head(9103, tr9103::length, nullptr);
    head.Number(tr9103::moves, moves).Text(tr9103::mode, mode).Text(tr9103::companyId, companyId);
    head.Text(tr9103::department, codeOf(members.front()));
    return InBlocks(head, tr9103::members, static_cast<int>(members.size()), [&](TrWriter row, int i) {
        const PlacedMember& placed = members[i];
        const KeptRow& each = placed.member;
        namespace read = tr9104::member;
        using namespace tr9103::member;
        row.Text(key, each.Text(read::key)).Text(userKey, each.Text(read::userKey)).Text(department, codeOf(placed));
        row.Text(duty, CString::Formatted("%d", each.Number(read::duty))).Text(mobile, each.Text(read::mobile));
        row.Text(flagA, each.Text(read::flagA)).Text(flagB, each.Text(read::flagB));
        row.Text(order, moves ? CString::Formatted("%d", i + 1) : each.Text(read::order));
    });
}
