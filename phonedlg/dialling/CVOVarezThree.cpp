#include "phonedlg/dialling/CVOVarezThree.h"

#include "telephony/Lineport.h"

namespace {

enum Item { CallButton = 4001, CloseButton = 4010 };

}  // namespace

const PhoneForm& CVOVarezThree::Form() {
    static const PhoneForm form =
        NumberSearchDialog::Form("3자 통화", {PadButton(CallButton, "btn_call"), PadButton(CloseButton, "three_close")});
    return form;
}

const MessageTable& CVOVarezThree::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, CallButton, &CVOVarezThree::Confer)
                                          .On(WM_BUTTON_CLICK, CloseButton, &CVOVarezThree::CloseDialog);
    return table;
}

BOOL CVOVarezThree::OnInitDialog() {
    NumberSearchDialog::OnInitDialog();
    PlacePad({.belowMiddle = 15, .aboveButtons = 8}, {CallButton, CloseButton});
    return FALSE;
}

void CVOVarezThree::Confer() {
    const CString number = TypedNumber(), ownNumber = m_user.lineNumber.Text();
    if (!CanBeCalled(number)) return;
    const bool isConnected = ZlTakesRequests(m_userId);
    ZlClick2Call(m_userId, number, "", "", "", 0, 0, "");
    if (!isConnected) return;  // the user has just been asked whether to connect it
    ZlRedirectConference(m_userId, ownNumber);
    ZlInviteConference(m_userId, ownNumber, number);
}
