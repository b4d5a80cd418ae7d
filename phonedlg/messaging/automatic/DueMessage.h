#pragma once

#include "phonedlg/messaging/SendRun.h"
#include "store/records.h"

// What sends messages by itself.
enum class Occasion { AfterCall, AfterHandBack };

// A message to a caller as its user has settled it.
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
