#pragma once

#include "outside/operator/Exchange.h"

// The alarms of reserved calls, for the users who made them.
struct DueCall {
    CString key;
    Push alarm;
};
std::vector<DueCall> DueCalls(Company& company);
void KeepAsTold(Company& company, const DueCall& call);
bool WaitsForCalls(Company& company);
