/*
 * Lays out the result of a search as a table. CountTable has a row for each target and unit with
 * the counts of the directions side by side; HourTable has a row for each target with a column for
 * each hour, in one direction. Both begin with the same kind of columns and cells, and both end
 * with a sum and an average row. Heads and cells are made separately and only appended, so their
 * number and order have to match.
 */
#include "stats/result/StatsTable.h"

#include "common/formatting.h"
#include "stats/condition/units.h"

#include <algorithm>

namespace {

using Cells = std::vector<CString>;

// The columns that differ with what is counted by. Widths are percents.
struct Look {
    std::vector<const char*> names;
    // The name width counts once for each name, the date width twice, and the count width for each
    // direction shown. For numbers that is 5 + 2 * 15 + 2 * 15 + 2 * 10 + 15 = 100.
    int number, name, date, count, sum;
};

// The value of CountedBy is the index, so the entries have to follow the order of its enumerators.
// The one for call-backs leaves its sum width unused, as it has a single count column: 20 + 20 +
// 40 + 20 = 100.
const Look& LookOf(CountedBy by) {
    static const Look looks[] = {
        {{"그룹명"}, 10, 20, 20, 10, 10},   {{"사용자명"}, 10, 15, 20, 10, 15},   {{"대표번호", "대표번호명"}, 5, 15, 15, 10, 15},
        {{"사용자명"}, 20, 20, 20, 20, 20}, {{"상담코드명"}, 10, 30, 15, 10, 10},
    };
    return looks[static_cast<int>(by)];
}

std::vector<GridColumn> FirstColumns(CountedBy by, int number, int name, int date) {
    std::vector<GridColumn> columns = {{.head = "순번", .rate = number}};
    for (const char* head : LookOf(by).names) columns.push_back({.head = head, .rate = name});
    columns.push_back({.head = "시작일", .rate = date});
    columns.push_back({.head = "종료일", .rate = date});
    return columns;
}

// Numbers have two names in LookOf and therefore need two cells here, the formatted number and its
// name; the others have one. The row counts from 0 and is shown from 1.
Cells FirstCells(const StatsResult& result, std::size_t target, std::size_t row, const CString& from, const CString& to) {
    const StatsTarget& shown = result.Condition().targets[target];
    if (result.By() != CountedBy::Number) return {std::to_string(row + 1), shown.name, from, to};
    return {std::to_string(row + 1), FormattedField(shown.id, FieldPhoneNumber), shown.name, from, to};
}

// The sum and the average row, empty but for their names.
std::pair<Cells, Cells> SummaryCells(const StatsTable& table) {
    // As wide as the table's columns, so this has to be called after the last column has been
    // added.
    Cells sum(table.columns.size()), average(table.columns.size());
    sum[0] = "합계";
    average[0] = "평균";
    return {sum, average};
}

// Call-backs have one count, the others three. CountTable adds as many columns, and in the same
// order; a change here needs one there.
std::vector<std::int64_t> ShownCounts(CountedBy by, const CallCounts& calls) {
    if (by == CountedBy::CallbackLine) return {calls.received};
    return {calls.received, calls.sent, calls.received + calls.sent};
}

StatsTable CountTable(const StatsResult& result) {
    const StatsCondition& condition = result.Condition();
    const CountedBy by = result.By();
    const Look& look = LookOf(by);
    StatsTable table{.columns = FirstColumns(by, look.number, look.name, look.date), .rows = {}};
    if (by == CountedBy::CallbackLine) {
        table.columns.push_back({.head = "콜백건수", .rate = look.count, .isCount = true});
    } else {
        table.columns.push_back({.head = "수신건수", .rate = look.count, .isCount = true});
        table.columns.push_back({.head = "발신건수", .rate = look.count, .isCount = true});
        table.columns.push_back({.head = "건수합계", .rate = look.sum, .isCount = true});
    }

    for (std::size_t target = 0; target < condition.targets.size(); ++target) {
        const std::vector<CallCounts>& calls = result.CallsOf(target);
        for (std::size_t i = 0; i < calls.size(); ++i) {
            // Without units there is one cell for each target, and the dates are those of the
            // whole search. Otherwise a row covers one unit, which is both its start and its end.
            const bool isWhole = result.Units().empty();
            const CString from = UnitLabel(condition.unit, isWhole ? condition.from : result.Units()[i]);
            const CString to = isWhole ? UnitLabel(condition.unit, condition.to) : from;
            // The size is read before the row is added, so it is the new row's own index, and the
            // numbering runs on across the targets.
            Cells& row = table.rows.emplace_back(FirstCells(result, target, table.rows.size(), from, to));
            for (const std::int64_t count : ShownCounts(by, calls[i])) row.push_back(ShownCount(count));
        }
    }

    auto [sum, average] = SummaryCells(table);
    const std::vector<std::int64_t> totals = ShownCounts(by, result.Total());
    // The counts are the last columns: of 7 columns with 3 totals, they start at index 4.
    const std::size_t first = table.columns.size() - totals.size();
    for (std::size_t i = 0; i < totals.size(); ++i) {
        sum[first + i] = ShownCount(totals[i]);
        // An average per row, not per target: 2 targets over 3 days make 6 rows, so 60 calls give
        // 10. The summary rows must not be in the table yet, or they would be counted too.
        average[first + i] = ShownCount(Average(totals[i], table.rows.size()));
    }
    table.rows.push_back(std::move(sum));
    table.rows.push_back(std::move(average));
    return table;
}

const char* HourHead(int hour) {
    // Made once and kept, because the columns hold plain pointers into these strings. Hour 9 gives
    // "09ㅡ10".
    static const std::vector<CString> heads = [] {
        std::vector<CString> all;
        for (int each = 0; each < callcounts::hours; ++each) all.push_back(CString::Formatted("%02dㅡ%02d", each, each + 1));
        return all;
    }();
    return heads[hour];
}

// A few hours share the whole width; many are scrolled.
void AddHourColumns(StatsTable& table, const HourRange& hours) {
    constexpr int narrowest = 5, all = 100;
    // Call this when all other columns are in place, since it shares out what they leave. With one
    // name column they take 39, which leaves 61: three hours get 20 each and the first name column
    // the remaining 1. For 24 hours 61 / 24 is only 2, so each gets 5 and the table grows wider
    // than 100. The range must hold at least one hour, as its length is the divisor.
    int spare = all;
    for (const GridColumn& column : table.columns) spare -= column.rate;
    const int count = hours.last - hours.first + 1, width = std::max(narrowest, spare / count);
    table.columns[1].rate += std::max(0, spare - width * count);
    for (int hour = hours.first; hour <= hours.last; ++hour)
        table.columns.push_back({.head = HourHead(hour), .rate = width, .isCount = true});
}

StatsTable HourTable(const StatsResult& result, CallDirection direction) {
    // Indexed by CallDirection: both, received, sent.
    constexpr const char* directions[] = {"수발신", "수신", "발신"};
    const StatsCondition& condition = result.Condition();
    const bool isOfCallbacks = result.By() == CountedBy::CallbackLine;
    const char* shownDirection = isOfCallbacks ? "콜백" : directions[static_cast<int>(direction)];
    const HourRange hours = HoursOf(condition);
    StatsTable table{.columns = FirstColumns(result.By(), 5, 10, 7), .rows = {}};
    table.columns.push_back({.head = isOfCallbacks ? "콜백" : "수발신", .rate = 5});
    table.columns.push_back({.head = "합계", .rate = 5, .isCount = true});
    // Taken before the hour columns follow, while the total is still the last column.
    const std::size_t total = table.columns.size() - 1;
    AddHourColumns(table, hours);

    const CString from = UnitLabel(condition.unit, condition.from), to = UnitLabel(condition.unit, condition.to);
    for (std::size_t target = 0; target < condition.targets.size(); ++target) {
        Cells& row = table.rows.emplace_back(FirstCells(result, target, target, from, to));
        row.push_back(shownDirection);
        row.push_back(ShownCount(result.TotalOf(target).Of(direction)));
        for (int hour = hours.first; hour <= hours.last; ++hour)
            row.push_back(ShownCount(result.CallsOf(target)[hour].Of(direction)));
    }

    // Only the total column gets a sum and an average; the cells below the hours stay empty. With
    // one row for each target, this average is per target.
    auto [sum, average] = SummaryCells(table);
    const std::int64_t calls = result.Total().Of(direction);
    sum[total] = ShownCount(calls);
    average[total] = ShownCount(Average(calls, table.rows.size()));
    table.rows.push_back(std::move(sum));
    table.rows.push_back(std::move(average));
    return table;
}

}  // namespace

CString ShownCount(std::int64_t count) {
    constexpr int longest = 30, thousand = 1000;
    if (count < thousand) return std::to_string(count);
    return FormatThousands(std::to_string(count).c_str(), longest);
}

StatsTable TableOf(const StatsResult& result, CallDirection direction) {
    // The direction matters only by hours; a count table shows the directions side by side
    // whatever was chosen.
    return result.Condition().Over() == CountedOver::HoursOfDay ? HourTable(result, direction) : CountTable(result);
}
