#pragma once

#include "stats/condition/StatsCondition.h"

// The years, months or days that a condition speaks of. Each goes by its key: "2024", "202403" or "20240305".

CString UnitKey(StatsUnit unit, const CString& day);
CString UnitLabel(StatsUnit unit, const CString& day);  // 2024/03/05
CString UnitField(StatsUnit unit, const CString& day);  // of a request: 20240300

std::vector<CString> UnitKeysOf(const StatsCondition& condition);  // each that a table has a row for
