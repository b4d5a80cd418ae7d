#include "commondlg/customers/CESAddUserSubScrDlg.h"

#include "common/days.h"
#include "commondlg/customers/historyform.h"
#include "transactions/calls.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CGlidebarMng.h"

using namespace history;

namespace {

constexpr int mostMonthsBack = 2;

}  // namespace

const MessageTable& CESAddUserSubScrDlg::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 3005, &CESAddUserSubScrDlg::OnCalls)
                                          .On(WM_SERVER_REPLY, 3028, &CESAddUserSubScrDlg::OnMemo)
                                          .On(WM_SERVER_REPLY, 6918, &CESAddUserSubScrDlg::OnTypes)
                                          .On(WM_COMBO_SELECT, &CESAddUserSubScrDlg::OnDatePicked)
                                          .On(WM_BUTTON_CLICK, &CESAddUserSubScrDlg::OnPeriodButton)
                                          .On(WM_BUTTON_CLICK, SearchButton, &CESAddUserSubScrDlg::Search)
                                          .On(WM_PAGER_SELECT, Pages, &CESAddUserSubScrDlg::TurnPage)
                                          .On(WM_GRID_CELLCLICK, Calls, &CESAddUserSubScrDlg::OnCallChosen)
                                          .On(WM_GRID_FOCUSROW, Calls, &CESAddUserSubScrDlg::OnCallChosen)
                                          .On(WM_GRID_DBLCLK, Calls, Result, &CESAddUserSubScrDlg::Rate)
                                          .On(WM_BUTTON_CLICK, SaveButton, &CESAddUserSubScrDlg::SaveMemo)
                                          .On(WM_BUTTON_CLICK, LeaveButton, &CESAddUserSubScrDlg::Leave)
                                          .On(WM_BUTTON_CLICK, ReserveButton, &CESAddUserSubScrDlg::ReserveCall);
    return table;
}

CESAddUserSubScrDlg::CESAddUserSubScrDlg(const CESAddUserDlg& card) : CESBaseDlgEx(Form()), m_card(card) {}

BOOL CESAddUserSubScrDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    for (const char* direction : {"전체", "수신", "발신", "부재중", "수발신"})
        ComboAddString(Control<CDropselMng>(Direction), direction, "", "");
    GridworkSetSelChangeEvent(List(), 1);
    ClearPage();
    return TRUE;
}

void CESAddUserSubScrDlg::ClearPage() {
    m_search.End();
    m_saving.Leave();
    m_memos.Stop();
    m_customerKey = "";
    m_calls.clear();
    m_drafts.clear();
    m_chosen = -1;
    GridworkDeleteAllItem(List());
    SliderSetTotalCount(Control<CGlidebarMng>(Pages), 0);  // which forgets how many rows a page has
    SliderSetPageCount(Control<CGlidebarMng>(Pages), pageSize);
    ComboSetCurSel(Control<CDropselMng>(Direction), 0);
    GetDlgItem(SearchButton)->ShowWindow(SW_HIDE);
    m_period.Press(ThisMonth);
    ShowChosen();
}

void CESAddUserSubScrDlg::ShowCallsOf(const CString& customerKey) {
    ClearPage();
    m_customerKey = customerKey;
    m_monthsToLookBack = mostMonthsBack;
    GetDlgItem(SearchButton)->ShowWindow(SW_SHOW);
    if (!m_types.AreLoaded()) m_types.Load();
    AskForPage();
}

void CESAddUserSubScrDlg::OnPeriodButton(WPARAM button, LPARAM) {
    m_period.Press(button);
}

void CESAddUserSubScrDlg::OnDatePicked(WPARAM date, LPARAM) {
    m_period.Pick(date);
}

void CESAddUserSubScrDlg::Search() {
    SliderSetPageCount(Control<CGlidebarMng>(Pages), pageSize);
    TurnPage();
}

void CESAddUserSubScrDlg::TurnPage() {
    m_monthsToLookBack = -1;
    AskForPage();
}

void CESAddUserSubScrDlg::AskForPage() {
    const Period period = m_period.Read();
    TrRequest request(3005, tr3005::length, m_hWnd);
    request.From(m_user).Text(tr3005::use, m_monthsToLookBack >= 0 ? "1" : "0").Number(tr3005::pageSize, pageSize);
    request.Number(tr3005::page, SliderGetCurrentPage(Control<CGlidebarMng>(Pages)));
    request.Text(tr3005::from, period.from).Text(tr3005::to, period.to).Text(tr3005::phoneKind, "0");
    request.Number(tr3005::direction, ComboGetCurSel(Control<CDropselMng>(Direction)));
    request.Text(tr3005::searchField, "5").Text(tr3005::searchText, m_customerKey);
    request.Text(tr3005::olderRecords, IsThisMonth(period.from) ? "0" : "1");
    m_search.Ask(request);
}

void CESAddUserSubScrDlg::OnCalls(const TrReply& reply) {
    if (!m_search.Accepts(reply)) return;
    const bool isFirst = reply.Text(tr3005::use) == "1";
    const std::vector<TrRow> rows = reply.Rows(tr3005::reply::calls);
    if (isFirst && rows.empty() && LooksFurtherBack()) return;

    KeepDraft();
    m_calls.clear();
    GridworkDeleteAllItem(List());
    std::vector<CString> longMemos;
    for (const TrRow& row : rows) {
        AddCall(row);
        if (!m_calls.back().isWhole) longMemos.push_back(m_calls.back().key);
    }
    Control<CGridworkMng>(Calls).Redraw();
    SliderSetTotalCount(Control<CGlidebarMng>(Pages), reply.Number(tr3005::reply::total));
    m_memos.Fetch(longMemos, m_period.Read().from);
    m_chosen = isFirst && !rows.empty() ? 0 : -1;
    if (Chosen()) GridworkSetBodyFocusRow(List(), m_chosen);
    ShowChosen();
}

// At the beginning of a month the last talk was often in the one before.
bool CESAddUserSubScrDlg::LooksFurtherBack() {
    if (m_monthsToLookBack == 0) {
        m_period.Press(ThisMonth);
        return false;
    }
    --m_monthsToLookBack;
    m_period.Press(MonthBack);
    AskForPage();
    return true;
}

void CESAddUserSubScrDlg::AddCall(const TrRow& row) {
    namespace field = tr3005::call;
    m_calls.push_back({.key = row.Text(field::key),
                       .userKey = row.Text(field::userKey),
                       .number = row.Text(field::number),
                       .begun = row.Text(field::date) + row.Text(field::time),
                       .state = row.Number(field::state),
                       .resultCode = row.Text(field::result),
                       .memo = row.Text(field::memo),
                       .isWhole = row.Text(field::hasMore) != "1"});
    const int added = Control<CGridworkMng>(Calls).AddRow(row);
    ShowResult(added);
    ShowMemoInList(added);
}

void CESAddUserSubScrDlg::OnTypes(const TrReply& reply) {
    if (!m_types.Take(reply)) return;
    for (int row = 0; row < static_cast<int>(m_calls.size()); ++row) ShowResult(row);
    GridworkRedrawItems(List());
}

void CESAddUserSubScrDlg::ShowResult(int row) {
    const CString& code = m_calls[row].resultCode;
    GridworkSetBodyText(List(), row, Result, m_types.Name(code), -1, 0);
    GridworkSetBodyCellToolTip(List(), row, Result, code);
}

void CESAddUserSubScrDlg::ShowMemoInList(int row) {
    CString memo = m_calls[row].memo;
    memo.Replace("\r\n", " ");
    memo.Replace("\n", " ");
    GridworkSetBodyText(List(), row, MemoText, memo, -1, 0);
    GridworkSetBodyCellToolTip(List(), row, MemoText, m_calls[row].memo);
}
