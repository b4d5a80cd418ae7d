#include "starter/login/CNewPassword.h"

#include "passkeep/rules.h"
#include "platform/controls/standard.h"
#include "platform/system/dialogs.h"
#include "platform/window/application.h"
#include "starter/parts/CMessageBox.h"

namespace {

enum { First = 1000, Second, Ok };

const DialogTemplate form{
    .title = "비밀번호 변경",
    .cx = 190,
    .cy = 76,
    .items = {{"Static", "새 비밀번호", IDC_STATIC, 10, 11, 60, 10},
              {"Edit", "", First, 75, 10, 105, 12, WS_TABSTOP | WS_BORDER | ES_AUTOHSCROLL | ES_PASSWORD},
              {"Static", "새 비밀번호 확인", IDC_STATIC, 10, 31, 60, 10},
              {"Edit", "", Second, 75, 30, 105, 12, WS_TABSTOP | WS_BORDER | ES_AUTOHSCROLL | ES_PASSWORD},
              {"Button", "변경", Ok, 138, 52, 42, 17, WS_TABSTOP | BS_OWNERDRAW}},
};

}  // namespace

const MessageTable& CNewPassword::Messages() const {
    static const MessageTable table = MessageTable::After(CESNCDrawDlg::Table()).OnCommand(Ok, BN_CLICKED, &CNewPassword::Accept);
    return table;
}

CNewPassword::CNewPassword() : CESNCDrawDlg(form) {}

BOOL CNewPassword::OnInitDialog() {
    CESNCDrawDlg::OnInitDialog();
    for (const int id : {First, Second}) {
        GetDlgItem(id)->SendMessage(EM_LIMITTEXT, longestPassword);
        GetDlgItem(id)->SendMessage(EM_SETPASSWORDCHAR, passwordDot);
    }
    CenterWindow(GetMainWindow());
    return TRUE;
}

BOOL CNewPassword::PreTranslateMessage(MSG* message) {
    if (message->message != WM_KEYDOWN || message->wParam != VK_RETURN) return CESNCDrawDlg::PreTranslateMessage(message);
    if (GetFocus() == GetDlgItem(First))
        GotoDlgCtrl(GetDlgItem(Second));
    else
        Accept();
    return TRUE;
}

void CNewPassword::Accept() {
    m_password = GetDlgItemText(First).Trim();
    const CString problem = PasswordProblem(m_password, GetDlgItemText(Second).Trim());
    if (problem.IsEmpty()) return EndDialog(IDOK);
    ShowStarterMessage("오류", problem, MB_ICONEXCLAMATION);
    GotoDlgCtrl(GetDlgItem(First));
}
