#include "starter/login/CNewPassword.h"

#include "platform/controls/standard.h"
#include "platform/system/dialogs.h"
#include "platform/window/application.h"
#include "starter/parts/CMessageBox.h"

namespace {

enum { Former = 1000, First, Second, Ok };

const DialogTemplate form{
    .title = "비밀번호 변경",
    .cx = 190,
    .cy = 96,
    .items = {{"Static", "현재 비밀번호", IDC_STATIC, 10, 11, 60, 10},
              {"Edit", "", Former, 75, 10, 105, 12, WS_TABSTOP | WS_BORDER | ES_AUTOHSCROLL | ES_PASSWORD},
              {"Static", "새 비밀번호", IDC_STATIC, 10, 31, 60, 10},
              {"Edit", "", First, 75, 30, 105, 12, WS_TABSTOP | WS_BORDER | ES_AUTOHSCROLL | ES_PASSWORD},
              {"Static", "새 비밀번호 확인", IDC_STATIC, 10, 51, 60, 10},
              {"Edit", "", Second, 75, 50, 105, 12, WS_TABSTOP | WS_BORDER | ES_AUTOHSCROLL | ES_PASSWORD},
              {"Button", "변경", Ok, 138, 72, 42, 17, WS_TABSTOP | BS_OWNERDRAW}},
};

}  // namespace

const MessageTable& CNewPassword::Messages() const {
    static const MessageTable table = MessageTable::After(CESNCDrawDlg::Table()).OnCommand(Ok, BN_CLICKED, &CNewPassword::Accept);
    return table;
}

CNewPassword::CNewPassword() : CESNCDrawDlg(form) {}

BOOL CNewPassword::OnInitDialog() {
    CESNCDrawDlg::OnInitDialog();
    for (const int id : {Former, First, Second}) {
        GetDlgItem(id)->SendMessage(EM_LIMITTEXT, longestPassword);
        GetDlgItem(id)->SendMessage(EM_SETPASSWORDCHAR, passwordDot);
    }
    CenterWindow(GetMainWindow());
    return TRUE;
}

BOOL CNewPassword::PreTranslateMessage(MSG* message) {
    if (message->message != WM_KEYDOWN || message->wParam != VK_RETURN) return CESNCDrawDlg::PreTranslateMessage(message);
    for (const int id : {Former, First})
        if (GetFocus() == GetDlgItem(id)) return GotoDlgCtrl(GetDlgItem(id + 1)), TRUE;
    Accept();
    return TRUE;
}

void CNewPassword::Accept() {
    m_typed = {GetDlgItemText(Former).Trim(), GetDlgItemText(First).Trim()};
    const CString problem = PasswordProblem(m_typed, GetDlgItemText(Second).Trim());
    if (problem.IsEmpty()) return EndDialog(IDOK);
    ShowStarterMessage("오류", problem, MB_ICONEXCLAMATION);
    GotoDlgCtrl(GetDlgItem(m_typed.former.IsEmpty() ? Former : First));
}
