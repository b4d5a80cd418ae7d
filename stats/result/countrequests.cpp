/*
 * Writes a search as the requests that ask the server for its counts. A head with the company, the
 * period, the wanted results and the option is completed first; then each target is added as a
 * row. When a request is full, a fresh copy of the head takes the next targets, so each request
 * can be answered by itself.
 */
#include "stats/result/countrequests.h"

#include "stats/condition/units.h"

#include <algorithm>

using namespace callcounts;

namespace {

template <class Code>
CString CodeOf(Code value) {
    // Codes count from 1, enumerators from 0: the first one is sent as "1".
    return std::to_string(static_cast<int>(value) + 1);
}

template <std::size_t count>
void Mark(TrWriter& request, const std::array<bool, count>& marks) {
    // Each mark has its own group, at the index of its quarter or weekday. Groups that are not
    // chosen are not written at all.
    for (std::size_t i = 0; i < count; ++i)
        if (marks[i]) request.Text(detail.InGroup(static_cast<int>(i), detailLength), "1");
}

void WriteOption(TrWriter& request, const StatsCondition& condition) {
    request.Text(option, CodeOf(condition.option));
    switch (condition.option) {
        case StatsOption::WholePeriod: break;
        case StatsOption::Quarters: Mark(request, condition.quarters); break;
        case StatsOption::Weekdays: Mark(request, condition.weekdays); break;
        case StatsOption::Hours: {
            const HourRange range = HoursOf(condition);
            // Here the first two groups hold the first and the last hour instead of marks.
            request.Number(detail, range.first).Number(detail.InGroup(1, detailLength), range.last);
            break;
        }
    }
}

CString ResultMarks(const CallResults& wanted) {
    // The first place stands for all results and is set when none is chosen; result i has place i
    // + 1. With only the second one chosen this gives "001000000". There is room for eight
    // results.
    CString marks = "000000000";
    if (std::ranges::none_of(wanted, std::identity())) marks.SetAt(0, '1');
    for (std::size_t i = 0; i < wanted.size(); ++i)
        if (wanted[i]) marks.SetAt(static_cast<int>(i) + 1, '1');
    return marks;
}

}  // namespace

std::deque<TrRequest> CountRequests(CountedBy by, const StatsCondition& condition, const CString& company, HWND replyTo) {
    const Layout layout = LayoutOf(by, condition.Over());
    TrRequest head(layout.code, layout.targets.first + layout.targets.behind, replyTo);
    head.Text(companyId, company).Text(unit, CodeOf(condition.unit));
    head.Text(from, UnitField(condition.unit, condition.from)).Text(to, UnitField(condition.unit, condition.to));
    if (layout.hasResults) head.Text(results, ResultMarks(condition.results));
    WriteOption(head, condition);

    // The head must be complete here, as nothing is added to it later. Without targets, one
    // request without rows remains.
    std::deque<TrRequest> requests = {head};
    for (const StatsTarget& target : condition.targets) {
        if (!requests.back().HasRoom(layout.targets)) requests.push_back(head);
        requests.back().AddRow(layout.targets).Text(layout.target, target.id);
    }
    return requests;
}
