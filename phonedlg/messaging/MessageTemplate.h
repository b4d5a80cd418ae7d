#pragma once

#include "phonedlg/messaging/pictures.h"
#include "store/records.h"
#include "transactions/TrRequest.h"

// A message that its user keeps to send it again. The addresses of its pictures are paths on the picture server.
struct MessageTemplate {
    CString key, title, text;  // without a key: not kept yet
    MessagePictures pictures;
};
MessageTemplate ReadTemplate(const TrRow& row);  // of tr3003

TrRequest SaveRequest(const MessageTemplate& kept, const _ESUserInfo& user);
TrRequest DeleteRequest(const CString& key, const _ESUserInfo& user);
