#include "passkeep/NewPasswordDialog.h"

#include "platform/system/dialogs.h"
#include "platform/window/application.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CTypefieldMng.h"

namespace {

enum { First = 1000, Second, Ok, Former };

FinishedControl PasswordField() {
    return Becomes<CTypefieldMng>(static_cast<int>(FieldPassword))
        .With(EditSetModifyStyle, 0, ES_PASSWORD)
        .With(EditSetControlFont, 9, "")
        .With(EditSetLimitText, longestPassword);
}

const DialogForm form("비밀번호 변경", 190, 96,
                      {
                          {IDC_STATIC, 10, 13, 60, 10, "현재 비밀번호"},
                          {Former, 75, 10, 105, 15, PasswordField()},
                          {IDC_STATIC, 10, 33, 60, 10, "새 비밀번호"},
                          {First, 75, 30, 105, 15, PasswordField()},
                          {IDC_STATIC, 10, 53, 60, 10, "새 비밀번호 확인"},
                          {Second, 75, 50, 105, 15, PasswordField()},
                          {Ok, 135, 73, 45, 15, Becomes<CESFlatButton>("변경")},
                      });

}  // namespace

const MessageTable& NewPasswordDialog::Messages() const {
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_BUTTON_CLICK, Ok, &NewPasswordDialog::Accept)
                                          .On(WM_EDIT_ENTER, Former, &NewPasswordDialog::GoOn)
                                          .On(WM_EDIT_ENTER, First, &NewPasswordDialog::GoOn)
                                          .On(WM_EDIT_ENTER, Second, &NewPasswordDialog::Accept);
    return table;
}

NewPasswordDialog::NewPasswordDialog() : CESBaseDlgEx(form) {
    m_closesByEscape = true;
}

BOOL NewPasswordDialog::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(GetMainWindow());
    return TRUE;
}

void NewPasswordDialog::GoOn() {
    GetDlgItem(TypedText(First).IsEmpty() ? First : Second)->SetFocus();
}

void NewPasswordDialog::Accept() {
    const auto typedIn = [this](int field) { return TypedText(field).Trim(); };
    m_typed = {typedIn(Former), typedIn(First)};
    const CString problem = PasswordProblem(m_typed, typedIn(Second));
    if (problem.IsEmpty()) return EndDialog(IDOK);
    AfxMessageBox(problem);
    GotoDlgCtrl(GetDlgItem(m_typed.former.IsEmpty() ? Former : First));
}
