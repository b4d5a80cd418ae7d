/*
 * Sets the company's calls beside the figures for its industry, in a table and two charts. One
 * search is a chain of three questions: 6917 gives the industry's codes and names, 6911 the
 * company's name, and 6501 the calls. Each is sent only when the one before is answered, so
 * m_names is filled in by the time OnCalls draws. The condition is frozen in m_searched at the
 * start.
 */
#include "stats/pages/CESIndustryPage.h"

#include "common/days.h"
#include "stats/condition/CESSearchOption.h"
#include "stats/condition/units.h"
#include "stats/pages/pageforms.h"
#include "transactions/callgroups.h"
#include "transactions/industries.h"
#include "transactions/statistics.h"

namespace {

// The month that yesterday was in.
StatsCondition FirstCondition() {
    StatsCondition condition;
    condition.kind = StatsKind::Cumulative;
    condition.unit = StatsUnit::Month;
    // On 1 March this gives the last day of February, and so the whole of that month.
    condition.from = condition.to = WriteDay(StepDay(GetLocalTime(), -1));
    return condition;
}

}  // namespace

const MessageTable& CESIndustryPage::Messages() const {
    using C = CESIndustryPage;
    static const MessageTable table =
        MessageTable::After(Table()).On(WM_SERVER_REPLY, 6917, &C::OnIndustry).On(WM_SERVER_REPLY, 6501, &C::OnCalls);
    return table;
}

CESIndustryPage::CESIndustryPage()
    : CESStatsPage(IndustryPageForm(), FirstCondition(), {{Chart, ColourButton}, {SecondChart, SecondColourButton}}) {}

BOOL CESIndustryPage::OnInitDialog() {
    CESStatsPage::OnInitDialog();
    for (const auto& [button, fromRight] : {std::pair<int, int>(ColourButton, 755), {SecondColourButton, 160}}) {
        const CSize size = GetDlgItem(button)->GetWindowRect().Size();
        // Counted from the right edge: the first button starts 755 scaled units left of it, the
        // second 160.
        const int left = GetClientRect().right - Pixels(fromRight);
        GetDlgItem(button)->SetWindowPos(&wndTop, left, Pixels(195), size.cx, size.cy, SWP_NOACTIVATE);  // over the charts
    }
    // The charts share added width: for 100 pixels more, the border between them moves by 50 and
    // the right edge of the second by 100.
    GrowWith({{ColourButton, 1, 0, 1, 0}, {SecondColourButton, 1, 0, 1, 0}, {Chart, 0, 0, 0.5, 1}, {SecondChart, 0.5, 0, 1, 1}});
    StatsTable heads = TableOf(IndustryCalls(), m_names, m_condition);
    heads.rows.clear();
    ShowNothing(heads);
    return TRUE;
}

void CESIndustryPage::EditOptions() {
    EditCondition(*this, OfferedOptions::Totals, m_condition, [this](const StatsCondition& edited) { TakeCondition(edited); });
}

// The company may have been given another industry, or name, since the last search.
void CESIndustryPage::Search() {
    // The user can edit m_condition while replies are under way; request and captions must speak
    // of the same period.
    m_searched = m_condition;
    // The answer to an earlier question about the company would go on to ask for that search's
    // calls.
    m_company.Forget();
    TrRequest request(6917, tr6917::length, m_hWnd);
    request.Text(tr6917::companyId, m_user.companyId.Text());
    m_search.Ask(request);
}

// A refusal leaves the codes blank, as for a company that has no industry.
void CESIndustryPage::OnIndustry(const TrReply& reply) {
    if (!m_search.IsAnswer(reply)) return;
    m_names.group = reply.Text(tr6917::reply::groupName);
    m_names.industry = reply.Text(tr6917::reply::industryName);
    TrRequest calls(6501, tr6501::length, m_hWnd);
    // The field holds the enum's value plus one, so the unit with value 0 is sent as 1.
    calls.Text(tr6501::companyId, m_user.companyId.Text()).Number(tr6501::unit, static_cast<int>(m_searched.unit) + 1);
    calls.Text(tr6501::from, UnitField(m_searched.unit, m_searched.from));
    calls.Text(tr6501::to, UnitField(m_searched.unit, m_searched.to));
    calls.Text(tr6501::group, reply.Text(tr6917::reply::group)).Text(tr6501::industry, reply.Text(tr6917::reply::industry));

    // The reply goes to the window of m_company, not to this page, whose table has no row for
    // 6911.
    TrRequest company = CallGroupsRequest(6911, tr6911::length, m_user.companyId.Text(), "1", m_company.m_hWnd);
    company.Text(tr6911::kind, "0").Text(tr6911::use, "1");
    // The request is captured by value, because the answer comes after this method has returned.
    m_company.Ask(company, m_user.userId.Text(), [this, calls](const TrReply* answer) {
        // Without a usable answer the former name stays, and the calls are asked for all the same:
        // the name is only a label.
        if (answer && !answer->Failed()) m_names.company = answer->Text(tr6911::reply::companyName);
        m_search.Ask(calls);
    });
}

void CESIndustryPage::OnCalls(const TrReply& reply) {
    if (!m_search.Accepts(reply)) return;
    const IndustryCalls calls(reply);
    ShowFound("업종(" + m_names.group + "/" + m_names.industry + ") - ", m_searched, TableOf(calls, m_names, m_searched),
              ChartsOf(calls, m_names, m_searched));
}
