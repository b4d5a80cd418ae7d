#include "phonedlg/messaging/CVOVarezMsgNotice.h"

#include "common/formatting.h"
#include "common/sitesettings.h"
#include "platform/system/shell.h"
#include "uibase/dialog/finished.h"

namespace {

enum Item { FirstLine = 4055, PageButton = 4081, OkButton = 4065 };
constexpr COLORREF blue = RGB(12, 20, 197);

const DialogForm& Form() {
    static const DialogForm form(
        "[발신번호 사전등록 안내]", 300, 118,
        {
            {FirstLine, 10, 10, 280, 13, TextLabel()},
            {4056, 10, 25, 280, 13, "전기통신사업법에 의거 사전등록된 발신번호로만 문자발송이 가능합니다."},
            {4057, 10, 44, 76, 13, "발신번호 사전등록은"},
            {PageButton, 86, 43, 112, 13, Button(PushButton, "").With(ButtonSetBtnTextColor, blue, blue, 0)},
            {4058, 199, 44, 92, 13, "의 안내 절차에 따라 진행해"},
            {4060, 10, 59, 280, 13, "주시기 바랍니다."},
            {4059, 10, 76, 280, 13, "추가 문의사항은 고객센타 1644-7305(ARS 1)으로 연락주시기 바랍니다."},
            {OkButton, 125, 97, 50, 15, Becomes<CESFlatButton>("확 인")},
        });
    return form;
}

}  // namespace

const MessageTable& CVOVarezMsgNotice::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, PageButton, &CVOVarezMsgNotice::OpenPage)
                                          .On(WM_BUTTON_CLICK, OkButton, &CVOVarezMsgNotice::OnOK);
    return table;
}

CVOVarezMsgNotice::CVOVarezMsgNotice(CWnd* parent, const CString& sender) : CESBaseDlgEx(Form(), parent), m_sender(sender) {
    FormatPhoneNumber(m_sender);
}

BOOL CVOVarezMsgNotice::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    PutText(FirstLine, "지금 발송하실 번호(" + m_sender + ")는 발신번호 사전등록이 안되어 있습니다.");
    PutText(PageButton, GetSiteSetting(SiteSetting::ServicePage));
    CenterWindow(GetParent());
    return TRUE;
}

void CVOVarezMsgNotice::OpenPage() {
    OpenWebPage(GetSiteSetting(SiteSetting::ServicePage));
}
