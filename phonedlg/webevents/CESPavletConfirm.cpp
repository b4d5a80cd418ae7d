#include "phonedlg/webevents/CESPavletConfirm.h"

#include "common/CLibWriteLog.h"
#include "phonedlg/webevents/hiddenrequests.h"
#include "phonedlg/webevents/webpush.h"
#include "store/recordcodes.h"
#include "store/records.h"
#include "uibase/dialog/finished.h"

namespace {

enum Item { CancelButton = 4052, SendButton = 4065, Question = 5004, TimeLeft };
constexpr TimerId countdown = 50010;
constexpr UINT second = 1000;

FinishedControl Centred(const char* text, int points) {
    return TextLabel(text).With(LabelSetControlFont, points, "").With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
}

const DialogForm& Form() {
    static const DialogForm form("다솜벨 발송확인", 204, 96,
                                 {
                                     {Question, 8, 18, 188, 18, Centred("다솜벨을 발송하시겠습니까?", 12)},
                                     {SendButton, 56, 46, 42, 15, Becomes<CESFlatButton>("확인")},
                                     {CancelButton, 104, 46, 42, 15, Becomes<CESFlatButton>("취소")},
                                     {TimeLeft, 8, 72, 188, 12, Centred("10초뒤에 사라집니다.", 9)},
                                 });
    return form;
}

}  // namespace

const MessageTable& CESPavletConfirm::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_TIMER, countdown, &CESPavletConfirm::OnSecond)
                                          .On(WM_BUTTON_CLICK, SendButton, &CESPavletConfirm::OnSendButton)
                                          .On(WM_BUTTON_CLICK, CancelButton, &CESPavletConfirm::OnCancelButton);
    return table;
}

CESPavletConfirm::CESPavletConfirm(const _ESAutoPavletInfo& settings, const CString& address)
    : CESBaseDlgEx(Form()), m_settings(settings), m_address(address) {}

BOOL CESPavletConfirm::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    SetWindowPos(&wndTopMost, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOACTIVATE);
    SetTimer(countdown, second);
    return TRUE;
}

void CESPavletConfirm::OnSecond() {
    PutText(TimeLeft, CString::Formatted("%d초 뒤에 사라집니다.", --m_secondsLeft));
    if (m_secondsLeft > 0) return;
    m_settings.unconfirmed == Unconfirmed::Sent ? Send() : CloseDialog();
}

void CESPavletConfirm::OnSendButton() {
    WRITE_LOG(PhoneLog(), 3, "%s", PushLogText(m_settings, m_address).GetString());
    Send();
}

void CESPavletConfirm::OnCancelButton() {
    WRITE_LOG(PhoneLog(), 3, "파블렛발송취소");
    CloseDialog();
}

void CESPavletConfirm::Send() {
    SendWebPage(m_settings, m_address);
    CloseDialog();
}
