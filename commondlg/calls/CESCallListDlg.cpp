#include "commondlg/calls/CESCallListDlg.h"

#include "common/days.h"
#include "common/keys.h"
#include "common/paths.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

namespace {

constexpr const char *forList = "0", *forFile = "2";

}  // namespace

const MessageTable& CESCallListDlg::Table() {
    using C = CESCallListDlg;
    static const MessageTable table = MessageTable::After(CESPeriodListDlg::Table())
                                          .On(WM_PAGER_SELECT, Pages, &C::AskForPage)
                                          .On(WM_SERVER_REPLY, 3005, &C::OnPage)
                                          .On(WM_SERVER_REPLY, 3027, &C::OnPage)
                                          .On(WM_SERVER_REPLY, 3028, &C::OnMemo);
    return table;
}

CESCallListDlg::CESCallListDlg(const DialogForm& form, const CallListKind& kind)
    : CESPeriodListDlg(form), m_kind(kind), m_export(*this, m_sheet, {ExportButton, Count}, [this](const CString& callKey) {
          TrRequest request = WholeMemoRequest(callKey, FirstDay(), m_hWnd);
          return request.Text(tr3028::use, forFile), request;
      }) {}

void CESCallListDlg::Search() {
    const HWND window = m_hWnd;
    m_period.Pick(PeriodControls().from);  // calls of one month are searched, whatever has been typed
    if (!IsWindow(window)) return;
    std::optional<TrRequest> search = SearchRequest();
    if (!search) return;
    m_search = std::move(search);
    m_search->Text(tr3005::use, forList).Number(tr3005::pageSize, m_kind.pageSize);
    SliderSetPageCount(Control<CGlidebarMng>(Pages), m_kind.pageSize);
    AskForPage();
}

void CESCallListDlg::AskForPage() {
    if (!m_search) return;
    TrRequest request = *m_search;
    request.Number(tr3005::page, SliderGetCurrentPage(Control<CGlidebarMng>(Pages)));
    MarkMonth(request);
    m_question.Ask(request);
}

// Done anew for each page, as the month may end while the list is open.
void CESCallListDlg::MarkMonth(TrRequest& request) const {
    request.Text(m_kind.olderRecords, IsThisMonth(FirstDay()) ? "0" : "1");
}

void CESCallListDlg::OnPage(const TrReply& reply) {
    m_export.TakePage(reply);
    if (!m_question.Accepts(reply)) return;
    const std::vector<TrRow> rows = reply.Rows(m_kind.rows);
    std::vector<CString> longMemos;
    OnPageLeft();
    m_calls.clear();
    for (const TrRow& row : rows) {
        const bool isWhole = row.Text(m_kind.hasMore) != "1";
        m_calls.push_back({std::string(row.Bytes({0, m_kind.rows.rowLength})), row.Text(m_kind.memo), isWhole});
        if (!isWhole) longMemos.push_back(row.Text(m_kind.key));
    }
    GridworkDeleteAllItem(List());
    List().AddRows(rows);
    for (int row = 0; row < CallCount(); ++row) ShowMemo(row);

    const int total = reply.Number(tr3005::reply::total);
    SliderSetTotalCount(Control<CGlidebarMng>(Pages), total);
    PutText(Count, CString::Formatted("총 조회 : %d건", total));
    m_memos.Fetch(longMemos, FirstDay());
    OnPageShown();
}

void CESCallListDlg::OnMemo(const TrReply& reply) {
    m_export.TakeRest(reply);
    const auto memo = m_memos.Take(reply);
    const int row = memo ? RowOf(memo->callKey) : -1;
    if (row < 0) return;
    CallAt(row)->memo = memo->text;
    CallAt(row)->isWhole = true;
    ShowMemo(row);
    OnMemoShown(row);
}

void CESCallListDlg::ShowMemo(int row) {
    const CString& memo = CallAt(row)->memo;
    CString inOneLine = memo;
    inOneLine.Replace("\r\n", " ");
    inOneLine.Replace("\n", " ");
    GridworkSetBodyAutoText(List(), row, m_kind.memoColumn, inOneLine, -1, 0);
    GridworkSetBodyCellToolTip(List(), row, m_kind.memoColumn, memo);
}

int CESCallListDlg::RowOf(const CString& callKey) const {
    const auto call =
        std::ranges::find_if(m_calls, HasKey(callKey), [this](const Call& each) { return each.Row().Text(m_kind.key); });
    return call == m_calls.end() ? -1 : static_cast<int>(call - m_calls.begin());
}

void CESCallListDlg::RemoveCall(int row) {
    m_calls.erase(m_calls.begin() + row);
    GridworkDeleteItem(List(), row, 1, 1);
}

void CESCallListDlg::Export() {
    if (m_calls.empty() || m_export.IsBusy()) return;
    ShowMessage(0, "엑셀파일을 저장합니다.", nullptr, "", MB_OK);
    TrRequest search = *m_search;
    search.Text(tr3005::use, forFile);
    m_export.Begin({.page = tr3005::page,
                    .total = tr3005::reply::total,
                    .pageSize = m_kind.pageSize,
                    .rows = m_kind.rows,
                    .key = m_kind.key,
                    .hasMore = m_kind.hasMore,
                    .columns = SheetColumns(),
                    .wholeText = tr3028::reply::memo,
                    .path = DownloadPath(m_kind.fileName + GetTodayText()),
                    .prepare = [this](TrRequest& request) { MarkMonth(request); }},
                   search);
}
