/*
 * Fetches a company's departments page by page: Load empties the list and asks, and Take adds the
 * rows of each accepted reply and asks for the next page. The list is complete only once Take
 * returns true.
 */
#include "stats/organisation/Departments.h"

#include "store/process.h"
#include "transactions/callgroups.h"

using namespace tr6911;

void Departments::Load() {
    m_departments.clear();
    TrRequest request = CallGroupsRequest(6911, length, GetCompanyID(), "1", m_window.m_hWnd);
    request.Text(kind, "0").Text(use, "1");
    m_question.Ask(request);
}

bool Departments::Take(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return false;
    m_company = reply.Text(reply::companyName).Trim();
    // The family is the last two characters of the code: "1020" gives "20".
    for (const TrRow& row : reply.Rows(reply::departments))
        m_departments.push_back({.id = row.Text(department::id),
                                 .family = row.Text(department::code).Right(2),
                                 .place = row.Text(department::upperCode),
                                 .name = row.Text(department::name)});
    if (reply.HasMore(next)) return m_question.AskForMore(next, reply), false;
    return true;
}
