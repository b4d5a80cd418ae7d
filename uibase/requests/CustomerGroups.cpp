#include "uibase/requests/CustomerGroups.h"

#include "transactions/customers.h"
#include "uibase/dialog/mainwindow.h"

void AddCustomerGroups(std::vector<_ESGroupMng>& groups, const TrReply& reply) {
    for (const TrRow& row : reply.Rows(tr2001::groups)) {
        _ESGroupMng& group = groups.emplace_back();
        group.code = row.Text(tr2001::group::code);
        group.name = row.Text(tr2001::group::name);
        group.customers = row.Text(tr2001::group::customers);
    }
}

void CustomerGroups::Reload() {
    _ESUserInfo user;
    GetUserInfo(user);
    m_groups.clear();
    TrRequest request(2001, tr2001::length, m_window.m_hWnd);
    request.Text(tr2001::companyId, user.companyId.Text()).Text(tr2001::userId, user.userId.Text()).Text(tr2001::kind, "1");
    m_question.Ask(request);
}

void CustomerGroups::Take(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    AddCustomerGroups(m_groups, reply);
    if (reply.HasMore(tr2001::next)) {
        m_question.AskForMore(tr2001::next, reply);
        return;
    }
    constexpr WPARAM otherGroups = 2;
    SetGroupMngList(GetCurrentID(), m_groups);
    if (CWnd* main = GetMainFrame()) main->SendMessage(WM_SUBSCREEN_REFRESH, otherGroups);
}
