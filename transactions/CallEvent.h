#pragma once

#include "transactions/events.h"
#include "transactions/TrRow.h"

// What a 0901 or 0999 says of a line's call, as HeardCalls completes it.
struct CallEvent {
    enum class Phase { Rings, Talks, Over };

    explicit CallEvent(const TrRow& record);

    Phase phase;
    CString key;
    CString line;         // the user id of who has the call
    CString number;       // of the other side
    CString customerKey;  // empty: no customer has that number
    CString begun;        // yyyymmddhhmmss
    bool isOutgoing;
    bool wasAnswered;
    bool wasTaken;  // it rang, and is over here because somebody else has it now

    bool IsOver() const { return phase == Phase::Over; }
    bool IsMissed() const { return IsOver() && !wasAnswered && !wasTaken; }
};
