/*
 * Derives from a condition what the search counts over, and the texts in which the pages show it.
 * The name tables are indexed by enum values or by the position of a mark, so their order has to
 * match. FindTheSame builds on these texts, so a change in their wording can also change which
 * conditions count as equal.
 */
#include "stats/condition/StatsCondition.h"

#include "stats/condition/units.h"

#include <algorithm>

namespace {

constexpr const char *kinds[] = {"누적통계", "기간통계", "비교통계"}, *units[] = {"년단위", "월단위", "일단위"};
constexpr const char* weekdayNames[] = {"일", "월", "화", "수", "목", "금", "토"};
constexpr const char* quarterNames[] = {"1", "2", "3", "4"};
constexpr const char* resultNames[callResults] = {"통화성공", "부재", "통화중부재", "실패"};

// Joins the names of the marked entries: marks for Monday and Wednesday give "월,수", and no marks
// give an empty text. Marks and names share count, so tables of different length don't compile.
template <std::size_t count>
CString Chosen(const std::array<bool, count>& marks, const char* const (&names)[count]) {
    CString chosen;
    for (std::size_t i = 0; i < count; ++i)
        if (marks[i]) chosen += CString(chosen.IsEmpty() ? "" : ",") + names[i];
    return chosen;
}

}  // namespace

CountedOver StatsCondition::Over() const {
    if (kind == StatsKind::Cumulative) return CountedOver::WholePeriod;
    if (kind == StatsKind::Comparison) return CountedOver::TwoUnits;
    // showsHours may still be set from an earlier choice, so it counts only together with days and
    // the hours option.
    return unit == StatsUnit::Day && option == StatsOption::Hours && showsHours ? CountedOver::HoursOfDay : CountedOver::EachUnit;
}

HourRange HoursOf(const StatsCondition& condition) {
    constexpr int last = callcounts::hours - 1;
    return {std::min(condition.firstHour, last), std::min(condition.lastHour, last)};
}

CString KindText(const StatsCondition& condition) {
    return CString::Formatted("%s (%s 조회)", kinds[static_cast<int>(condition.kind)], units[static_cast<int>(condition.unit)]);
}

CString PeriodText(const StatsCondition& condition) {
    return UnitLabel(condition.unit, condition.from) + " - " + UnitLabel(condition.unit, condition.to);
}

CString OptionText(const StatsCondition& condition) {
    switch (condition.option) {
        case StatsOption::WholePeriod: break;
        case StatsOption::Quarters: return "분기 (" + Chosen(condition.quarters, quarterNames) + "분기)";
        case StatsOption::Weekdays: return "요일 (" + Chosen(condition.weekdays, weekdayNames) + ")";
        case StatsOption::Hours:
            // Shows the hours as chosen, not as limited by HoursOf: a last hour of 24 appears as
            // 24 though it is counted as 23.
            return CString::Formatted("시간 (%02d-%02d시간)", condition.firstHour, condition.lastHour) +
                   (condition.Over() == CountedOver::HoursOfDay ? "  *시간대보기" : "");
    }
    return "기간";
}

CString ResultText(const StatsCondition& condition) {
    return Chosen(condition.results, resultNames);
}

bool FindTheSame(const StatsCondition& one, const StatsCondition& other) {
    // Marks of an option that isn't chosen don't appear in the texts and so make no difference,
    // such as quarters while weekdays are chosen. Targets have to agree in their order too.
    return KindText(one) == KindText(other) && PeriodText(one) == PeriodText(other) && OptionText(one) == OptionText(other) &&
           one.results == other.results && one.targets == other.targets;
}
