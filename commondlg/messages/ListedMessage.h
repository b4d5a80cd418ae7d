#pragma once

#include "platform/text/CString.h"
#include "transactions/TrReply.h"

// A message of the lists as it is: what the list shows of it may be masked or shortened.
struct ListedMessage {
    explicit ListedMessage(const TrRow& row);

    CString key, customerKey, name, recipient, sender;
    CString text;                 // only its beginning until it is whole
    std::vector<CString> images;  // paths on the operator's picture server
    bool isWhole, isWaiting, isFromMobile;

    void Complete(const TrReply& whole);  // of tr3019
};
