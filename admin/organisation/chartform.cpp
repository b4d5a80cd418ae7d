#include "admin/organisation/chartform.h"

#include "transactions/organisation.h"
#include "uibase/dialog/CBranchviewMng.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"

namespace chart {

namespace {

GridForm MembersForm() {
    using namespace tr9104::member;
    return {.columns =
                {{.rate = 5, .kind = ColumnKind::Check, .ticksAll = true},
                 {.head = "이름", .rate = 16, .field = name},
                 {.head = "아이디", .rate = 16, .field = userId},
                 {.head = "직책", .rate = 14, .kind = ColumnKind::Combo},
                 {.head = "휴대폰", .rate = 18, .kind = ColumnKind::Edit, .field = mobile, .type = FieldPhoneNumber, .longest = 20},
                 {.head = "회선번호", .rate = 18, .field = line, .type = FieldPhoneNumber},
                 {.head = "내선", .rate = 13, .field = extension, .type = FieldPhoneNumber},
                 {.field = userKey}},
            .rows = 13,
            .bodyLines = BottomLine,
            .headBack = RGB(0xE5, 0xF3, 0xF7),
            .emptyText = "이 부서에는 사용자가 없습니다."};
}

FinishedControl Heading(const char* text) {
    return TextLabel(text).With(LabelSetControlFont, 12, "");
}

FinishedControl DepartmentTree() {
    return Becomes<CBranchviewMng>()
        .With(TreeSetControlFont, 9, "")
        .With(TreeSetUseDrag, 1, 0)
        .With(TreeSetEditLabel, 1)
        .With(TreeInsertPopupMenu, Rename, "변경", 0)
        .With(TreeInsertPopupMenu, Add, "추가", 1)
        .With(TreeInsertPopupMenu, Delete, "삭제", 0);
}

}  // namespace

const DialogForm& Form() {
    static const DialogForm form("조직도 관리", 624, 319,
                                 {
                                     {4076, 10, 10, 150, 15, Heading("부서")},
                                     {Tree, 10, 28, 150, 262, DepartmentTree()},
                                     {DepartmentName, 168, 10, 300, 15, Heading("")},
                                     {Members, 168, 28, 446, 262, Becomes<CGridworkMng>(MembersForm())},
                                     {DutiesButton, 10, 294, 70, 15, Becomes<CESFlatButton>("직급/직책 관리")},
                                     {DeleteButton, 168, 294, 52, 15, Becomes<CESFlatButton>("선택 삭제")},
                                     {AddButton, 562, 294, 52, 15, Becomes<CESFlatButton>("사용자 추가")},
                                 });
    return form;
}

}  // namespace chart
