/*
 * Asks for one name in a small modal dialog. Enter in the field and the add button both lead to
 * Take, which ends the dialog with IDOK once there is a name. The caller then reads it from
 * Name().
 */
#include "admin/organisation/CESAdminInput.h"

#include "uibase/dialog/finished.h"

namespace {

enum Item { Label = 4061, Typed = 4106, AddButton = 4072, EndButton = 4073 };
constexpr int longestName = 50;

const DialogForm& Form() {
    static const DialogForm form(
        "", 197, 59,
        {
            {Label, 10, 12, 30, 15, TextLabel().With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE)},
            {Typed, 43, 12, 144, 15, TextField().With(EditSetLimitText, longestName)},
            {AddButton, 102, 34, 41, 15, Becomes<CESFlatButton>("추  가")},
            {EndButton, 146, 34, 41, 15, Becomes<CESFlatButton>("종  료")},
        });
    return form;
}

}  // namespace

const MessageTable& CESAdminInput::Messages() const {
    using C = CESAdminInput;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_EDIT_ENTER, Typed, &C::Take)
                                          .On(WM_BUTTON_CLICK, AddButton, &C::Take)
                                          .On(WM_BUTTON_CLICK, EndButton, &C::CloseDialog);
    return table;
}

CESAdminInput::CESAdminInput(CWnd* parent, bool isBranch) : CESBaseDlgEx(Form(), parent), m_isBranch(isBranch) {
    m_caption.drawn = false;
    m_closesByEscape = true;
}

BOOL CESAdminInput::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(m_parent);
    PutText(Label, m_isBranch ? "영업점" : "부서명");
    GetDlgItem(Typed)->SetFocus();
    // FALSE tells Windows to keep the focus set above; TRUE would give it to the first control
    // that takes it.
    return FALSE;
}

void CESAdminInput::Take() {
    m_name = TypedText(Typed).Trim();
    // The text is trimmed before this test, so a name of blanks counts as empty and the dialog
    // stays open.
    if (m_name.IsEmpty())
        GetDlgItem(Typed)->SetFocus();
    else
        EndDialog(IDOK);
}
