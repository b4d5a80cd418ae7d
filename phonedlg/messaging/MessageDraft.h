#pragma once

#include "phonedlg/messaging/OutgoingMessage.h"

// A message that isn't sent yet. Its parts belong together: who fills a window, hands a message on or keeps it takes all of them.
struct MessageDraft {
    std::vector<MessageRecipient> recipients{};
    CString text{};  // as typed
    bool isAdvertisement = false;
    MessagePictures pictures{};
    CString reservedTime{};  // yyyymmddhhmmss; empty: now

    static MessageDraft OfSent(const CString& text, const CString& userId);  // to be sent once more by that user

    bool IsWithin(const MessageDraft& other) const;  // nothing written here would be lost if only the other were kept
};
