#include "commondlg/callbacks/callbacklistform.h"

#include "commondlg/callbacks/callbackstates.h"
#include "commondlg/callbacks/CESCBListDlg.h"
#include "commondlg/lists/searchfields.h"
#include "uibase/dialog/shown.h"

using namespace tr3020;

namespace callbacklist {
namespace {

// 24/01/05 over 09:30:00
std::function<GridValue(const TrRow&)> Moment(Field date, Field time) {
    return [=](const TrRow& row) {
        if (row.Text(date).IsEmpty()) return GridValue();
        return GridValue(FormattedField(row.Text(date), FieldDate).Mid(2) + "\n" + FormattedField(row.Text(time), FieldTime));
    };
}

GridForm ListForm() {
    return {.columns =
                {{.head = "인입시간", .rate = 9, .kind = ColumnKind::Lines, .value = Moment(request::date, request::time)},
                 {.head = "처리시간", .rate = 9, .kind = ColumnKind::Lines, .value = Moment(request::doneDate, request::doneTime)},
                 {.head = "전화번호", .rate = 15, .value = NumberIn(request::number)},
                 {.head = "고객명", .rate = 15, .align = ColumnAlign::Left, .value = NameIn(request::name)},
                 {.head = "회사명", .rate = 18, .align = ColumnAlign::Left, .field = request::company},
                 {.head = "완료구분", .rate = 10, .value = CallbackStateOf},
                 {.head = "콜백회선", .rate = 14, .field = request::line, .type = FieldPhoneNumber},
                 {.head = "처리자", .rate = 10, .field = request::doneBy}},
            .rows = 10,
            .headLines = BetweenColumns,
            .bodyLines = BottomLine,
            .frame = TopLine | BottomLine};
}

FinishedControl States() {
    std::vector<SearchChoice> choices{{"전체", "%"}};
    for (const CallbackState& state : callbackStates) choices.push_back({state.name, state.code});
    return ChoiceField(choices);
}

FinishedControl Detail(const char* name) {
    return TextLabel(name).With(LabelSetAlign, DT_LEFT | DT_VCENTER | DT_SINGLELINE);
}

}  // namespace

const DialogForm& Form() {
    using C = CESCBListDlg;
    static const DialogForm form(
        "콜  백  내  역", 595, 366,
        WithPeriod({
            {4196, 296, 10, 37, 15, "처리구분"},
            {C::State, 335, 10, 60, 15, States()},
            {4051, 402, 10, 37, 15, "콜백회선"},
            {C::Line, 441, 10, 96, 15, ChoiceField({{"전체", "%"}})},
            {4193, 10, 27, 37, 15, "구분"},
            {C::SearchField, 50, 27, 57, 15, ChoiceField({{"전체", ""}, {"고객명", ""}, {"전화번호", ""}, {"처리자", ""}})},
            {C::SearchText, 110, 27, 126, 15, TextField().With(EditSetLimitText, 100)},
            {C::SearchButton, 545, 10, 40, 15, Becomes<CESFlatButton>("검색")},
            {C::Count, 241, 27, 200, 15, TextLabel("0 건").With(LabelSetAlign, DT_LEFT | DT_VCENTER | DT_SINGLELINE)},
            {C::ExportButton, 545, 27, 40, 15, Becomes<CESFlatButton>("엑셀")},
            {C::ListGrid, 10, 46, 575, 252, Becomes<CGridworkMng>(SearchedList(ListForm()))},
            {4157, 10, 302, 230, 54, GroupBox("인입정보")},
            {C::AskedAt, 17, 315, 216, 12, Detail("일시 :")},
            {C::Number, 17, 328, 216, 12, Detail("전화 :")},
            {C::AskedOnLine, 17, 341, 216, 12, Detail("회선 :")},
            {4159, 246, 302, 250, 54, GroupBox("처리정보")},
            {C::DoneAt, 253, 315, 236, 12, Detail("처리일시 :")},
            {C::DoneBy, 253, 328, 236, 12, Detail("처리자명 :")},
            {C::CallButton, 503, 321, 82, 15, Becomes<CESFlatButton>("콜백 전화걸기")},
        }));
    return form;
}

}  // namespace callbacklist
