/*
 * Lays out the window for setting permissions: a list of users on the left and, beside it, two
 * lists with ticks, each with a count line below and arrow buttons between them. The three lists
 * share one recipe for their columns, which differs only in whether there are ticks.
 */
#include "admin/permissions/permissionsform.h"

#include "transactions/lines.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"

namespace permissions {

namespace {

// The rates add up to 100: 5 + 35 + 35 + 25 with ticks and 0 + 37 + 37 + 26 without. The tick
// column stays in the form even at rate 0, so a column has the same number in all three lists, and
// the last one takes whatever the others leave.
GridForm LinesForm(int tickRate, int rows) {
    using namespace tr9004::line;
    constexpr ColumnSort sorted = ColumnSort::Texts;
    const int nameRate = tickRate ? 35 : 37;
    return {.columns = {{.rate = tickRate, .kind = ColumnKind::Check, .ticksAll = true},
                        {.head = "사용자명", .rate = nameRate, .align = ColumnAlign::Left, .field = name, .sort = sorted},
                        {.head = "아이디", .rate = nameRate, .field = userId, .sort = sorted},
                        {.head = "내선번호", .rate = 100 - 2 * nameRate - tickRate, .field = extension}},
            .rows = rows,
            .bodyLines = BottomLine,
            .headBack = RGB(0xE5, 0xF3, 0xF7),
            .firstText = tickRate ? "왼쪽에서 사용자를 선택하세요." : ""};
}

FinishedControl Count(const char* text) {
    constexpr COLORREF blue = RGB(0x0C, 0x13, 0xC5);
    return RightText(text).With(LabelSetLabelTextColor, blue, 0);
}

}  // namespace

// Built on the first call and handed out by reference from then on, so it must hold nothing that
// belongs to a single window.
const DialogForm& Form() {
    static const DialogForm form("통화 / 문자 조회 권한 설정", 730, 460,
                                 {
                                     {Users, 18, 26, 214, 386, Becomes<CGridworkMng>(LinesForm(0, 20))},
                                     {Total, 18, 415, 214, 13, Count("")},
                                     {4193, 10, 10, 230, 423, GroupBox("회선정보")},
                                     {4066, 256, 26, 100, 13, TextLabel("조회불가 리스트")},
                                     {Forbidden, 256, 42, 216, 370, Becomes<CGridworkMng>(LinesForm(5, 18))},
                                     {ForbiddenCount, 256, 415, 216, 13, Count("-/-")},
                                     {PermitButton, 477, 200, 18, 17, IconButton("btn_right", "조회가능 리스트에 추가")},
                                     {ForbidButton, 477, 224, 18, 17, IconButton("btn_left", "조회가능 리스트에서 삭제")},
                                     {4076, 500, 26, 100, 13, TextLabel("조회가능 리스트")},
                                     {Permitted, 500, 42, 212, 370, Becomes<CGridworkMng>(LinesForm(5, 18))},
                                     {PermittedCount, 500, 415, 212, 13, Count("-/-")},
                                     {Settings, 248, 10, 472, 423, GroupBox("설정 회선정보")},
                                     {SaveButton, 635, 438, 41, 15, Becomes<CESFlatButton>("저장")},
                                     {EndButton, 679, 438, 41, 15, Becomes<CESFlatButton>("종료")},
                                 });
    return form;
}

}  // namespace permissions
