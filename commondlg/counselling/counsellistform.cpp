#include "commondlg/counselling/counsellistform.h"

#include "commondlg/counselling/CESCounselListDlg.h"
#include "transactions/counselling.h"
#include "uibase/dialog/shown.h"
#include "uibase/lists/searchfields.h"

using namespace tr9306;

namespace counsellist {
namespace {

constexpr const char* anything = "0";

GridValue DirectionOf(const TrRow& row) {
    return row.Text(talk::direction) == "0" ? "IN" : "OUT";
}

GridForm ListForm() {
    return {.columns = {{.head = "상담 일시", .rate = 13, .value = MomentIn(talk::moment)},
                        {.head = "상담구분", .rate = 9, .field = talk::divisionName},
                        {.head = "I/O", .rate = 4, .value = DirectionOf},
                        {.head = "상담유형", .rate = 8, .field = talk::typeName},
                        {.head = "대분류", .rate = 8, .field = talk::levelNames[0]},
                        {.head = "중분류", .rate = 8, .field = talk::levelNames[1]},
                        {.head = "소분류", .rate = 8, .field = talk::levelNames[2]},
                        {.head = "고객명", .rate = 14, .align = ColumnAlign::Left, .value = NameIn(talk::customerName)},
                        {.head = "제목", .rate = 19, .align = ColumnAlign::Left, .field = talk::title},
                        {.head = "상담자", .rate = 9, .field = talk::userKey}},
            .rows = 15,
            .headLines = TopLine | BottomLine | BetweenColumns,
            .bodyLines = BottomLine,
            .frame = BottomLine};
}

FinishedControl Codes() {
    return ChoiceOf({{"전체", anything}});
}

FinishedControl Detail() {
    return TextLabel();
}

}  // namespace

const DialogForm& Form() {
    using List = CESPeriodListDlg;
    static const DialogForm form(
        "상담 내역", 640, 414,
        WithPeriod({
            {4181, 292, 10, 28, 15, "상담원"},
            {User, 322, 10, 62, 15, Codes()},
            {4179, 390, 10, 37, 15, "조회구분"},
            {SearchField, 429, 10, 56, 15, ChoiceOf({{"고객명", "0"}, {"상담제목", "1"}})},
            {SearchText, 488, 10, 96, 15, TextField().With(EditSetLimitText, searchText.width)},
            {List::SearchButton, 587, 10, 43, 15, Becomes<CESFlatButton>("검색")},
            {4174, 10, 27, 37, 15, "상담구분"},
            {Division, 50, 27, 57, 15, Codes()},
            {4177, 112, 27, 30, 15, "I/O구분"},
            {Direction, 145, 27, 40, 15, ChoiceOf({{"IN", "0"}, {"OUT", "1"}})},
            {4167, 190, 27, 37, 15, "상담유형"},
            {Type, 229, 27, 60, 15, Codes()},
            {4171, 295, 27, 52, 15, "상담 대분류"},
            {FirstLevel, 350, 27, 64, 15, Codes()},
            {4176, 418, 27, 10, 15, "중"},
            {FirstLevel + 1, 431, 27, 64, 15, Codes()},
            {4178, 499, 27, 10, 15, "소"},
            {FirstLevel + 2, 512, 27, 64, 15, Codes()},
            {List::ExportButton, 587, 27, 43, 15, Becomes<CESFlatButton>("엑셀")},
            {List::ListGrid, 10, 46, 620, 244, Becomes<CGridworkMng>(SearchedList(ListForm()))},
            {List::Count, 430, 293, 200, 13, TextLabel("0 건").With(LabelSetAlign, DT_RIGHT | DT_VCENTER | DT_SINGLELINE)},
            {4188, 10, 309, 34, 15, "일시 :"},
            {When, 47, 309, 90, 15, Detail()},
            {4190, 10, 326, 34, 15, "고객명 :"},
            {CustomerName, 47, 326, 90, 15, Detail()},
            {4191, 10, 343, 34, 15, "상담원 :"},
            {UserName, 47, 343, 90, 15, Detail()},
            {4049, 142, 309, 22, 15, "제목"},
            {Title, 167, 309, 413, 15, TextField().With(EditSetLimitText, tr9305::title.width)},
            {4172, 142, 326, 22, 15, "내용"},
            {Text, 167, 327, 413, 77, LinesField(tr9305::text.width)},
            {SaveButton, 587, 309, 43, 15, Becomes<CESFlatButton>("저장")},
            {DeleteButton, 587, 326, 43, 15, Becomes<CESFlatButton>("삭제")},
        }));
    return form;
}

}  // namespace counsellist
