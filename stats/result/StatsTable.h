#pragma once

#include "stats/result/StatsResult.h"
#include "uibase/dialog/GridForm.h"

// What a table of the statistics shows. The last rows of a result have its sum and its average.
struct StatsTable {
    std::vector<GridColumn> columns;
    std::vector<std::vector<CString>> rows;
    int summaryRows = 2;
};
StatsTable TableOf(const StatsResult& result, CallDirection direction);

CString ShownCount(std::int64_t count);  // 1,234
