#include "stats/condition/quickperiods.h"

#include "common/days.h"
#include "stats/condition/units.h"

#include <algorithm>

namespace {

CString Stepped(StatsUnit unit, const CString& date, int steps) {
    const auto day = ReadDay(date);
    if (!day) return date;
    return WriteDay(unit == StatsUnit::Day ? StepDay(*day, steps) : StepMonth(*day, unit == StatsUnit::Month ? steps : 12 * steps));
}

// Months and years are those of yesterday: on its first day a new one has no calls yet.
CString Now(StatsUnit unit) {
    return WriteDay(StepDay(GetLocalTime(), unit == StatsUnit::Day ? 0 : -1));
}

}  // namespace

const std::vector<QuickPeriod>& QuickPeriods() {
    using enum StatsUnit;
    using Q = QuickPeriod;
    static const std::vector<QuickPeriod> buttons = {
        {1084, "<", Day, 98, 10, Q::Both, -1},      {1086, "금일", Day, 108, 26, Q::Now},
        {1085, ">", Day, 134, 10, Q::Both, 1},      {1087, "<", Day, 151, 10, Q::Start, -1},
        {1091, "1일", Day, 161, 26, Q::End, 1},     {1090, ">", Day, 187, 10, Q::Start, 1},
        {1101, "<", Day, 204, 10, Q::Start, -7},    {1103, "1주", Day, 214, 26, Q::End, 7},
        {1102, ">", Day, 240, 10, Q::Start, 7},     {1095, "금월", Month, 98, 26, Q::Now},
        {1092, "<", Month, 131, 10, Q::Start, -1},  {1096, "1개월", Month, 141, 30, Q::End, 1},
        {1093, ">", Month, 171, 10, Q::Start, 1},   {1094, "<", Month, 188, 10, Q::Start, -3},
        {1097, "3개월", Month, 198, 30, Q::End, 3}, {1098, ">", Month, 228, 10, Q::Start, 3},
        {1104, "금년", Year, 98, 26, Q::Now},       {1099, "<", Year, 131, 10, Q::Start, -1},
        {1105, "1년", Year, 141, 26, Q::End, 1},    {1100, ">", Year, 167, 10, Q::Start, 1},
    };
    return buttons;
}

Period Moved(const Period& period, const QuickPeriod& button) {
    if (button.move == QuickPeriod::Now) return {Now(button.unit), Now(button.unit)};
    const CString moved = Stepped(button.unit, period.from, button.steps);
    if (button.move == QuickPeriod::Both) return {moved, moved};
    if (button.move == QuickPeriod::End) return {period.from, moved};
    return {moved, UnitKey(button.unit, period.to) < UnitKey(button.unit, moved) ? moved : period.to};
}
