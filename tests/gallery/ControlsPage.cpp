/*
 * Lays out a dialog with many kinds of control, filled and in different states, to be looked at.
 * The form holds what can be set when a control is made; OnInitDialog then adds the entries of
 * lists, tabs and trees and disables the controls meant to be shown that way. After that the
 * page's own handler reacts to one thing, a click on Incoming or Outgoing.
 */
#include "tests/gallery/ControlsPage.h"

#include "uibase/dialog/CBranchviewMng.h"
#include "uibase/dialog/CCaptionkitMng.h"
#include "uibase/dialog/CESGroupMng.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/CMeterbarMng.h"
#include "uibase/dialog/CPagerowMng.h"
#include "uibase/dialog/finished.h"

namespace {

using enum ControlsPage::Id;

// Each entry has an id, left, top, width, height and either a label's text or a control with its
// first settings. Ids must differ, also from the labels' bare numbers. An id from FirstDisabled to
// LastDisabled is enough to have a control disabled by OnInitDialog; the first two of that range
// are named in the header, so the numbered ones here start at + 2. Of the radio buttons that can
// be clicked, Outgoing starts chosen. The meter bar uses the id that its own class gives.
const DialogForm form(
    "컨트롤", 420, 334,
    {
        {100, 10, 10, 50, 15, "일반 입력"},
        {PlainField, 63, 10, 137, 15, TextField().With(EditSetWindowText, "홍길동 hong", 1)},
        {102, 10, 27, 50, 15, "안내 글"},
        {HintField, 63, 27, 137, 15, TextField().With(EditSetInitailText, "이름을 입력하세요")},
        {104, 10, 44, 50, 15, "비밀번호"},
        {PasswordField, 63, 44, 137, 15,
         TextField(FieldPassword).With(EditSetModifyStyle, 0, ES_PASSWORD).With(EditSetWindowText, "secret", 1)},
        {106, 10, 61, 50, 15, "번호 검색"},
        {SearchField, 63, 61, 137, 15, TextField(FieldNumberSearch).With(EditSetWindowText, "01012345678", 1)},
        {108, 10, 78, 50, 15, "금액"},
        {AmountField, 63, 78, 137, 15, TextField(FieldSpin).With(EditSetNumberUnit, 9, 0).With(EditSetNumber, "1234500")},
        {110, 10, 95, 50, 15, "전화번호"},
        {PhoneField, 63, 95, 137, 15, TextField().With(EditSetMaskedFormat, "999-9999-9999")},
        {112, 10, 112, 50, 15, "읽기 전용"},
        {113, 63, 112, 137, 15, TextField().With(EditSetWindowText, "고칠 수 없음", 1).With(EditSetReadOnly, 1)},
        {114, 10, 129, 50, 15, "사용 안 함"},
        {FirstDisabled + 2, 63, 129, 137, 15, TextField().With(EditSetWindowText, "입력할 수 없음", 1).With(EditSetEnableEdit, 0)},
        {115, 10, 146, 50, 15, "메모"},
        {MemoField, 63, 146, 137, 32,
         TextField(FieldPlain, ES_MULTILINE | ES_WANTRETURN).With(EditSetWindowText, "첫째 줄\r\n둘째 줄", 1)},

        {140, 220, 10, 50, 15, "목록"},
        {Department, 273, 10, 137, 15, Combo()},
        {141, 220, 27, 50, 15, "날짜"},
        {Day, 273, 27, 137, 15, Combo(ComboDate, "9999/99/99").With(ComboSetWindowTextFormal, "20240115")},
        {142, 220, 44, 50, 15, "하루씩"},
        {MovingDay, 273, 44, 137, 15, Combo(ComboDayStep, "9999/99/99").With(ComboSetMoveMonthText, "20240115")},
        {143, 220, 61, 50, 15, "사용 안 함"},
        {DisabledDepartment, 273, 61, 137, 15, Combo()},
        {144, 220, 78, 50, 15, "확인란"},
        {Absent, 273, 78, 67, 15, Button(CheckButton, "부재중 표시")},
        {Chosen, 343, 78, 67, 15, Button(CheckButton, "선택됨").With(ButtonSetCurrentState, 1)},
        {FirstDisabled + 3, 273, 95, 67, 15, Button(CheckButton, "사용 안 함")},
        {FirstDisabled + 4, 343, 95, 67, 15, Button(CheckButton, "사용 안 함").With(ButtonSetCurrentState, 1)},
        {145, 220, 112, 50, 15, "선택 단추"},
        {Incoming, 273, 112, 67, 15, Button(RadioButton, "수신")},
        {Outgoing, 343, 112, 67, 15, Button(RadioButton, "발신").With(ButtonSetCurrentState, 1)},
        {FirstDisabled + 5, 273, 129, 67, 15, Button(RadioButton, "사용 안 함")},
        {FirstDisabled + 6, 343, 129, 67, 15, Button(RadioButton, "사용 안 함").With(ButtonSetCurrentState, 1)},
        {146, 220, 146, 50, 15, "진행"},
        {CMeterbarMng::itemId, 273, 146, 137, 15,
         Becomes<CMeterbarMng>().With(ProgressSetControlFont, 9, "").With(ProgressSetPos, 40)},

        {SaveButton, 10, 188, 62, 15, Becomes<CESFlatButton>("저장").With(ButtonSetToolTipMsg, "바뀐 내용을 저장합니다.")},
        {OkButton, 75, 188, 62, 15, Button(PushButton, "확인", LightBorder)},
        {CancelButton, 140, 188, 62, 15, Button(PushButton, "취소", RaisedBorder)},
        {Fixed, 205, 188, 62, 15, Button(CheckButton, "고정", BoxBorder).With(ButtonSetCurrentState, 1)},
        {FirstDisabled + 7, 270, 188, 62, 15, Becomes<CESFlatButton>("사용 안 함")},
        {FirstDisabled + 8, 335, 188, 62, 15, Button(PushButton, "사용 안 함", LightBorder)},

        {Bands, 10, 211, 190, 15, Becomes<CPagerowMng>(BandTabs).With(TabSetControlFont, 9, "")},
        {Folders, 220, 211, 190, 15, Becomes<CPagerowMng>(FolderTabs).With(TabSetControlFont, 9, "")},
        {Branches, 10, 232, 93, 70, Becomes<CBranchviewMng>().With(TreeSetControlFont, 9, "").With(TreeSetUseTreeBorder, 1)},
        {DisabledBranches, 107, 232, 93, 70,
         Becomes<CBranchviewMng>().With(TreeSetControlFont, 9, "").With(TreeSetUseTreeBorder, 1)},
        {150, 220, 230, 190, 72, Becomes<CESGroupMng>().With(GroupSetControlFont, 9, "").With(GroupSetGroupCation, "알림", 0)},
        {151, 230, 244, 170, 12,
         Becomes<CCaptionkitMng>()
             .With(LabelSetControlFont, 9, "")
             .With(LabelSetUseDspFocus, 0)
             .With(LabelSetText, "이름표는 글을 그대로 보여 줍니다.", 0)},
        {152, 230, 260, 170, 12,
         Becomes<CCaptionkitMng>()
             .With(LabelSetControlFont, 10, "")
             .With(LabelSetFontBold, 1)
             .With(LabelSetLabelTextColor, RGB(12, 19, 197), 0)
             .With(LabelSetText, "굵은 파란 글", 0)},
        {Pages, 10, 309, 400, 15,
         Becomes<CGlidebarMng>().With(SliderSetControlFont, 9, "").With(SliderSetPageCount, 15).With(SliderSetTotalCount, 250)},
    });

// The entries must be there before the first can be chosen.
void Fill(CDropselMng& names) {
    for (const char* name : {"영업부", "총무부", "고객 지원"}) ComboAddString(names, name, name, "");
    ComboSetCurSel(names, 0);
}

// Both rows of tabs get the same captions, so just their style differs.
void Fill(CPagerowMng& tabs) {
    for (const char* caption : {"통화", "문자", "메모"}) TabInsertNormal(tabs, caption, 0);
    TabSetCurSel(tabs, 0);
}

// Builds the tree from the top, since each item needs its parent's handle: 본사 holds 영업부 and 총무부,
// and 영업부 holds two teams.
void Fill(CBranchviewMng& tree) {
    HTREEITEM company = TreeInsertItemB(tree, "본사", TVI_ROOT, TVI_LAST);
    HTREEITEM sales = TreeInsertItemB(tree, "영업부", company, TVI_LAST);
    for (const char* team : {"국내 영업팀", "해외 영업팀"}) TreeInsertItemB(tree, team, sales, TVI_LAST);
    TreeInsertItemB(tree, "총무부", company, TVI_LAST);
    // A tree item can be expanded once it has children, so this comes after the insertions. 영업부
    // itself isn't expanded here.
    TreeExpand(tree, company, TVE_EXPAND);
    TreeSelectItem(tree, sales);
}

}  // namespace

const MessageTable& ControlsPage::Table() {
    // Built on the first call and then shared. The disabled radio buttons have no entry.
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_BUTTON_CLICK, Incoming, &ControlsPage::ChooseDirection)
                                          .On(WM_BUTTON_CLICK, Outgoing, &ControlsPage::ChooseDirection);
    return table;
}

ControlsPage::ControlsPage() : CESBaseDlgEx(form) {}

BOOL ControlsPage::OnInitDialog() {
    // The base goes first: the lines below need the controls to exist.
    CESBaseDlgEx::OnInitDialog();
    // The type given to Control picks the Fill that runs, so it has to match what the form makes
    // for that id. The disabled ones are filled too and so have content to show.
    for (const int id : {Department, DisabledDepartment}) Fill(Control<CDropselMng>(id));
    for (const int id : {Bands, Folders}) Fill(Control<CPagerowMng>(id));
    for (const int id : {Branches, DisabledBranches}) Fill(Control<CBranchviewMng>(id));
    // The loop below reaches this box as well, as its id is FirstDisabled.
    ComboEnableWindow(Control<CDropselMng>(DisabledDepartment), 0);
    // Ids 200 to 219 are tried, but the form uses 200 to 208, so GetDlgItem gives null for the
    // others.
    for (int id = FirstDisabled; id <= LastDisabled; ++id) {
        if (CWnd* control = GetDlgItem(id)) control->EnableWindow(FALSE);
    }
    return TRUE;
}

void ControlsPage::ChooseDirection(WPARAM id, LPARAM) {
    // The list must name the whole group, as the choice is made among the buttons in it.
    ChooseRadioButton(*this, {Incoming, Outgoing}, static_cast<int>(id));
}
