#pragma once

#include "stats/condition/StatsCondition.h"
#include "transactions/TrRequest.h"

#include <deque>

// Which calls count, by how they ended.
struct CallResults {
    bool connected = false, missed = false, missedWhileBusy = false, failed = false;  // none: all of them
};

// As many as the targets take.
std::deque<TrRequest> CountRequests(CountedBy by, const StatsCondition& condition, const CallResults& results,
                                    const CString& companyId, HWND replyTo);
