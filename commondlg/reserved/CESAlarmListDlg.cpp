#include "commondlg/reserved/CESAlarmListDlg.h"

#include "common/days.h"
#include "common/keys.h"
#include "commondlg/lists/caption.h"
#include "transactions/reservedcalls.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/shown.h"
#include "uibase/lists/searchfields.h"

#include <algorithm>

using namespace tr3008;

namespace {

enum Column { StateColumn = 7, ChoiceColumn };
constexpr int rowsOnPage = 20;
constexpr const char* const outcomes[] = {"미처리", "통화성공", "재예약", "취소"};

bool CanBeCancelled(const TrRow& row) {
    const CallOutcome outcome = row.Meaning(call::outcome);
    return outcome == CallOutcome::Open || outcome == CallOutcome::PutOff;
}

GridValue OutcomeOf(const TrRow& row) {
    const auto outcome = static_cast<std::size_t>(row.Number(call::outcome));
    GridValue value(outcome < std::size(outcomes) ? outcomes[outcome] : "");
    value.tip = row.Text(call::reason);
    return value;
}

// 2024/01/05 09:30
GridValue MomentOf(const TrRow& row) {
    const CString moment = row.Text(call::moment);
    return FormattedField(moment.Left(8), FieldDate) + " " + FormattedField(moment.Mid(8) + "00", FieldTime).Left(5);
}

GridForm ListForm() {
    return {.columns = {{.head = "고객명", .rate = 12, .align = ColumnAlign::Left, .value = NameIn(call::customerName)},
                        {.head = "수신번호", .rate = 13, .align = ColumnAlign::Left, .value = NumberIn(call::customerNumber)},
                        {.head = "예약일시", .rate = 14, .align = ColumnAlign::Left, .value = MomentOf},
                        {.head = "등록내용", .rate = 24, .align = ColumnAlign::Left, .field = call::memo},
                        {.head = "등록자", .rate = 8, .field = call::reservedBy},
                        {.head = "내선번호", .rate = 7, .field = call::extension},
                        {.head = "미처리", .rate = 6, .field = call::missed},
                        {.head = "통화여부", .rate = 8, .value = OutcomeOf},
                        {.head = "취소여부", .rate = 8, .kind = ColumnKind::Check}},
            .rows = 12,
            .headLines = TopLine | BottomLine | BetweenColumns,
            .bodyLines = BottomLine,
            .frame = BottomLine};
}

const DialogForm& Form() {
    using C = CESAlarmListDlg;
    static const DialogForm form(
        "예약콜 내역", 582, 262,
        {
            {4060, 10, 10, 37, 15, "검색기간"},
            {C::From, 50, 10, 57, 15, Becomes<CESCalendar>("9999/99/99")},
            {4062, 108, 10, 8, 15, "-"},
            {C::To, 116, 10, 57, 15, Becomes<CESCalendar>("9999/99/99")},
            {C::ThreeMonths, 180, 10, 34, 15, Becomes<CESFlatButton>("3개월")},
            {C::SixMonths, 217, 10, 34, 15, Becomes<CESFlatButton>("6개월")},
            {C::OneYear, 254, 10, 34, 15, Becomes<CESFlatButton>("1 년")},
            {C::SearchButton, 291, 10, 40, 15, Becomes<CESFlatButton>("검색")},
            {C::Counts, 336, 10, 236, 15,
             TextLabel("총:0건 미처리:0건 취소:0건 성공:0건").With(LabelSetAlign, DT_RIGHT | DT_VCENTER | DT_SINGLELINE)},
            {C::Calls, 10, 29, 562, 186, Becomes<CGridworkMng>(SearchedList(ListForm()))},
            {C::Pages, 10, 218, 562, 15,
             Becomes<CGlidebarMng>().With(SliderSetControlFont, 9, "").With(SliderSetPageCount, rowsOnPage)},
            {4069, 10, 237, 37, 15, "취소사유"},
            {C::Reason, 50, 237, 390, 15, TextField().With(EditSetLimitText, tr3007::reason.width)},
            {C::CancelButton, 476, 237, 50, 15, Becomes<CESFlatButton>("예약취소")},
            {C::CloseButton, 529, 237, 43, 15, Becomes<CESFlatButton>("닫기")},
        });
    return form;
}

}  // namespace

const MessageTable& CESAlarmListDlg::Messages() const {
    using C = CESAlarmListDlg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, ThreeMonths, &C::OnMonths)
                                          .On(WM_BUTTON_CLICK, SixMonths, &C::OnMonths)
                                          .On(WM_BUTTON_CLICK, OneYear, &C::OnMonths)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_PAGER_SELECT, Pages, &C::TurnPage)
                                          .On(WM_SERVER_REPLY, 3008, &C::OnCalls)
                                          .On(WM_BUTTON_CLICK, CancelButton, &C::CancelTicked)
                                          .On(WM_BUTTON_CLICK, CloseButton, &C::CloseDialog);
    return table;
}

CESAlarmListDlg::CESAlarmListDlg() : CESBaseDlgEx(Form()) {
    m_caption = listCaption;
}

BOOL CESAlarmListDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    LookBack(3);
    return TRUE;
}

void CESAlarmListDlg::OnMonths(WPARAM button, LPARAM) {
    LookBack(button == ThreeMonths ? 3 : button == SixMonths ? 6 : 12);
}

void CESAlarmListDlg::LookBack(int months) {
    const SYSTEMTIME to = ReadDay(Control<CESCalendar>(To).GetDateText()).value_or(GetLocalTime());
    Control<CESCalendar>(From).SetDateText(WriteDay(StepMonth(to, -months)));
}

void CESAlarmListDlg::Search() {
    m_search.emplace(3008, length, m_hWnd);
    m_search->From(m_user).Text(from, Control<CESCalendar>(From).GetDateText());
    m_search->Text(to, Control<CESCalendar>(To).GetDateText()).Number(pageSize, rowsOnPage);
    SliderSetPageCount(Control<CGlidebarMng>(Pages), rowsOnPage);
    AskForPage(true);
}

void CESAlarmListDlg::TurnPage() {
    if (m_search) AskForPage(false);
}

void CESAlarmListDlg::AskForPage(bool isNewSearch) {
    m_search->Text(trheader::followUp, isNewSearch ? "0" : "1").Number(received, 0);
    m_search->Number(page, SliderGetCurrentPage(Control<CGlidebarMng>(Pages)) + 1);
    m_question.Ask(*m_search);
}

void CESAlarmListDlg::OnCalls(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    if (m_search->Row().Number(received) == 0) {
        m_calls.clear();
        GridworkDeleteAllItem(List());
    }
    const std::vector<TrRow> rows = reply.Rows(reply::calls);
    for (const TrRow& row : rows) AddCall(row);
    List().Redraw();
    m_numbers = {reply.Number(reply::all), reply.Number(reply::open), reply.Number(reply::called), reply.Number(reply::cancelled)};
    ShowCounts();
    const bool isNewSearch = m_search->Row().Text(trheader::followUp) == "0";
    if (isNewSearch) SliderSetTotalCount(Control<CGlidebarMng>(Pages), m_numbers.all);
    if (rows.empty() || reply.Text(trheader::more) != "1" || std::ssize(m_calls) >= longestPage) return;
    m_search->Number(received, static_cast<double>(m_calls.size()));
    m_question.Ask(*m_search);
}

void CESAlarmListDlg::AddCall(const TrRow& row) {
    m_calls.emplace_back(row.Bytes({0, reply::calls.rowLength}));
    GridworkSetBodyCellEnable(List(), List().AddRow(row), ChoiceColumn, CanBeCancelled(row));
}

void CESAlarmListDlg::ShowCounts() {
    PutText(Counts, CString::Formatted("총: %d건 미처리: %d건 취소: %d건 성공: %d건", m_numbers.all, m_numbers.open,
                                       m_numbers.cancelled, m_numbers.called));
}

void CESAlarmListDlg::CancelTicked() {
    std::vector<CString> ticked;
    for (std::size_t row = 0; row < m_calls.size(); ++row)
        if (GridworkGetBodyIsChecked(List(), static_cast<int>(row), ChoiceColumn))
            ticked.push_back(TrRow(m_calls[row]).Text(call::key));
    m_isOutdated = false;
    if (!ticked.empty()) Check(std::move(ticked), 0);
}

// Reads the shown page again, block by block: colleagues may have made some of the ticked calls meanwhile.
void CESAlarmListDlg::Check(const std::vector<CString>& ticked, int rowsBefore) {
    TrRequest request = *m_search;
    request.Text(trheader::followUp, "1").Number(received, rowsBefore);
    m_saving.Look(request, [this, ticked, rowsBefore](const TrReply& reply) {
        const std::vector<TrRow> calls = reply.Rows(reply::calls);
        std::vector<CString> open = ticked;
        m_isOutdated |= 0 < std::erase_if(open, [&](const CString& key) {
                            const auto now =
                                std::ranges::find_if(calls, HasKey(key), [](const TrRow& row) { return row.Text(call::key); });
                            return now != calls.end() && !CanBeCancelled(*now);
                        });
        const int rowsNow = rowsBefore + static_cast<int>(calls.size());
        if (rowsNow > rowsBefore && rowsNow < longestPage && reply.Text(trheader::more) == "1") return Check(open, rowsNow);
        open.empty() ? AskForPage(false) : Cancel(open);
        if (m_isOutdated) Mention("이미 통화했거나 취소된 예약콜은 제외되었습니다.");
    });
}

void CESAlarmListDlg::Cancel(const std::vector<CString>& calls) {
    std::deque<TrRequest> requests;
    for (const CString& key : calls) {
        TrRequest& request = requests.emplace_back(3007, tr3007::length, m_hWnd);
        request.Text(tr3007::key, CString(key).TrimLeft('0')).Text(tr3007::outcome, CallOutcome::Cancelled);
        request.Text(tr3007::reason, TypedText(Reason));
    }
    m_saving.Send(std::move(requests), [this](SaveEnd end, const SavedRequests& saved) {
        if (end == SaveEnd::Late) return;
        for (const SavedRequest& each : saved) OnCancelled(each.request.Row().Text(tr3007::key));
        if (m_isOutdated || end != SaveEnd::Done) AskForPage(false);
    });
}

void CESAlarmListDlg::OnCancelled(const CString& key) {
    const auto found =
        std::ranges::find_if(m_calls, HasKey(key), [](const std::string& row) { return TrRow(row).Text(call::key); });
    if (found != m_calls.end()) {
        TrWriter(found->data(), static_cast<int>(found->size())).Text(call::outcome, CallOutcome::Cancelled);
        const int row = static_cast<int>(found - m_calls.begin());
        List().SetRow(row, TrRow(*found));
        GridworkSetBodyCheckBox(List(), row, ChoiceColumn, 0, 0);
        GridworkSetBodyCellEnable(List(), row, ChoiceColumn, 0);
        GridworkRedrawItems(List());
    }
    --m_numbers.open;
    ++m_numbers.cancelled;
    ShowCounts();
}
