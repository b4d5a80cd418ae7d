#include "commondlg/callbacks/CESCBListDlg.h"

#include "common/formatting.h"
#include "common/paths.h"
#include "common/RowAt.h"
#include "commondlg/callbacks/callbacklistform.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/mainwindow.h"

using namespace callbacklist;

const MessageTable& CESCBListDlg::Messages() const {
    using C = CESCBListDlg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_EDIT_ENTER, SearchText, &C::Search)
                                          .On(WM_SERVER_REPLY, 3013, &C::OnLines)
                                          .On(WM_SERVER_REPLY, 3020, &C::OnRequests)
                                          .On(WM_GRID_CELLCLICK, ListGrid, &C::OnRowClicked)
                                          .On(WM_GRID_FOCUSROW, ListGrid, &C::OnRowClicked)
                                          .On(WM_GRID_DBLCLK, ListGrid, &C::OnRowOpened)
                                          .On(WM_BUTTON_CLICK, CallButton, &C::CallBack)
                                          .On(WM_OPEN_FUNCTION, &C::OnHandled);
    return table;
}

CESCBListDlg::CESCBListDlg() : CESPeriodListDlg(Form()) {}

BOOL CESCBListDlg::OnInitDialog() {
    CESPeriodListDlg::OnInitDialog();
    SetWindowText("콜백 내역");  // the caption has more room
    GridworkSetSelChangeEvent(List(), 1);
    TrRequest request(3013, tr3013::length, m_hWnd);
    request.Text(tr3013::companyId, m_user.companyId.Text()).Text(tr3013::userId, m_user.userId.Text()).Text(tr3013::mode, "0");
    m_lines.Ask(request);
    return TRUE;
}

void CESCBListDlg::OnLines(const TrReply& reply) {
    if (!m_lines.Accepts(reply)) return;
    if (reply.Text(tr3013::reply::mode) == "0") {
        for (const TrRow& line : reply.Rows(tr3013::reply::lines)) {
            const CString number = line.Text(tr3013::line::number);
            ComboAddString(Control<CDropselMng>(Line), FormattedField(number, FieldPhoneNumber), number, "");
        }
    }
    if (reply.HasMore(tr3013::next)) m_lines.AskForMore(tr3013::next, reply);
}

// The server knows only the first day, the state and the line; the rest is sorted out here.
void CESCBListDlg::Search() {
    m_searched = m_period.Read();
    m_searchBy = static_cast<SearchBy>(std::max(0, ComboGetCurSel(Control<CDropselMng>(SearchField))));
    const bool isName = m_searchBy == CustomerName || m_searchBy == User;
    m_searchText = isName ? TypedText(SearchText).Trim() : SearchedText(TypedText(SearchText));
    m_search.emplace(3020, tr3020::length, m_hWnd);
    m_search->From(m_user).Text(tr3020::from, m_searched.from).Number(tr3020::pageSize, CallbackPages::size);
    m_search->Text(tr3020::state, Control<CDropselMng>(State).GetCurHideData());
    m_search->Text(tr3020::line, Control<CDropselMng>(Line).GetCurHideData());
    m_requests.clear();
    m_pages.Begin();
    m_nextPage = 0;
    m_isComplete = m_exports = false;
    GridworkDeleteAllItem(List());
    ShowFound();
    AskForPage();
}

void CESCBListDlg::AskForPage() {
    m_search->Number(tr3020::page, m_nextPage++);
    m_question.Ask(*m_search);
}

bool CESCBListDlg::IsSearched(const TrRow& request) const {
    if (m_searched.to < request.Text(tr3020::request::date)) return false;
    const auto has = [&](Field field) { return request.Text(field).Find(m_searchText) >= 0; };
    switch (m_searchBy) {
        case CustomerName: return has(tr3020::request::name);
        case PhoneNumber: return has(tr3020::request::number);
        case User: return has(tr3020::request::doneBy);
        case Everything: break;
    }
    return has(tr3020::request::name) || has(tr3020::request::number) || has(tr3020::request::doneBy);
}

void CESCBListDlg::OnRequests(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    std::vector<TrRow> rows = reply.Rows(tr3020::reply::requests);
    const bool hasMore = m_pages.Take(rows);
    std::erase_if(rows, [this](const TrRow& row) { return !IsSearched(row); });
    AddRequests(rows, m_requests, List());
    ShowFound();
    if (hasMore) return AskForPage();
    m_isComplete = true;
    if (m_exports) Export();
}

void CESCBListDlg::ShowFound() {
    PutText(Count, CString::Formatted("총 조회 %d 건", static_cast<int>(m_requests.size())));
    if (m_requests.empty()) ShowDetails(-1);
}

void CESCBListDlg::OnRowClicked(GridCell cell) {
    ShowDetails(cell.row);
}

void CESCBListDlg::ShowDetails(int row) {
    const auto show = [&](Item label, const char* name, int column) {
        CString text = row < 0 ? CString() : List().GetItemData(row, column, true);
        text.Replace("\n", " ");
        PutText(label, CString(name) + " " + text);
    };
    show(AskedAt, "일시 :", callbacklist::AskedAt);
    show(Number, "전화 :", callbacklist::Number);
    show(AskedOnLine, "회선 :", callbacklist::Line);
    show(DoneAt, "처리일시 :", callbacklist::DoneAt);
    show(DoneBy, "처리자명 :", callbacklist::DoneBy);
}

void CESCBListDlg::OnRowOpened(GridCell) {
    CallBack();
}

void CESCBListDlg::CallBack() {
    const auto* chosen = RowAt(m_requests, GridworkGetBodyFocusRow(List()));
    if (!chosen) return Mention("전화를 걸 콜백 요청을 선택해 주세요.");
    const CallbackRequest request{m_hWnd, chosen->c_str()};
    AskMainWindow(MainFunction::CallBack, &request);
}

void CESCBListDlg::OnHandled(WPARAM what, LPARAM key) {
    if (!TakeCallbackState(m_requests, List(), what, key)) Search();
}

void CESCBListDlg::Export() {
    if (!m_isComplete && !m_question.IsWaiting()) Search();  // an error has cut the list short
    m_exports = !m_isComplete;
    if (m_isComplete) m_sheet.Write(SheetOf(List()), DownloadPath("콜백내역_" + GetTodayText()));
}
