#pragma once

#include "recordings/Tapedeck.h"

#include <deque>
#include <vector>

// The latest calls of a user, and which of the recordings that the site lists is whose.
class RecentCalls {
public:
    void Add(const AnsweredCall& call);
    CString RecordingOf(const AnsweredCall& call, const std::vector<CString>& listed) const;  // empty: there is none

private:
    std::deque<AnsweredCall> m_calls;
};
