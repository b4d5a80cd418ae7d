#include "phonedlg/messaging/MessageDraft.h"

#include "common/formatting.h"

#include <algorithm>

namespace {

// Pictures on the server are compared by their addresses there, others by their files.
bool IsSamePicture(const MessagePicture& one, const MessagePicture& other) {
    return one.address.IsEmpty() || other.address.IsEmpty() ? one.file == other.file : one.address == other.address;
}

bool IsSamePerson(const MessageRecipient& one, const MessageRecipient& other) {
    return PlainNumber(one.number) == PlainNumber(other.number);
}

}  // namespace

MessageDraft MessageDraft::OfSent(const CString& text, const CString& userId) {
    const std::optional<CString> typed = WithoutAdvertisement(text, GetAdvertiser(userId));
    CString lines = typed.value_or(text);
    lines.Remove('\r');
    lines.Replace("\n", "\r\n");
    return {.text = lines, .isAdvertisement = typed.has_value()};
}

bool MessageDraft::IsWithin(const MessageDraft& other) const {
    const auto hasPicture = [&](const MessagePicture& picture) {
        return std::ranges::any_of(other.pictures, [&](const MessagePicture& each) { return IsSamePicture(picture, each); });
    };
    const auto hasRecipient = [&](const MessageRecipient& recipient) {
        return std::ranges::any_of(other.recipients, [&](const MessageRecipient& each) { return IsSamePerson(recipient, each); });
    };
    const bool hasText = text.IsEmpty() || (text == other.text && isAdvertisement == other.isAdvertisement);
    const bool hasTime = reservedTime.IsEmpty() || reservedTime == other.reservedTime;
    return hasText && hasTime && std::ranges::all_of(pictures, hasPicture) && std::ranges::all_of(recipients, hasRecipient);
}
