/*
 * Describes the page of a customer's calls: search controls and a grid with its pager at the left,
 * the memo of one call at the right. The grid takes its cells from the rows of tr3005 through
 * small functions that turn raw fields into readable text. The page measures 591 by 200, the size
 * of HistoryPlace on the card, so the two sizes must change together.
 */
#include "commondlg/customers/historyform.h"

#include "transactions/calls.h"
#include "transactions/callstates.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/shown.h"

namespace history {
namespace {

CString BegunText(const TrRow& call) {
    // Shortens the year to two digits: a date formatted as 2024/05/17 becomes 24.05.17, followed
    // by the time. Mid(2) relies on a year of four digits in front.
    CString date = FormattedField(call.Text(tr3005::call::date), FieldDate);
    date.Replace("/", ".");
    return date.Mid(2) + " " + FormattedField(call.Text(tr3005::call::time), FieldTime);
}

// The columns must keep the order of history::Column, and their rates add up to 100. The last two,
// Result and MemoText, name neither a field nor a value function, so this table takes nothing from
// the row for them. Form reads this object, so it must not be called while other files still set
// up their globals.
const GridForm calls{
    .columns = {{.head = "구분",
                 .rate = 8,
                 .value = [](const TrRow& call) { return GridValue(FindCallState(call.Number(tr3005::call::state)).kind); }},
                {.head = "일시", .rate = 18, .value = [](const TrRow& call) { return GridValue(BegunText(call)); }},
                {.head = "전화구분",
                 .rate = 12,
                 .value =
                     [](const TrRow& call) {
                         // The kind is judged by the number as received, not by the text that
                         // ShownNumber makes for the next column.
                         return GridValue(IsMobileNumber(call.Text(tr3005::call::number)) ? "핸드폰" : "전화번호");
                     }},
                {.head = "전화번호",
                 .rate = 18,
                 .value = [](const TrRow& call) { return GridValue(ShownNumber(call.Text(tr3005::call::number))); }},
                {.head = "내선번호", .rate = 10, .field = tr3005::call::userExtension},
                {.head = "상담결과", .rate = 10},
                {.head = "통화내역", .rate = 24, .align = ColumnAlign::Left}},
    .rows = visibleCalls,
    .bodyLines = BottomLine,
    .frame = TopLine | BottomLine,
    .emptyText = "이 기간에는 통화가 없습니다."};

}  // namespace

const DialogForm& Form() {
    // Built at the first call and shared by later ones. The right half is framed by MemoFrame,
    // from 409 to 591.
    static const DialogForm form(
        "", 591, 200,
        {
            {SearchLabel, 0, 2, 20, 15, "검색"},
            {Direction, 22, 2, 48, 15, Combo()},
            {From, 74, 2, 57, 15, Becomes<CESCalendar>("9999/99/99")},
            {Dash, 132, 2, 7, 15, "-"},
            {To, 139, 2, 57, 15, Becomes<CESCalendar>("9999/99/99")},
            {DayBack, 200, 2, 13, 15, Becomes<CESFlatButton>("◁")},
            {Today, 214, 2, 26, 15, Becomes<CESFlatButton>("금일")},
            {DayOn, 241, 2, 13, 15, Becomes<CESFlatButton>("▷")},
            {MonthBack, 258, 2, 13, 15, Becomes<CESFlatButton>("◁")},
            {ThisMonth, 272, 2, 26, 15, Becomes<CESFlatButton>("금월")},
            {MonthOn, 299, 2, 13, 15, Becomes<CESFlatButton>("▷")},
            {SearchButton, 363, 2, 40, 15, Becomes<CESFlatButton>("검색"), true},
            {Calls, 0, 21, 403, 160, Becomes<CGridworkMng>(calls)},
            {Pages, 0, 184, 403, 16, Becomes<CGlidebarMng>().With(SliderSetControlFont, 9, "").With(SliderSetPageCount, pageSize)},
            {MemoFrame, 409, 0, 182, 200, GroupBox("전화메모")},
            {4138, 416, 12, 24, 13, "일시 :"},
            {When, 441, 12, 120, 13, TextLabel()},
            {4140, 416, 26, 24, 13, "전화 :"},
            {Number, 441, 26, 120, 13, TextLabel()},
            {4142, 416, 42, 80, 13, TextLabel("통화내용").With(LabelSetFontBold, 1)},
            {ReserveButton, 566, 38, 17, 16, IconButton("btn_reservation", "예약콜 설정")},
            {Memo, 416, 57, 168, 121, LinesField(600).With(EditSetInitailText, "통화내용을 기록")},
            {SaveButton, 497, 181, 42, 15, Becomes<CESFlatButton>("저장")},
            {LeaveButton, 542, 181, 42, 15, Becomes<CESFlatButton>("취소")},
        },
        PageStyle);
    return form;
}

}  // namespace history
