#pragma once

#include "phonedlg/messaging/OutgoingMessage.h"
#include "store/records.h"

// After what a caller gets an automatic message.
enum class Occasion { AfterCall, AfterHandBack };

// An automatic message to one caller.
struct DueMessage {
    Occasion occasion;
    CString userId;
    MessageRecipient recipient;
    CString callDate;  // yyyymmdd
    CString text;      // as typed
    bool isAdvertisement = false;
    MessagePictures pictures{};
    CString sender{};
    bool needsConfirmation = false;

    OutgoingMessage Composed(const _ESUserInfo& user, CString& fault) const;
};

DueMessage DueAfterCall(const CString& userId, const _ESAutoLetterInfo& settled, const CString& callDate);
DueMessage DueAfterHandBack(const CString& userId, const _ESBLFAutoLetterInfo& settled, const CString& callDate,
                            const CString& customerKey, const CString& text);
