#include "tests/gallery/ControlsPage.h"

#include "uibase/dialog/CBranchviewMng.h"
#include "uibase/dialog/CCaptionkitMng.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CESGroupMng.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/CMeterbarMng.h"
#include "uibase/dialog/CPagerowMng.h"
#include "uibase/dialog/CTypefieldMng.h"

namespace {

FinishedControl Button(short style, const char* text, short border = NoBorder) {
    return Becomes<CClickpadMng>(static_cast<int>(style))
        .With(ButtonSetBorderStyle, border)
        .With(ButtonSetText, text, 0)
        .With(ButtonSetControlFont, 9, "");
}

FinishedControl Field(int kind, const char* text) {
    return Becomes<CTypefieldMng>(kind).With(EditSetControlFont, 9, "").With(EditSetWindowText, text, 1);
}

FinishedControl Combo(int kind, const char* mask) {
    return Becomes<CDropselMng>(kind, mask).With(ComboSetControlFont, 9, "");
}

FinishedControl Tabs(TabStyle style) {
    return Becomes<CPagerowMng>(static_cast<int>(style))
        .With(TabSetControlFont, 9, "")
        .With(TabInsertNormal, "전체", 0)
        .With(TabInsertNormal, "수신 통화", 0)
        .With(TabInsertNormal, "발신", 0)
        .With(TabSetCurSel, short{1});
}

enum Id {
    Names = 120,
    Days = 121,
    MovingDays = 122,
    DisabledNames = 123,
    Departments = 124,
    FirstDisabled = 140,
    LastDisabled = 149
};

const DialogForm form(
    "컨트롤", 420, 290,
    {
        {100, 10, 10, 60, 14, "일반 입력"},
        {101, 74, 10, 110, 14, Field(FieldPlain, "홍길동 hong")},
        {102, 10, 28, 60, 14, "비밀번호"},
        {103, 74, 28, 110, 14, Field(FieldPassword, "secret").With(EditSetModifyStyle, 0, ES_PASSWORD)},
        {104, 10, 46, 60, 14, "번호 검색"},
        {105, 74, 46, 110, 14, Field(FieldNumberSearch, "01012345678")},
        {106, 10, 64, 60, 14, "금액"},
        {107, 74, 64, 110, 14, Field(FieldSpin, "").With(EditSetNumberUnit, 9, 0).With(EditSetNumber, "1234500")},
        {108, 10, 82, 60, 14, "전화번호"},
        {109, 74, 82, 110, 14, Field(FieldPlain, "").With(EditSetMaskedFormat, "999-9999-9999")},
        {FirstDisabled, 74, 100, 110, 14, Field(FieldPlain, "입력할 수 없음")},

        {110, 200, 10, 60, 14, "목록"},
        {Names, 264, 10, 130, 14, Combo(0, "")},
        {111, 200, 28, 60, 14, "날짜"},
        {Days, 264, 28, 130, 14, Combo(1, "9999/99/99")},
        {112, 200, 46, 60, 14, "하루씩"},
        {MovingDays, 264, 46, 130, 14, Combo(2, "9999/99/99").With(ComboSetMoveMonthText, "20240115")},
        {DisabledNames, 264, 64, 130, 14, Combo(0, "")},

        {130, 264, 82, 60, 14, Button(CheckButton, "부재중 표시")},
        {131, 330, 82, 60, 14, Button(CheckButton, "선택됨").With(ButtonSetCurrentState, 1)},
        {132, 264, 98, 60, 14, Button(RadioButton, "수신")},
        {133, 330, 98, 60, 14, Button(RadioButton, "발신").With(ButtonSetCurrentState, 1)},
        {FirstDisabled + 1, 264, 114, 60, 14, Button(CheckButton, "사용 안 함")},
        {FirstDisabled + 2, 330, 114, 60, 14, Button(RadioButton, "사용 안 함").With(ButtonSetCurrentState, 1)},

        {134, 10, 130, 60, 16, Becomes<CESFlatButton>("저장")},
        {135, 74, 130, 60, 16, Button(PushButton, "확인", LightBorder)},
        {136, 138, 130, 60, 16, Button(PushButton, "취소", RaisedBorder)},
        {FirstDisabled + 3, 202, 130, 60, 16, Button(PushButton, "전송", LightBorder)},
        {CMeterbarMng::itemId, 270, 132, 124, 12,
         Becomes<CMeterbarMng>().With(ProgressSetControlFont, 9, "").With(ProgressSetPos, 40)},

        {150, 10, 152, 384, 48, Becomes<CESGroupMng>().With(GroupSetControlFont, 9, "").With(GroupSetGroupCation, "알림", 0)},
        {151, 18, 166, 360, 12,
         Becomes<CCaptionkitMng>()
             .With(LabelSetControlFont, 9, "")
             .With(LabelSetUseDspFocus, 0)
             .With(LabelSetText, "이름표는 글을 그대로 보여 줍니다.", 0)},
        {152, 18, 182, 360, 12,
         Becomes<CCaptionkitMng>()
             .With(LabelSetControlFont, 10, "")
             .With(LabelSetFontBold, 1)
             .With(LabelSetLabelTextColor, RGB(12, 19, 197), 0)
             .With(LabelSetText, "굵은 파란 글", 0)},

        {160, 10, 208, 190, 15, Tabs(BandTabs)},
        {161, 10, 228, 190, 15, Tabs(FolderTabs)},
        {162, 10, 252, 230, 13, Becomes<CGlidebarMng>().With(SliderSetControlFont, 9, "").With(SliderSetTotalCount, 500)},
        {Departments, 264, 208, 130, 72,
         Becomes<CBranchviewMng>().With(TreeSetControlFont, 9, "").With(TreeSetUseTreeBorder, 1).With(TreeSetUseDrag, 1, 0)},
    });

}  // namespace

ControlsPage::ControlsPage() : CESBaseDlgEx(form) {
    m_title = form.title;
}

BOOL ControlsPage::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    for (const int id : {Names, DisabledNames}) {
        CDropselMng& names = Control<CDropselMng>(id);
        for (const char* name : {"영업부", "총무부", "고객 지원"}) ComboAddString(names, name, name, "");
        ComboSetCurSel(names, 0);
    }
    CBranchviewMng& departments = Control<CBranchviewMng>(Departments);
    const HTREEITEM company = TreeInsertItemB(departments, "펠타", TVI_ROOT, TVI_LAST);
    for (const char* name : {"영업부", "총무부", "고객 지원"}) TreeInsertItemB(departments, name, company, TVI_LAST);
    TreeExpand(departments, company, TVE_EXPAND);
    GetDlgItem(DisabledNames)->EnableWindow(FALSE);
    for (int id = FirstDisabled; id <= LastDisabled; ++id) {
        if (CWnd* control = GetDlgItem(id)) control->EnableWindow(FALSE);
    }
    return TRUE;
}
