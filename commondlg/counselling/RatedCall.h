#pragma once

#include "platform/text/CString.h"
#include "platform/window/MessageTable.h"

// A call whose result the user chooses: a counselling type. Name and number are as he may see them.
struct RatedCall {
    CString userKey;  // who talked
    CString callKey;
    CString number, name;
    CString kind;    // "수신", "발신", "수신부재" ...
    CString begun;   // YYYYMMDDhhmmss
    CString ended;   // hhmmss, or empty
    CString result;  // its name; none yet: empty
    CString type;    // its code; of a call whose result is kept without asking: which
};

// Sent to the open windows of records when the result of a call has been kept.
constexpr UINT WM_CALL_RATED = 0x2412;
PELTA_HANDLER((const RatedCall&), void, (window.*method)(*reinterpret_cast<const RatedCall*>(lParam)); return 0)
