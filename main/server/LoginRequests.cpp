#include "main/server/LoginRequest.h"
#include "transactions/customers.h"
#include "transactions/messages.h"

namespace {

void KeepGroups(const CString& userId, const std::vector<TrReply>& blocks) {
    std::vector<_ESGroupMng> groups;
    for (const TrReply& block : blocks) {
        for (const TrRow& row : block.Rows(tr2001::groups)) {
            _ESGroupMng& group = groups.emplace_back();
            group.code = row.Text(tr2001::group::code);
            group.name = row.Text(tr2001::group::name);
            group.customers = row.Text(tr2001::group::customers);
        }
    }
    SetGroupMngList(userId, groups);
}

void KeepRefusedNumbers(const CString&, const std::vector<TrReply>& blocks) {
    for (const TrReply& block : blocks)
        for (const TrRow& row : block.Rows(tr3030::numbers)) InsertDenyPhoneNo(row.Text(tr3030::number));
}

}  // namespace

const std::vector<LoginRequest>& LoginRequests() {
    static const std::vector<LoginRequest> requests = {
        {.code = 2001,
         .length = tr2001::length,
         .fill =
             [](TrRequest& request, const _ESUserInfo& user) {
                 request.Text(tr2001::mark, "z").Text(tr2001::kind, "0");
                 request.Text(tr2001::companyId, user.companyId.Text()).Text(tr2001::userId, user.userId.Text());
             },
         .keep = KeepGroups,
         .next = tr2001::next,
         .forEachLine = true},
        {.code = 3030,
         .length = tr3030::length,
         .fill = [](TrRequest& request, const _ESUserInfo& user) { request.Text(tr3030::companyId, user.companyId.Text()); },
         .keep = KeepRefusedNumbers,
         .next = tr3030::next},
    };
    return requests;
}
