/*
 * Works out what a message says to each recipient and puts into words what became of him. A
 * recipient's name may be a mere number proposed by a card, which is treated as no name when the
 * text is filled in or the unnamed are counted.
 */
#include "phonedlg/messaging/OutgoingMessage.h"

#include "common/formatting.h"
#include "phonedlg/messaging/placeholders.h"
#include "uibase/dialog/shown.h"

#include <algorithm>
#include <cstdlib>

// A name made of a number followed by unnamedCustomer gives an empty result; other words before
// that mark keep the whole name.
CString MessageRecipient::GivenName() const {
    const int end = name.Find(unnamedCustomer);
    return end > 0 && IsDigitString(PlainNumber(name.Left(end))) ? CString() : name;
}

// An empty name with a customer key doesn't count, because SendRun looks that customer up before
// sending.
bool MessageRecipient::IsNameless() const {
    return GivenName().IsEmpty() && (!name.IsEmpty() || std::atoi(customerKey) == 0);
}

CString OutgoingMessage::TextFor(const MessageRecipient& recipient) const {
    CString filled = text;
    filled.Replace(Placeholders().front().word, recipient.GivenName());
    // Placeholder 0 is the name, so detail 0 belongs to placeholder 1; the two orders must stay
    // matched.
    for (std::size_t i = 0; i < recipient.details.size(); ++i) filled.Replace(Placeholders()[i + 1].word, recipient.details[i]);
    return filled;
}

int OutgoingMessage::CountUnnamed() const {
    if (text.Find(Placeholders().front().word) < 0) return 0;
    return static_cast<int>(std::ranges::count_if(recipients, &MessageRecipient::IsNameless));
}

CString OutgoingMessage::Content() const {
    CString content = text;
    for (const MessagePicture& picture : pictures) content += "\n" + picture.address;
    return content;
}

int RecipientResult::Code() const {
    return std::atoi(code);
}

CString RecipientResult::Text(const char* sent) const {
    switch (state) {
        case NotSent: return "발송되지 않음";
        case NoNumber: return "전화번호 없음";
        case Repeated: return "중복된 번호";
        case LeftOut: return "수신자에서 제외됨";
        case Unanswered: return "응답 없음 (발송 내역 확인)";
        case Answered: break;
    }
    switch (Code()) {
        case 0: return sent;
        case 8998: return "문자수신 거부";
        case 9990: return "포인트 부족";
        case 9999: return "처리 오류";
        default: return CString::Formatted("알수 없는 오류 [Code:%s]", code.GetString());
    }
}
