#pragma once

#include "common/keys.h"
#include "transactions/callcounts.h"

#include <array>
#include <vector>

enum class StatsKind { Cumulative, PerPeriod, Comparison };
enum class StatsUnit { Year, Month, Day };
enum class StatsOption { WholePeriod, Quarters, Weekdays, Hours };

// One of those whose calls are counted.
struct StatsTarget {
    CString id;  // as the server knows it: a user's key, a number without dashes, a counselling type's code, a DepartmentId
    CString name;
    bool operator==(const StatsTarget& other) const { return SameKey(id, other.id) && name == other.name; }
};

// How a call can have ended: it was connected, missed, missed while the user was talking, or failed.
constexpr std::size_t callResults = 4;
using CallResults = std::array<bool, callResults>;

// What a page of the statistics searches for. Windows of their own edit it; the page goes by it from the next search on.
struct StatsCondition {
    StatsKind kind = StatsKind::PerPeriod;
    StatsUnit unit = StatsUnit::Day;
    CString from, to;  // yyyymmdd; a comparison is between the two

    StatsOption option = StatsOption::WholePeriod;
    std::array<bool, callcounts::quarters> quarters{};
    std::array<bool, callcounts::weekdays> weekdays{};  // from Sunday
    int firstHour = 8, lastHour = 19;                   // 24 counts as 23
    bool showsHours = false;                            // a column for each, of days per period

    CallResults results{};  // those that count; none: all of them
    std::vector<StatsTarget> targets;

    CountedOver Over() const;
    bool operator==(const StatsCondition&) const = default;
};

struct HourRange {
    int first, last;
};
HourRange HoursOf(const StatsCondition& condition);  // of the day, from 0 to 23

// As the pages show it.
CString KindText(const StatsCondition& condition);    // 기간통계 (일단위 조회)
CString PeriodText(const StatsCondition& condition);  // 2024/03/01 - 2024/03/31
CString OptionText(const StatsCondition& condition);  // 요일 (월,수)
CString ResultText(const StatsCondition& condition);  // 통화성공,부재

bool FindTheSame(const StatsCondition& one, const StatsCondition& other);  // whatever else was chosen and isn't shown
