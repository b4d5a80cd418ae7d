#pragma once

#include "stats/condition/StatsCondition.h"
#include "transactions/TrRequest.h"

#include <deque>

// As many as the targets take.
std::deque<TrRequest> CountRequests(CountedBy by, const StatsCondition& condition, const CString& companyId, HWND replyTo);
