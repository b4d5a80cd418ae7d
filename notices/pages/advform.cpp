/*
 * Lays out the window in which HTML notices are searched by day, listed and edited. The search row
 * and the list stand above, the fields, preview and buttons for one notice below. Form() builds
 * the layout on its first call and hands out the same object from then on.
 */
#include "notices/pages/advform.h"

#include "notices/list/noticelist.h"
#include "transactions/notices.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/CMeterbarMng.h"
#include "uibase/dialog/finished.h"

using namespace noticepages;

namespace {

// This gives field = 10 + 40 + 3 = 53 and right = 438, so a field over the full width is 385 wide.
constexpr int margin = 10, label = 40, field = margin + label + 3, width = 448, right = width - margin;

// The column widths add up to 100: three days of 12 and a title of 64.
GridForm ListForm() {
    using namespace tr9012::notice;
    // Three day columns would look alike under the heading NoticeDay gives them, so each gets its
    // own.
    const auto day = [](const char* head, Field field) {
        GridColumn column = NoticeDay(12, field);
        column.head = head;
        return column;
    };
    return {.columns = {day("등록일자", date), day("시작일자", from), day("종료일자", to), NoticeText("제목", 64, title)},
            .rows = 6,
            .frame = AllLines,
            .emptyText = "이 날에 등록된 공지가 없습니다."};
}

}  // namespace

const DialogForm& noticepages::Form() {
    static const DialogForm form = [] {
        // Entries in braces are evaluated in order, so row += and ++row move down for the entries
        // after them too. Moving an entry that changes the row shifts its neighbours. The list is
        // 98 high and the next line starts 105 below its top, which leaves 7 between.
        FormRow row(10, 19);
        std::vector<FormControl> controls{
            {25005, margin, row, label, 15, RightText("게시일자")},
            {Day, field, row, 66, 15, DateField()},
            {SearchButton, right - 87, row, 42, 15, BoldButton("조회", true)},
            {NextButton, right - 42, row, 42, 15, BoldButton("다음", false)},
            {Notices, margin, row += 20, right - margin, 98, Becomes<CGridworkMng>(ListForm())},
            {3006, margin, row += 105, label, 15, RightText("게시기간")},
            {From, field, row, 66, 15, DateField()},
            {3011, field + 66, row, 12, 15, TextLabel("~").With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE)},
            {To, field + 78, row, 66, 15, DateField()},
            {25021, margin, ++row, label, 15, RightText("제    목")},
            {Title, field, row, right - field, 15, TextField().With(EditSetLimitText, tr9014::title.width)},
            {25022, margin, ++row, label, 15, RightText("클 릭 시")},
            {Link, field, row, right - field, 15,
             TextField().With(EditSetLimitText, tr9014::link.width).With(EditSetInitailText, "http://")},
            {25024, margin, ++row, label, 15, RightText("내    용")},
            {FileButton, margin, row + 19, label, 15, Becomes<CESFlatButton>("화일 열기")},
            {PreviewFrame, field, row, right - field, 110, TextLabel().With(LabelSetBorderStyle, 3)},
            {Progress, field, row += 113, right - field, 9, Becomes<CMeterbarMng>().With(ProgressSetControlFont, 8, "")},
            {DeleteButton, margin, row += 14, 42, 15, Becomes<CESFlatButton>("삭제")},
            {RegisterButton, right - 132, row, 42, 15, Becomes<CESFlatButton>("등록")},
            {ChangeButton, right - 87, row, 42, 15, Becomes<CESFlatButton>("수정")},
            {ClearButton, right - 42, row, 42, 15, Becomes<CESFlatButton>("취소")},
        };
        // The last buttons are 15 high, so 25 below their top leaves 10 at the bottom, as much as
        // the side margin.
        return DialogForm("HTML 공지 사항 등록", width, row + 25, std::move(controls));
    }();
    return form;
}
