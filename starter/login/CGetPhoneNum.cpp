#include "starter/login/CGetPhoneNum.h"

#include "common/formatting.h"
#include "platform/controls/standard.h"
#include "platform/system/dialogs.h"
#include "platform/window/application.h"
#include "starter/parts/CMessageBox.h"

namespace {

enum { NumberField = 1000, Ok = 1001 };
constexpr int longestNumber = 20;

const DialogTemplate form{
    .title = "대표번호",
    .cx = 170,
    .cy = 66,
    .items = {{"Static", "대표 전화 번호를 입력하세요", IDC_STATIC, 10, 10, 150, 10},
              {"Edit", "", NumberField, 10, 24, 150, 12, WS_TABSTOP | WS_BORDER | ES_AUTOHSCROLL},
              {"Button", "확인", Ok, 118, 43, 42, 17, WS_TABSTOP | BS_OWNERDRAW}},
    .points = 10,
    .face = "맑은 고딕",
};

}  // namespace

const MessageTable& CGetPhoneNum::Messages() const {
    static const MessageTable table = MessageTable::After(CESNCDrawDlg::Table()).OnCommand(Ok, BN_CLICKED, &CGetPhoneNum::Accept);
    return table;
}

CGetPhoneNum::CGetPhoneNum(const CString& number) : CESNCDrawDlg(form), m_number(number) {}

BOOL CGetPhoneNum::OnInitDialog() {
    CESNCDrawDlg::OnInitDialog();
    GetDlgItem(NumberField)->SendMessage(EM_LIMITTEXT, longestNumber);
    SetDlgItemText(NumberField, m_number);
    GetDlgItem(NumberField)->SendMessage(EM_SETSEL, 0, -1);
    CenterWindow(GetMainWindow());
    return TRUE;
}

BOOL CGetPhoneNum::PreTranslateMessage(MSG* message) {
    if (message->message != WM_KEYDOWN || message->wParam != VK_RETURN) return CESNCDrawDlg::PreTranslateMessage(message);
    Accept();
    return TRUE;
}

void CGetPhoneNum::Accept() {
    const CString number = GetDlgItemText(NumberField);
    if (!number.IsEmpty() && !IsDigitString(number)) {
        ShowStarterMessage("오류", "대표번호가 정상적으로 입력되지 않았습니다.", MB_ICONEXCLAMATION);
        GotoDlgCtrl(GetDlgItem(NumberField));
        return;
    }
    m_number = number;
    EndDialog(IDOK);
}
