/*
 * Lists single calls of a chosen period page by page and exports them to a sheet. A search checks
 * the period, freezes the fields into a request and asks for a page; turning pages repeats that
 * request with another page number. Replies fill the grid and fix which search an export will
 * repeat. The date buttons and calendars keep the period within its limit before anything is
 * asked.
 */
#include "stats/calls/CESStatsDetailCall.h"

#include "common/days.h"
#include "common/formatting.h"
#include "stats/calls/detailcallform.h"
#include "transactions/statistics.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"

#include <algorithm>

namespace {

constexpr int longestPeriod = 60;
// Both go into the same field of the request: a search sends the first, and Export overwrites it
// with the second in its copy.
constexpr const char *forList = "0", *forFile = "2";

}  // namespace

const MessageTable& CESStatsDetailCall::Messages() const {
    using C = CESStatsDetailCall;
    // Built at first use and then shared by all dialogs of this class, so it may hold nothing that
    // belongs to a single dialog.
    static const MessageTable table = [] {
        MessageTable rows = MessageTable::After(Table())
                                .On(WM_SIZE, &C::OnSize)
                                .On(WM_COMBO_SELECT, &C::OnDatePicked)
                                .On(WM_EDIT_ENTER, SearchText, &C::Search)
                                .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                .On(WM_PAGER_SELECT, Pages, &C::AskForPage)
                                .On(WM_SERVER_REPLY, 6401, &C::OnPage)
                                .On(WM_BUTTON_CLICK, ExportButton, &C::Export)
                                .On(WM_EXPORT_DONE, &C::OnExportDone);
        // These six share one handler, which tells them apart by the id in WPARAM.
        for (const int button : {Today, DayBack, DayOn, ThisMonth, MonthBack, MonthOn})
            rows.On(WM_BUTTON_CLICK, static_cast<WPARAM>(button), &C::OnDateButton);
        return rows;
    }();
    return table;
}

CESStatsDetailCall::CESStatsDetailCall(const CounsellingTypes& types) : CESBaseDlgEx(detailcalls::Form()), m_types(types) {}

BOOL CESStatsDetailCall::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    // The form gives the grid just one placeholder column. The real ones need m_types, so they are
    // set here, once the control exists.
    Control<CGridworkMng>(Grid).Create(Grid, this, detailcalls::List(m_types));
    SliderSetPageCount(Control<CGlidebarMng>(Pages), detailcalls::pageSize);
    const CString yesterday = WriteDay(StepDay(GetLocalTime(), -1));
    ShowPeriod({yesterday, yesterday});
    m_growing.Remember({{1092, 0, 0, 1, 0},
                        {1007, 0, 0, 1, 1},
                        {SearchButton, 1, 0, 1, 0},
                        {ExportButton, 1, 0, 1, 0},
                        {Grid, 0, 0, 1, 1},
                        {Pages, 0.5, 1, 0.5, 1},
                        {4051, 0, 1, 1, 1},
                        {4052, 0, 1, 1, 1},
                        {4053, 0, 1, 1, 1},
                        {4054, 0, 1, 1, 1}});
    return TRUE;
}

void CESStatsDetailCall::OnSize() {
    // The window's own handling of the new size comes first, then the items follow it.
    Default();
    m_growing.Follow();
}

// The period

Period CESStatsDetailCall::ReadPeriod() const {
    return {Control<CESCalendar>(From).GetDateText(), Control<CESCalendar>(To).GetDateText()};
}

void CESStatsDetailCall::ShowPeriod(const Period& period) {
    Control<CESCalendar>(From).SetDateText(period.from);
    Control<CESCalendar>(To).SetDateText(period.to);
}

// The day buttons move the start alone, while the month buttons set both ends and count from the
// start, not from the end. With a start of 15 March 2024, MonthBack shows 1 to 29 February. A date
// that can't be read counts as today.
void CESStatsDetailCall::OnDateButton(WPARAM button, LPARAM) {
    const Period period = ReadPeriod();
    const SYSTEMTIME today = GetLocalTime(), from = ReadDay(period.from).value_or(today), to = ReadDay(period.to).value_or(today);
    const auto showMonth = [this](const SYSTEMTIME& day, int months) {
        ShowPeriod({WriteDay(FirstOfMonth(day, months)), WriteDay(LastOfMonth(day, months))});
    };
    switch (button) {
        case Today: return ShowPeriod({WriteDay(today), WriteDay(today)});
        case ThisMonth: return showMonth(today, 0);
        case MonthBack: return showMonth(from, -1);
        case MonthOn: return showMonth(from, 1);
        case DayBack:
            // One more day back would pass the limit, so at a distance of 60 the start stays where
            // it is.
            if (DaysBetween(from, to) >= longestPeriod) return Tell("최대 조회 기간은 60일 입니다.");
            return ShowPeriod({WriteDay(StepDay(from, -1)), period.to});
        case DayOn:
            // At a distance of 0 both ends are the same day, and a step on would put the start
            // after the end.
            if (DaysBetween(from, to) <= 0) return Tell("조회 시작일자가 종료일자보다 최신일입니다.");
            return ShowPeriod({WriteDay(StepDay(from, 1)), period.to});
    }
}

void CESStatsDetailCall::OnDatePicked(WPARAM date, LPARAM) {
    // Other lists send this message too, hence the test of the id. The result isn't needed: the
    // call is made for its correction and its message.
    if (date == From || date == To) HasValidPeriod(static_cast<int>(date));
}

// Where the period is too long, the date that the user has changed stays and the other one moves.
bool CESStatsDetailCall::HasValidPeriod(int changed) {
    const Period period = ReadPeriod();
    const auto from = ReadDay(period.from), to = ReadDay(period.to);
    if (!from || !to) return Tell("검색일시를 확인해 주세요."), false;
    if (std::abs(DaysBetween(*from, *to)) <= longestPeriod) return true;
    // If the user sets the start to 1 January 2024 and the end is 1 June, the end becomes 1 March,
    // 60 days on. The result is false even though the period now fits, so a search that led here
    // doesn't run until it is started again.
    if (changed == From)
        ShowPeriod({period.from, WriteDay(StepDay(*from, longestPeriod))});
    else
        ShowPeriod({WriteDay(StepDay(*to, -longestPeriod)), period.to});
    Tell("최대 조회 기간은 60일 입니다.");
    return false;
}

// The calls

TrRequest CESStatsDetailCall::SearchRequest() const {
    // The hour lists run from 0 to 24, so the selected position is the hour itself. Position 8
    // gives "08", and 24 is cut to "23".
    constexpr static int lastHour = 23;
    const Period period = ReadPeriod();
    const auto hourOf = [this](int list) {
        return CString::Formatted("%02d", std::min(ComboGetCurSel(Control<CDropselMng>(list)), lastHour));
    };
    TrRequest request(6401, tr6401::length, m_hWnd);
    request.Text(tr6401::use, forList).Text(tr6401::companyId, m_user.companyId.Text());
    request.Number(tr6401::pageSize, detailcalls::pageSize);
    request.Text(tr6401::from, period.from + hourOf(FromHour)).Text(tr6401::to, period.to + hourOf(ToHour));
    request.Text(tr6401::direction, Control<CDropselMng>(Direction).GetCurHideData());
    request.Text(tr6401::state, Control<CDropselMng>(State).GetCurHideData());
    const CString searchBy = Control<CDropselMng>(SearchField).GetCurHideData();
    // These are the codes of the two name fields in the form's list. Names are just trimmed, while
    // other texts go through SearchedText. A change of the codes in the form must be made here as
    // well.
    const bool isName = searchBy == "2" || searchBy == "4";
    request.Text(tr6401::searchField, searchBy);
    request.Text(tr6401::searchText, isName ? TypedText(SearchText).Trim() : SearchedText(TypedText(SearchText)));
    return request;
}

void CESStatsDetailCall::Search() {
    if (!HasValidPeriod(From)) return;
    // The request is kept so that turning pages goes on with the same search even if the user has
    // edited the fields since. The pager is reset before AskForPage, which reads the page number
    // from it.
    m_search = SearchRequest();
    const CGlidebarMng& pages = Control<CGlidebarMng>(Pages);
    SliderInitSlider(pages);
    SliderSetPageCount(pages, detailcalls::pageSize);
    AskForPage();
}

void CESStatsDetailCall::AskForPage() {
    // The pager can be used before there has been a search; then there is nothing to ask. The page
    // number goes into a copy, so m_search stays without one.
    if (!m_search) return;
    TrRequest request = *m_search;
    request.Number(tr6401::page, SliderGetCurrentPage(Control<CGlidebarMng>(Pages)));
    m_question.Ask(request);
}

void CESStatsDetailCall::OnPage(const TrReply& reply) {
    // The list and the export both ask with 6401, so each reply is offered to the export first and
    // then checked against the list's own question.
    m_export.TakePage(reply);
    if (!m_question.Accepts(reply)) return;
    // Set when the reply is accepted and not when the search starts, so an export repeats the
    // search whose calls are on the screen.
    m_listed = m_search;
    const CGridworkMng& list = Control<CGridworkMng>(Grid);
    GridworkDeleteAllItem(list);
    Control<CGridworkMng>(Grid).AddRows(reply.Rows(tr6401::reply::calls));
    const int total = reply.Number(tr6401::reply::total);
    SliderSetTotalCount(Control<CGlidebarMng>(Pages), total);
    PutText(Count, CString::Formatted("총 조회 : %d건", total));
}

// All that the list has pages of.
void CESStatsDetailCall::Export() {
    // This also guards the use of m_listed below: rows get into the grid in OnPage, after m_listed
    // has been set.
    if (GridworkGetRowCount(Control<CGridworkMng>(Grid)) == 0) return Tell("데이터가 없습니다.");
    TrRequest search = *m_listed;
    search.Text(tr6401::use, forFile);
    // The handle is kept in a local variable because the dialog may be gone by the time the
    // message returns. Then no member may be touched, and IsWindow is asked with the copy.
    const HWND window = m_hWnd;
    const CString path = AskSheetPath(*this, "세부내역");
    if (path.IsEmpty()) return;
    Tell("엑셀파일을 저장합니다.");
    if (!IsWindow(window)) return;
    // The columns are built again from the same List as the grid's, so sheet and screen show the
    // same fields. The page size must equal the one in the request.
    m_export.Begin({.page = tr6401::page,
                    .total = tr6401::reply::total,
                    .pageSize = detailcalls::pageSize,
                    .rows = tr6401::reply::calls,
                    .key = tr6401::call::key,
                    .columns = detailcalls::List(m_types).columns,
                    .path = path},
                   search);
}

void CESStatsDetailCall::OnExportDone(WPARAM isWritten, LPARAM) {
    m_sheet.TellOutcome(isWritten);
}
