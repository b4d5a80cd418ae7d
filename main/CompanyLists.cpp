/*
 * Fetches the users' customer groups and the refused numbers from the server and puts them into
 * the store. Load sends the first requests; each reply comes back through KeepGroups or
 * KeepRefusedNumbers, which asks for the next block as long as there is more.
 */
#include "main/CompanyLists.h"

#include "platform/window/CWnd.h"
#include "transactions/customers.h"
#include "transactions/messages.h"
#include "transactions/TrRequest.h"

void CompanyLists::Load(const std::vector<CString>& userIds) {
    // Drops blocks left from an earlier load that didn't finish, which would otherwise be joined
    // to the new ones.
    m_groups.clear();
    for (const CString& id : userIds) AskForGroups(id);
    AskForRefusedNumbers();
}

void CompanyLists::AskForGroups(const CString& userId, const TrReply* former) {
    TrRequest request(2001, tr2001::length, m_window.m_hWnd);
    request.Text(tr2001::mark, "z").Text(tr2001::companyId, GetCompanyID()).Text(tr2001::userId, userId).Text(tr2001::kind, "0");
    if (former) request.Continue(tr2001::next, *former);
    request.Send(userId);
}

void CompanyLists::KeepGroups(const TrReply& reply) {
    const CString userId = reply.UserId();
    std::vector<_ESGroupMng>& groups = m_groups[userId.Text()];
    for (const TrRow& row : reply.Rows(tr2001::groups)) {
        _ESGroupMng& group = groups.emplace_back();
        group.code = row.Text(tr2001::group::code);
        group.name = row.Text(tr2001::group::name);
        group.customers = row.Text(tr2001::group::customers);
    }
    // The store gets the list only when it is whole; until then the blocks gather in m_groups
    // under the user's id.
    if (reply.HasMore(tr2001::next)) return AskForGroups(userId, &reply);
    SetGroupMngList(userId, groups);
    m_groups.erase(userId.Text());
}

void CompanyLists::AskForRefusedNumbers(const TrReply* former) {
    TrRequest request(3030, tr3030::length, m_window.m_hWnd);
    request.Text(tr3030::companyId, GetCompanyID());
    if (former) request.Continue(tr3030::next, *former);
    request.Send();
}

void CompanyLists::KeepRefusedNumbers(const TrReply& reply) {
    // Unlike the groups, these go into the store block by block.
    for (const TrRow& row : reply.Rows(tr3030::numbers)) InsertDenyPhoneNo(row.Text(tr3030::number));
    if (reply.HasMore(tr3030::next)) AskForRefusedNumbers(&reply);
}
