#include "phonedlg/messaging/automatic/DueMessage.h"

#include "common/formatting.h"
#include "phonedlg/messaging/PictureStore.h"
#include "store/options/messages.h"
#include "store/recordcodes.h"

#include <algorithm>

namespace {

CString SenderOr(const CString& settled, const CString& userId) {
    return settled.IsEmpty() ? GetAutoMsgLastSendNo(userId) : settled;
}

}  // namespace

OutgoingMessage DueMessage::Composed(const _ESUserInfo& user, CString& fault) const {
    const Advertiser advertiser = isAdvertisement ? GetAdvertiser(userId) : Advertiser();
    const ComposedMessage composed = ComposeMessage(text, isAdvertisement ? &advertiser : nullptr, user);
    fault = composed.fault;
    return {.text = composed.text, .pictures = pictures, .recipients = {recipient}, .sender = sender, .isAutomatic = true};
}

DueMessage DueAfterCall(const CString& userId, const _ESAutoLetterInfo& settled, const CString& callDate) {
    DueMessage due{.occasion = Occasion::AfterCall,
                   .userId = userId,
                   .recipient = {"", settled.customerKey.Text(), PlainNumber(settled.customerNumber.Text())},
                   .callDate = callDate,
                   .text = settled.text.Text(),
                   .isAdvertisement = settled.advertisement == Usage::InUse,
                   .pictures = PicturesOf(settled),
                   .sender = SenderOr(settled.senderNumber.Text(), userId),
                   .needsConfirmation = settled.confirm == Confirmation::Needed};
    for (MessagePicture& picture : due.pictures) picture.address = MessageAddressOf(picture.address);
    return due;
}

DueMessage DueAfterHandBack(const CString& userId, const _ESBLFAutoLetterInfo& settled, const CString& callDate,
                            const CString& customerKey, const CString& text) {
    return {.occasion = Occasion::AfterHandBack,
            .userId = userId,
            .recipient = {"", customerKey, PlainNumber(settled.customerNumber.Text())},
            .callDate = callDate,
            .text = text,
            .sender = SenderOr(settled.senderNumber.Text(), userId),
            .needsConfirmation = settled.confirm == Confirmation::Needed};
}
