#pragma once

#include "outside/operator/Exchange.h"

// The alarms of reserved calls: for whoever has made one, and for the extension named there when he isn't there or leaves it open.
struct DueCall {
    CString key;
    const char* column;  // that says when it was told
    Push alarm;
};
using IsThere = std::function<bool(const CString& userId)>;
std::vector<DueCall> DueCalls(Company& company, const IsThere& isThere);
void KeepAsTold(Company& company, const DueCall& call);
bool WaitsForCalls(Company& company);
