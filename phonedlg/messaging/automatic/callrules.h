#pragma once

#include "common/RecentTexts.h"
#include "store/records.h"
#include "transactions/TrReply.h"

// Which calls may be followed by an automatic message.
struct CallRules {
    CString weekdays;  // '1' or '0' for each, Monday first
    CString from, to;  // HHMM, both included
    int dailyLimit;    // 0: none
};
bool MayGetMessage(const TrReply& call, const CallRules& rules);  // call: 0901 or 0999

// Whether the user's settings want one for this event of a call.
bool IsMessageDue(const TrReply& call, const _ESAutoLetterInfo& settled);

// The calls whose message is on its way. Their events may come twice.
class MessagedCalls {
public:
    bool Add(const TrReply& call);  // false: it is one already

private:
    RecentTexts m_calls{200};
};
