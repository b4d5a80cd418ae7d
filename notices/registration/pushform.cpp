/*
 * Lays out the window for registering notices. The search row with its filters and the list stand
 * above; below them come kind, addressee, title, text and the buttons for one notice. Form()
 * builds the layout on its first call and returns the same object from then on.
 */
#include "notices/registration/pushform.h"

#include "notices/list/noticelist.h"
#include "transactions/notices.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"

using namespace noticepush;

namespace {

// This gives field = 10 + 42 + 3 = 55 and right = 439, so a field over the full width is 384 wide.
constexpr int margin = 10, label = 42, field = margin + label + 3, width = 449, right = width - margin;

// DT_VCENTER only works together with DT_SINGLELINE.
FinishedControl Caption(const char* text) {
    return TextLabel(text).With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
}

// A bordered label and no text field: names come from the search dialogs or a listed notice, so
// they can't be typed out of step with the ids.
FinishedControl Name() {
    return TextLabel().With(LabelSetBorderStyle, 3);
}

// The first entry is selected from the start, because the dialog searches as soon as it opens and
// reads its filter from here.
FinishedControl Kinds() {
    return Combo()
        .With(ComboAddString, "전체", "0", "")
        .With(ComboAddString, "긴급공지", "1", "")
        .With(ComboAddString, "일반공지", "2", "")
        .With(ComboAddString, "재시작", "3", "")
        .With(ComboSetCurSel, 0);
}

// The columns name fields of the 9008 rows, so OnNotices can hand a reply row to the grid as it
// is. The widths add up to 100: 12 + 10 + 8 + 10 + 10 + 50.
GridForm ListForm() {
    namespace notice = tr9008::notice;
    return {.columns = {NoticeDay(12, notice::date), NoticeTime(10, notice::time), KindOfNotice(8, notice::kind),
                        NoticeText("공지회사", 10, notice::companyName), NoticeText("사용자", 10, notice::userName),
                        NoticeText("제목", 50, notice::title)},
            .rows = 6,
            .frame = AllLines,
            .emptyText = "이 날에 등록된 공지가 없습니다."};
}

}  // namespace

const DialogForm& noticepush::Form() {
    static const DialogForm form = [] {
        // The entries are evaluated in order, and those that change row move all after them.
        // Entries with a plain row share the line of the one before. The text is 93 high and the
        // buttons start 98 below its top, which leaves 5 between.
        FormRow row(10, 19);
        std::vector<FormControl> controls{
            {25005, margin, row, label, 15, Caption("공지일자")},
            {Day, field, row, 66, 15, Becomes<CESCalendar>("9999/99/99")},
            {25012, 130, row, label, 15, Caption("공지구분")},
            {KindFilter, 175, row, 66, 15, Kinds()},
            {SearchButton, right - 87, row, 42, 15, BoldButton("조회", true)},
            {NextButton, right - 42, row, 42, 15, BoldButton("다음", false)},
            {Notices, margin, row += 20, right - margin, 98, Becomes<CGridworkMng>(ListForm())},

            {25014, margin, row += 105, label, 15, Caption("공지구분")},
            {Urgent, field, row, 52, 15, Button(RadioButton, "긴급공지")},
            {Normal, field + 55, row, 52, 15, Button(RadioButton, "일반공지").With(ButtonSetCurrentState, 1)},
            {Restart, field + 110, row, 52, 15, Button(RadioButton, "재시작")},
            {25013, margin, ++row, label, 15, Caption("공지범위")},
            {Everyone, field, row, 36, 15, Button(RadioButton, "전체")},
            {OneCompany, field + 40, row, 52, 15, Button(RadioButton, "특정회사")},
            {CompanyName, field + 94, row, 100, 15, Name()},
            {FindCompanyButton, field + 196, row, 15, 15, BoldButton("?", false)},
            {OneUser, field + 219, row, 60, 15, Button(CheckButton, "특정사용자")},
            {UserName, field + 281, row, 84, 15, Name()},
            {FindUserButton, right - 15, row, 15, 15, BoldButton("?", false)},
            {25021, margin, ++row, label, 15, Caption("제    목")},
            {Title, field, row, right - field, 15, TextField().With(EditSetLimitText, tr9010::title.width)},
            {25024, margin, ++row, label, 15, Caption("내    용")},
            {Text, field, row, right - field, 93, LinesField(tr9010::text.width)},
            {DeleteButton, margin, row += 98, 42, 15, Becomes<CESFlatButton>("삭제")},
            {RegisterButton, right - 87, row, 42, 15, Becomes<CESFlatButton>("등록")},
            {ClearButton, right - 42, row, 42, 15, Becomes<CESFlatButton>("취소")},
        };
        // 25 below the top of the last buttons, which are 15 high, leaves a margin of 10.
        return DialogForm("공지사항 등록", width, row + 25, std::move(controls));
    }();
    return form;
}
