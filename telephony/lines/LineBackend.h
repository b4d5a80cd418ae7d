#pragma once

#include "common/TaggedText.h"

#include <functional>

// What runs the telephony of one line. It tells on the windows' thread:
//     state:dials|key:...|number:...|called:0      or rings, talks, held, over; called:1 for a call that came in;
//                                                  recording:... when there is one; taken:1 when a call that rang is over
//                                                  because somebody else has it now
//     state:refused|do:...|why:...                 what was asked for
//     state:locked                                 the line's password is wrong
//     state:lost                                   the connection, and every call with it; it comes back by itself
class LineBackend {
public:
    using Told = std::function<void(const TaggedText& event)>;

    virtual ~LineBackend() = default;
    virtual bool IsConnected() const = 0;
    virtual bool TakesRequests() const { return true; }  // false: it only tells
    // do:call|number:...; or answer, hangup, hold, unhold, pickup, transfer, confer, forward. key:... names one of
    // several calls. False: not connected.
    virtual bool Ask(const TaggedText& request) = 0;
};
