#include "uibase/requests/CustomerGroups.h"

#include "store/options/lists.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/customers.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/requests/UserOptions.h"

void AddCustomerGroups(std::vector<_ESGroupMng>& groups, const TrReply& reply) {
    for (const TrRow& row : reply.Rows(tr2001::groups)) groups.push_back(ReadCustomerGroup(row));
}

void CustomerGroups::Reload() {
    const _ESUserInfo user = CurrentUser();
    m_groups.clear();
    m_question.Ask(CustomerGroupsRequest(user, m_window.m_hWnd));
}

void CustomerGroups::Take(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    AddCustomerGroups(m_groups, reply);
    if (reply.HasMore(tr2001::next)) {
        m_question.AskForMore(tr2001::next, reply);
        return;
    }
    constexpr WPARAM otherGroups = 2;
    KeepForAllLines(SetGroupMngList, m_groups);
    if (CWnd* main = GetMainFrame()) main->SendMessage(WM_SUBSCREEN_REFRESH, otherGroups);
}
