#pragma once

#include "serverlink/Wirelink.h"
#include "store/records.h"
#include "transactions/TrRecord.h"

class TrReply;

// A request to the operator's server. The reply comes to the window as WM_SERVER_REPLY.
class TrRequest : public TrRecord {
public:
    TrRequest(int code, int length, HWND replyTo);

    TrRequest& From(const _ESUserInfo& user);  // who asks, in the three fields that most lists begin with

    TrRequest& ReplyTo(HWND window);

    // Of a list that comes in blocks: asks for the first one, or for what follows the given reply.
    TrRequest& Begin(const NextBlock& next);
    TrRequest& Continue(const NextBlock& next, const TrReply& reply);

    // 1: on its way, over the current user's connection or a named user's.
    int Send() { return IsComplete() ? ServerSend(Record(), Length()) : 0; }
    int Send(const char* userId) { return IsComplete() ? MTServerSend(userId, Record(), Length()) : 0; }
};
