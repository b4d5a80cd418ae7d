#include "phonedlg/messaging/messagetext.h"

#include "common/formatting.h"
#include "store/options/lists.h"
#include "transactions/messages.h"

namespace {

constexpr const char *advertisementMark = "(광고)", *refusalMark = "무료 수신거부";

CString WithBlankBefore(const CString& text) {
    return text.IsEmpty() ? text : " " + text;
}

// What the law wants to stand before and behind the text.
struct AdvertisementParts {
    CString header = advertisementMark, footer = refusalMark;

    explicit AdvertisementParts(const Advertiser& advertiser) {
        if (!advertiser.name.IsEmpty()) header += WithBlankBefore(advertiser.name) + "\n";
        if (!advertiser.refusalNumber.IsEmpty()) footer = "\n" + footer + WithBlankBefore(advertiser.refusalNumber);
    }
};

CString AsAdvertisement(const CString& text, const Advertiser& advertiser) {
    const AdvertisementParts parts(advertiser);
    return parts.header + text + parts.footer;
}

}  // namespace

const char* NameOf(MessageKind kind) {
    switch (kind) {
        case MessageKind::Sms: return "SMS";
        case MessageKind::Lms: return "LMS";
        case MessageKind::Mms: return "MMS";
    }
    return "";
}

int CountBytes(CString text) {
    text.Remove('\r');
    return text.GetLength();
}

MessageKind KindOf(const CString& text, bool hasPictures) {
    if (hasPictures) return MessageKind::Mms;
    return CountBytes(text) <= longestSms ? MessageKind::Sms : MessageKind::Lms;
}

Advertiser GetAdvertiser(const CString& userId) {
    std::vector<_tagESTemplate> refusals;
    GetRefusalLetterList(userId, refusals);
    if (refusals.empty()) return {};
    CString number = refusals.front().third.Text();
    FormatPhoneNumber(number);
    return {refusals.front().first.Text(), number};
}

std::optional<CString> WithoutAdvertisement(const CString& sent, const Advertiser& advertiser) {
    const AdvertisementParts parts(advertiser);
    CString text = sent;
    text.Remove('\r');
    const int length = text.GetLength() - parts.header.GetLength() - parts.footer.GetLength();
    if (length <= 0 || !text.Text().starts_with(parts.header.Text()) || !text.Text().ends_with(parts.footer.Text())) return {};
    return text.Mid(parts.header.GetLength(), length);
}

ComposedMessage ComposeMessage(const CString& typed, const Advertiser* advertiser, const _ESUserInfo& sender) {
    ComposedMessage message{advertiser ? AsAdvertisement(typed, *advertiser) : typed};
    message.text.Remove('\r');
    message.text.Replace("{담당}", sender.name.Text());
    message.length = message.text.GetLength();
    if (typed.IsEmpty()) message.fault = "문자 내용을 입력하세요";
    if (message.length > longestMessage)
        message.fault.Format("문자 내용이 너무 깁니다.\n%d Bytes까지 보낼 수 있습니다. (현재 %d Bytes)", longestMessage,
                             message.length);
    return message;
}
