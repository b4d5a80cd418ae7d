#include "phonedlg/blf/lists/permitform.h"

#include "platform/paint/CDC.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/OrderedList.h"

namespace {

constexpr COLORREF red = RGB(219, 24, 22), blue = RGB(12, 19, 197);
constexpr UINT right = DT_RIGHT | DT_VCENTER | DT_SINGLELINE;

FinishedControl Coloured(COLORREF colour, UINT align = DT_LEFT | DT_VCENTER | DT_SINGLELINE) {
    return TextLabel().With(LabelSetLabelTextColor, colour, 0).With(LabelSetAlign, align);
}

GridForm BlockedForm() {
    return {.columns = {{.rate = 7, .kind = ColumnKind::Check, .ticksAll = true},
                        Sorted("사용자명", 38),
                        Sorted("아이디", 30),
                        Sorted("내선번호", 25)},
            .rows = 18,
            .frame = AllLines,
            .headBack = RGB(229, 243, 247)};
}

GridForm PermittedForm() {
    return OrderedList::Form({Sorted("사용자명", 22), Sorted("아이디", 21), Sorted("내선번호", 16)}, 8, 8);
}

}  // namespace

const DialogForm& permittedlines::Form() {
    static const DialogForm form("미르담 조회 회선 설정", 540, 344,
                                 {
                                     {4072, 6, 4, 528, 316, GroupBox("설정 회선정보")},
                                     {4066, 14, 18, 66, 13, TextLabel("조회불가 리스트")},
                                     {Ticked, 82, 18, 60, 13, Coloured(red)},
                                     {BlockedCount, 142, 18, 82, 13, Coloured(blue, right)},
                                     {CompanyLabel, 14, 34, 60, 15, TextLabel("공유회사 선택").With(LabelSetAlign, right), true},
                                     {Company, 78, 34, 146, 15, Combo(), true},
                                     {BlockedLines, 14, 52, 210, 262, Becomes<CGridworkMng>(BlockedForm())},
                                     {4064, 231, 150, 18, 17, IconButton("btn_right", "조회가능 리스트에 추가")},
                                     {4030, 231, 174, 18, 17, IconButton("btn_left", "조회가능 리스트에서 삭제")},
                                     {4076, 256, 34, 66, 13, TextLabel("조회가능 리스트")},
                                     {4077, 324, 34, 80, 13, Coloured(blue)},
                                     {4089, 256, 52, 270, 262, Becomes<CGridworkMng>(PermittedForm())},
                                     {4193, 300, 325, 56, 15, Becomes<CESFlatButton>("빈자리 추가")},
                                     {4194, 360, 325, 56, 15, Becomes<CESFlatButton>("순번초기화")},
                                     {4192, 430, 325, 50, 15, Becomes<CESFlatButton>("저장")},
                                     {4010, 484, 325, 50, 15, Becomes<CESFlatButton>("종료")},
                                 });
    return form;
}
