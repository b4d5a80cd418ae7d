#include "main/screens/CallbackScreen.h"

#include "common/days.h"
#include "common/RowAt.h"
#include "phonedlg/Callbench.h"
#include "store/users.h"
#include "transactions/callbacks.h"
#include "uibase/dialog/CCaptionkitMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/shown.h"

namespace {

enum Item { SinceLabel = 1001, Since, State, SearchButton, Total, CallButton };
constexpr int shownRows = 12, width = SubScreen::width;
constexpr int stateColumn = 5, daysBack = 7;

GridForm ListForm() {
    return {.columns = {{.head = "요청",
                         .rate = 14,
                         .value =
                             [](const TrRow& row) {
                                 return ShownMoment(row.Text(tr3020::request::date) + row.Text(tr3020::request::time));
                             }},
                        {.head = "고객명", .rate = 16, .align = ColumnAlign::Left, .value = NameIn(tr3020::request::name)},
                        {.head = "회사명", .rate = 20, .align = ColumnAlign::Left, .field = tr3020::request::company},
                        {.head = "전화번호", .rate = 16, .value = NumberIn(tr3020::request::number)},
                        {.head = "콜백회선", .rate = 16, .field = tr3020::request::line, .type = FieldPhoneNumber},
                        {.head = "처리", .rate = 9, .value = [](const TrRow& row) { return CallbackStateOf(row); }},
                        {.head = "처리자", .rate = 9, .field = tr3020::request::doneBy}},
            .rows = shownRows,
            .bodyLines = BottomLine,
            .frame = TopLine | BottomLine,
            .emptyText = "콜백 요청이 없습니다."};
}

const DialogForm& Form() {
    static const DialogForm form = [] {
        FinishedControl stateCombo = Combo().With(ComboAddString, "전체", "%", "");
        for (const CallbackState& state : callbackStates) stateCombo.With(ComboAddString, state.name, state.code, "");
        return DialogForm("", width, SubScreen::height,
                          {
                              {Since, 0, 0, 62, 15, Becomes<CESCalendar>()},
                              {SinceLabel, 65, 0, 18, 15, "부터"},
                              {State, 87, 0, 70, 15, stateCombo.With(ComboSetCurSel, 1)},
                              {SearchButton, 160, 0, 40, 15, Becomes<CESFlatButton>("검색")},
                              {CallButton, 203, 0, 50, 15, Becomes<CESFlatButton>("콜백 걸기")},
                              {Total, 262, 0, 150, 15,
                               Becomes<CCaptionkitMng>()
                                   .With(LabelSetControlFont, 9, "")
                                   .With(LabelSetAlign, DT_RIGHT | DT_VCENTER | DT_SINGLELINE)},
                              {SubScreen::list, 0, 19, width, SubScreen::height - 19, Becomes<CGridworkMng>(ListForm())},
                          },
                          PageStyle);
    }();
    return form;
}

}  // namespace

const MessageTable& CallbackScreen::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_COMBO_SELECT, &CallbackScreen::Search)
                                          .On(WM_BUTTON_CLICK, SearchButton, &CallbackScreen::Search)
                                          .On(WM_BUTTON_CLICK, CallButton, &CallbackScreen::CallChosen)
                                          .On(WM_GRID_SCROLLEND, list, &CallbackScreen::AskForNextPage)
                                          .On(WM_OPEN_FUNCTION, &CallbackScreen::OnHandled);
    return table;
}

CallbackScreen::CallbackScreen(CESMainDlg& main) : SubScreen(Form(), main) {}

BOOL CallbackScreen::OnInitDialog() {
    SubScreen::OnInitDialog();
    ComboSetWindowTextFormal(Control<CESCalendar>(Since), WriteDay(StepDay(GetLocalTime(), -daysBack)));
    return TRUE;
}

Caller CallbackScreen::CallerAt(int row) const {
    const TrRow request = RequestAt(row);
    return {.name = request.Text(tr3020::request::name), .number = request.Text(tr3020::request::number)};
}

void CallbackScreen::Open(int row) {
    ShowCallbackDlg(this, m_requests[row].data());
}

void CallbackScreen::CallChosen() {
    const int row = GridworkGetBodyFocusRow(List());
    if (RowAt(m_requests, row))
        Open(row);
    else
        Tell("콜백할 고객을 목록에서 선택해 주세요.");
}

void CallbackScreen::Search() {
    m_nextPage = 0;
    AskForPage();
}

void CallbackScreen::AskForNextPage() {
    if (m_hasMore && !IsAsking()) AskForPage();
}

void CallbackScreen::AskForPage() {
    const _ESUserInfo user = CurrentUser();
    TrRequest request(3020, tr3020::length, m_hWnd);
    request.From(user).Text(tr3020::from, Control<CESCalendar>(Since).GetDateText());
    request.Text(tr3020::state, Control<CDropselMng>(State).GetCurHideData()).Text(tr3020::line, "%");
    request.Number(tr3020::page, m_nextPage).Number(tr3020::pageSize, CallbackPages::size);
    Ask(request, [this](const TrReply& reply) { OnRequests(reply); });
}

void CallbackScreen::OnRequests(const TrReply& reply) {
    if (m_nextPage++ == 0) {
        m_requests.clear();
        m_pages.Begin();
        GridworkDeleteAllItem(List());
    }
    std::vector<TrRow> rows = reply.Rows(tr3020::reply::requests);
    m_hasMore = m_pages.Take(rows);
    AddRequests(rows, m_requests, List());
    const int count = static_cast<int>(m_requests.size());
    PutText(Total, CString::Formatted(m_hasMore ? "%d건 이상" : "%d건", count));
}

void CallbackScreen::OnHandled(WPARAM what, LPARAM key) {
    if (!TakeCallbackState(m_requests, List(), what, key)) Search();
}
