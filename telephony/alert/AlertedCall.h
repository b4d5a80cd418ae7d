#pragma once

#include "telephony/Lineport.h"

// A call as the pop-up shows it.
struct AlertedCall {
    LineEvent::Phase phase = LineEvent::Phase::Rings;
    CString key;
    CString userId;  // who looks at it: whose options hold
    CString line;    // where it rings: the user's own, or a colleague's
    CString number, customerKey{};
    CString name{}, details{};  // once they are known

    bool IsOwn() const { return line == userId; }
};
