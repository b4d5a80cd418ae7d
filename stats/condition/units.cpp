#include "stats/condition/units.h"

#include "common/days.h"

namespace {

int KeyLength(StatsUnit unit) {
    return unit == StatsUnit::Year ? 4 : unit == StatsUnit::Month ? 6 : 8;
}

SYSTEMTIME Next(StatsUnit unit, const SYSTEMTIME& day) {
    if (unit == StatsUnit::Day) return StepDay(day, 1);
    return FirstOfMonth(day, unit == StatsUnit::Month ? 1 : 12);
}

}  // namespace

CString UnitKey(StatsUnit unit, const CString& day) {
    return day.Left(KeyLength(unit));
}

CString UnitLabel(StatsUnit unit, const CString& day) {
    CString label = day.Left(4);
    if (unit != StatsUnit::Year) label += "/" + day.Mid(4, 2);
    if (unit == StatsUnit::Day) label += "/" + day.Mid(6, 2);
    return label;
}

CString UnitField(StatsUnit unit, const CString& day) {
    return (UnitKey(unit, day) + "0000").Left(8);
}

std::vector<CString> UnitKeysOf(const StatsCondition& condition) {
    const StatsUnit unit = condition.unit;
    if (condition.kind == StatsKind::Comparison) return {UnitKey(unit, condition.from), UnitKey(unit, condition.to)};
    const bool onWeekdays = unit == StatsUnit::Day && condition.option == StatsOption::Weekdays;
    const CString last = UnitKey(unit, condition.to);
    std::vector<CString> keys;
    for (auto day = ReadDay(condition.from); day; day = Next(unit, *day)) {
        const CString key = UnitKey(unit, WriteDay(*day));
        if (last < key) break;
        if (!onWeekdays || condition.weekdays[day->wDayOfWeek]) keys.push_back(key);
    }
    return keys;
}
