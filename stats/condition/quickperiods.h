#pragma once

#include "stats/condition/StatsCondition.h"
#include "uibase/dialog/PeriodBar.h"

// The buttons that set both dates at once. Each unit has a row of its own.
struct QuickPeriod {
    enum Move { Now, Both, End, Start };  // what it moves; the end goes along when the start passes it

    int button;
    const char* caption;
    StatsUnit unit;
    int x, width;  // in dialog units
    Move move;
    int steps = 0;
};
const std::vector<QuickPeriod>& QuickPeriods();

Period Moved(const Period& period, const QuickPeriod& button);
