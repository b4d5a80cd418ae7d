/*
 * Turns the result of a search into the data of a chart, with a series for each target and a
 * category for the period, each unit or each hour asked for. Categories fixes the labels first,
 * and ChartOf then reads as many cells for each target as there are labels. The two therefore have
 * to agree on where the cells begin.
 */
#include "stats/result/statschart.h"

#include "stats/condition/units.h"

namespace {

// The day alone, or the month of a two-digit year, where that tells it from the one before.
std::vector<CString> ShortLabels(const StatsResult& result) {
    constexpr int month = 7, monthAndDay = 5;
    std::vector<CString> labels;
    CString before;
    for (const CString& unit : result.Units()) {
        const CString label = UnitLabel(result.Condition().unit, unit);
        // With labels like 2031/04/09 and 2031/04/10, the first becomes 04/09 and the second just
        // 10. A month's label such as 2031/04 is compared as a whole, so it differs from the one
        // before and becomes 31/04.
        const bool isOfSameMonth = !before.IsEmpty() && label.Left(month) == before.Left(month);
        labels.push_back(label.Right(isOfSameMonth ? 2 : monthAndDay));
        before = label;
    }
    return labels;
}

std::vector<CString> Categories(const StatsResult& result) {
    const StatsCondition& condition = result.Condition();
    std::vector<CString> labels;
    switch (condition.Over()) {
        // One label, for the single cell that each target has over the whole period.
        case CountedOver::WholePeriod: return {PeriodText(condition)};
        case CountedOver::EachUnit: return ShortLabels(result);
        case CountedOver::TwoUnits:
            for (const CString& unit : result.Units()) labels.push_back(UnitLabel(condition.unit, unit));
            return labels;
        case CountedOver::HoursOfDay: {
            const HourRange hours = HoursOf(condition);
            for (int hour = hours.first; hour <= hours.last; ++hour) labels.push_back(std::to_string(hour));
            return labels;
        }
    }
    return labels;
}

}  // namespace

ChartData ChartOf(const StatsResult& result, CallDirection direction) {
    const StatsCondition& condition = result.Condition();
    ChartData chart;
    chart.valueCaption = "건수";
    chart.categoryCaption = condition.Over() == CountedOver::HoursOfDay ? "시간" : "기간";
    chart.categories = Categories(result);
    // The cells of the hours are indexed by the hour itself, while the categories start at the
    // first one asked for: from 9 to 11, category 0 reads cell 9. Units start at cell 0.
    const std::size_t first = condition.Over() == CountedOver::HoursOfDay ? static_cast<std::size_t>(HoursOf(condition).first) : 0;
    std::int64_t sum = 0;
    for (std::size_t target = 0; target < condition.targets.size(); ++target) {
        ChartSeries& series = chart.series.emplace_back();
        series.name = condition.targets[target].name;
        for (std::size_t i = 0; i < chart.categories.size(); ++i) {
            series.values.push_back(result.CallsOf(target)[first + i].Of(direction));
            sum += series.values.back();
        }
    }
    // Per point drawn: 2 targets over 3 days with 60 calls give 10. By hours this differs from the
    // table, which divides by the targets alone. Over the whole period no average is set.
    if (condition.Over() != CountedOver::WholePeriod) chart.average = Average(sum, chart.series.size() * chart.categories.size());
    return chart;
}
