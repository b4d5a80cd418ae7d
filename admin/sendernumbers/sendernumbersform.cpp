#include "admin/sendernumbers/sendernumbersform.h"

#include "transactions/sendernumbers.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/MaskedField.h"
#include "uibase/lists/codes.h"

using namespace tr9005;

namespace sendernumbers {

const std::vector<RecordField>& Fields() {
    using enum RecordField::Kind;
    static const std::vector<RecordField> fields{{Number, Text, listed::number, entry::number},
                                                 {Refusals, Text, listed::refusals, entry::refusals},
                                                 {Customer, Text, listed::customer, entry::customer}};
    return fields;
}

namespace {

constexpr CodeName kinds[] = {{"일자", "0"}, {"RID", "3"}, {"RID + 일자", "1"}, {"고객명", "4"}, {"고객명+일자", "2"}};

FinishedControl NumberField(int longest) {
    return TextField().With(EditSetLimitText, longest).With(TakeOnlyDigits);
}

GridForm EntriesForm() {
    constexpr ColumnSort sorted = ColumnSort::Texts;
    return {.columns = {{.head = "RID", .rate = 25, .field = listed::number, .type = FieldPhoneNumber, .sort = sorted},
                        {.head = "수신거부 수신번호", .rate = 25, .field = listed::refusals, .sort = sorted},
                        {.head = "고객명", .rate = 25, .align = ColumnAlign::Left, .field = listed::customer, .sort = sorted},
                        {.head = "등록일", .rate = 25, .field = listed::registered, .type = FieldDateTime, .sort = sorted}},
            .rows = 14,
            .bodyLines = BottomLine,
            .headBack = RGB(0xF7, 0xF6, 0xF6),
            .emptyText = "등록된 발신번호가 없습니다."};
}

}  // namespace

const DialogForm& Form() {
    static const DialogForm form("Pelta 발신번호 사전등록", 460, 330,
                                 {
                                     {4095, 10, 10, 20, 15, RightText("검색")},
                                     {Kind, 33, 10, 75, 15, ChoiceOf(kinds)},
                                     {Searched, 111, 10, 95, 15, TextField().With(EditSetLimitText, 20)},
                                     {4105, 209, 10, 30, 15, RightText("등록일")},
                                     {From, 242, 10, 75, 15, Becomes<CESCalendar>("9999/99/99")},
                                     {4108, 319, 10, 8, 15, "~"},
                                     {To, 329, 10, 75, 15, Becomes<CESCalendar>("9999/99/99")},
                                     {SearchButton, 409, 10, 41, 15, Becomes<CESFlatButton>("검색")},
                                     {Entries, 10, 30, 440, 234, Becomes<CGridworkMng>(EntriesForm())},
                                     {4094, 10, 270, 20, 15, RightText("RID")},
                                     {Number, 33, 270, 120, 15, NumberField(20)},
                                     {4096, 158, 270, 75, 15, RightText("수신거부 수신번호")},
                                     {Refusals, 236, 270, 214, 15, NumberField(14)},
                                     {4099, 3, 287, 27, 15, RightText("고객명")},
                                     {Customer, 33, 287, 120, 15, TextField().With(EditSetLimitText, 14)},
                                     {4101, 158, 287, 75, 15, RightText("등록일")},
                                     {Registered, 236, 287, 214, 15, TextLabel().With(LabelSetBorderStyle, LineLabelBorder)},
                                     {DeleteButton, 10, 307, 41, 15, Becomes<CESFlatButton>("삭제")},
                                     {SaveButton, 365, 307, 41, 15, Becomes<CESFlatButton>("등록")},
                                     {CancelButton, 409, 307, 41, 15, Becomes<CESFlatButton>("취소")},
                                 });
    return form;
}

}  // namespace sendernumbers
