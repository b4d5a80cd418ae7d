#include "phonedlg/dialling/CVOVarezCall.h"

#include "common/formatting.h"
#include "store/process.h"
#include "telephony/Lineport.h"

namespace {

constexpr int CallButton = 4001;

}  // namespace

const PhoneForm& CVOVarezCall::Form() {
    static const PhoneForm form = NumberSearchDialog::Form("전화 걸기", {PadButton(CallButton, "btn_call")});
    return form;
}

const MessageTable& CVOVarezCall::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_EDIT_ENTER, Number, &CVOVarezCall::OnEnter)
                                          .On(WM_GRID_DBLCLK, Found, &CVOVarezCall::OnFoundDoubleClick)
                                          .On(WM_BUTTON_CLICK, CallButton, &CVOVarezCall::CallTyped);
    return table;
}

BOOL CVOVarezCall::OnInitDialog() {
    NumberSearchDialog::OnInitDialog();
    PlacePad({.belowMiddle = 5, .aboveButtons = 15}, {CallButton});
    return FALSE;
}

void CVOVarezCall::Dial(const char* number, const CallDialInfo* customer, int customerPopup) {
    if (*number == '\0') return;  // the user goes on with what is typed
    m_customerPopup = customerPopup;
    if (customer) m_customer = *customer;
    if (IsUseZlqAPI()) SetNumber(PlainNumber(number));
}

BOOL CVOVarezCall::PreTranslateMessage(MSG* message) {
    if (message->message == WM_SYSKEYDOWN && message->wParam == VK_F10) CallTyped();
    return NumberSearchDialog::PreTranslateMessage(message);
}

void CVOVarezCall::OnEnter() {
    if (!Typed().IsEmpty()) Search();
}

void CVOVarezCall::Call(const CString& number) {
    if (!CanBeCalled(number)) return;
    ZlClick2Call(m_userId, number, "", "", CustomerWith(number), m_customerPopup, 0, "");
    CloseDialog();
}

CString CVOVarezCall::CustomerWith(const CString& number) const {
    const bool isTheirs =
        number == PlainNumber(m_customer.firstNumber.Text()) || number == PlainNumber(m_customer.secondNumber.Text());
    return isTheirs ? m_customer.customerKey.Text() : CString();
}
