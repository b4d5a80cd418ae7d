#include "phonedlg/blf/lists/dialform.h"

#include "drawing/gdi/Paintkit.h"
#include "platform/paint/CDC.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/OrderedList.h"

using namespace speeddial;

namespace {

constexpr COLORREF headBack = RGB(229, 243, 247), blue = RGB(12, 19, 197);

GridForm CustomersForm() {
    return {.columns = {{.rate = 6, .kind = ColumnKind::Check, .ticksAll = true},
                        {.head = "그룹명", .rate = 25},
                        {.head = "고객명", .rate = 37, .align = ColumnAlign::Left},
                        {.head = "전화번호", .rate = 32}},
            .rows = customersOnPage,
            .frame = AllLines,
            .headBack = ESGDIGetColor(65),
            .firstText = "검색을 누르면 고객이 나타납니다.",
            .emptyText = "해당 고객이 없습니다."};
}

GridForm TypedForm() {
    constexpr auto edit = ColumnKind::Edit;
    return {.columns =
                {{.rate = 6, .kind = ColumnKind::Check, .ticksAll = true},
                 {.head = "고객명", .rate = 58, .align = ColumnAlign::Left, .kind = edit, .sort = ColumnSort::Texts, .longest = 40},
                 {.head = "전화번호", .rate = 36, .kind = edit, .sort = ColumnSort::Texts, .longest = 20}},
            .rows = 5,
            .frame = AllLines,
            .headBack = headBack,
            .firstText = "[+]를 누르면 입력할 줄이 생깁니다."};
}

GridForm KeysForm() {
    return OrderedList::Form(
        {{.head = "고객명", .rate = 29, .align = ColumnAlign::Left, .sort = ColumnSort::Texts}, {.head = "전화번호", .rate = 27}},
        8, 9);
}

}  // namespace

const DialogForm& speeddial::Form() {
    static const DialogForm form(
        "단축다이얼 조회 회선 설정", 560, 386,
        {
            {4073, 6, 4, 252, 250, GroupBox("주소록 고객 등록")},
            {4049, 12, 18, 34, 15, TextLabel("그룹명 :").With(LabelSetAlign, DT_RIGHT | DT_VCENTER | DT_SINGLELINE)},
            {Group, 50, 18, 80, 15, Combo()},
            {Searched, 133, 18, 98, 15, TextField()},
            {SearchButton, 234, 18, 16, 15, IconButton("btn_Search", "검색")},
            {Customers, 12, 37, 240, 194, Becomes<CGridworkMng>(CustomersForm())},
            {Pages, 12, 234, 240, 15, Becomes<CGlidebarMng>().With(SliderSetControlFont, 9, "")},
            {TakeCustomersButton, 264, 120, 18, 17, IconButton("btn_right", "단축다이얼에 추가")},
            {4074, 6, 258, 252, 104, GroupBox("고객 연락처 직접 입력")},
            {NewRows, 12, 271, 26, 15, TextField().With(EditSetNumberUnit, 3, 0).With(EditSetNumber, "1")},
            {4093, 41, 271, 12, 15, TextLabel("줄")},
            {AddRowsButton, 56, 271, 20, 15, Becomes<CESFlatButton>("+")},
            {Typed, 12, 289, 240, 68, Becomes<CGridworkMng>(TypedForm())},
            {TakeTypedButton, 264, 315, 18, 17, IconButton("btn_right", "단축다이얼에 추가")},
            {4030, 264, 144, 18, 17, IconButton("btn_left", "단축다이얼에서 삭제")},
            {4072, 288, 4, 266, 358, GroupBox("단축다이얼 조회 가능 리스트")},
            {4077, 296, 18, 80, 13, TextLabel().With(LabelSetLabelTextColor, blue, 0)},
            {4089, 294, 37, 254, 320, Becomes<CGridworkMng>(KeysForm())},
            {4193, 320, 367, 56, 15, Becomes<CESFlatButton>("빈자리 추가")},
            {4194, 380, 367, 56, 15, Becomes<CESFlatButton>("순번초기화")},
            {4192, 450, 367, 50, 15, Becomes<CESFlatButton>("저장")},
            {4010, 504, 367, 50, 15, Becomes<CESFlatButton>("종료")},
        });
    return form;
}
