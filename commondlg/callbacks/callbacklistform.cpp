#include "commondlg/callbacks/callbacklistform.h"

#include "commondlg/callbacks/callbackstates.h"
#include "commondlg/callbacks/CESCBListDlg.h"
#include "uibase/dialog/shown.h"
#include "uibase/lists/searchfields.h"

using namespace tr3020;

namespace callbacklist {
namespace {

// 24/01/05 over 09:30:00
std::function<GridValue(const TrRow&)> Moment(Field date, Field time) {
    return [=](const TrRow& row) {
        if (row.Moment(date).IsEmpty()) return GridValue();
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
            .rows = 13,
            .headLines = BetweenColumns,
            .bodyLines = BottomLine,
            .frame = TopLine | BottomLine};
}

FinishedControl States() {
    std::vector<CodeName> choices{{"전체", "%"}};
    for (const CallbackState& state : callbackStates) choices.push_back({state.name, state.code});
    return ChoiceOf(choices);
}

FinishedControl Detail(const char* name) {
    return TextLabel(name);
}

}  // namespace

const DialogForm& Form() {
    using C = CESCBListDlg;
    static const DialogForm form(
        "콜  백  내  역", 595, 462,
        WithPeriod(
            {
                {C::Count, 358, 10, 180, 15, TextLabel("0 건")},
                {C::SearchButton, 545, 10, 40, 15, Becomes<CESFlatButton>("검색")},
                {4051, 10, 27, 37, 15, "콜백회선"},
                {C::Line, 49, 27, 66, 15, ChoiceOf({{"전체", "%"}})},
                {4193, 119, 27, 25, 15, "구분"},
                {C::SearchField, 145, 27, 47, 15, ChoiceOf({{"전체", ""}, {"고객명", ""}, {"전화번호", ""}, {"처리자", ""}})},
                {C::SearchText, 193, 27, 78, 15, TextField().With(EditSetLimitText, 100)},
                {4196, 388, 27, 37, 15, "처리구분"},
                {C::State, 426, 27, 55, 15, States()},
                {C::ExportButton, 545, 27, 40, 15, Becomes<CESFlatButton>("엑셀")},
                {C::ListGrid, 10, 46, 575, 333, Becomes<CGridworkMng>(SearchedList(ListForm()))},
                {4157, 20, 389, 364, 53, GroupBox("인입정보")},
                {C::AskedAt, 27, 403, 350, 11, Detail("일시 :")},
                {C::Number, 27, 415, 350, 11, Detail("전화 :")},
                {C::AskedOnLine, 27, 427, 350, 11, Detail("회선 :")},
                {4159, 390, 389, 138, 53, GroupBox("처리정보")},
                {4160, 10, 384, 575, 68, GroupBox("")},  // below the other two
                {C::DoneAt, 397, 403, 125, 11, Detail("처리일시 :")},
                {C::DoneBy, 397, 415, 125, 11, Detail("처리자명 :")},
                {C::CallButton, 536, 409, 42, 15, Becomes<CESFlatButton>("전화걸기")},
            },
            {.dates = 119, .buttons = 247}));
    return form;
}

}  // namespace callbacklist
