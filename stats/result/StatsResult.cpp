/*
 * Collects the counts of a search in a grid with a row for each target and a cell for each unit or
 * hour, or just one for the whole period. The constructor sizes the grid from the condition, Add
 * fills it from each block of the answer, and the totals are summed from it on demand. What
 * matches no target or cell is dropped.
 */
#include "stats/result/StatsResult.h"

#include "stats/condition/units.h"

#include <algorithm>
#include <numeric>

namespace {

// A department's own code has two digits; what stands before them differs with the search.
CString TargetOf(const TrRow& row, Field key, CountedBy by) {
    // From "00112345" the first five characters give "12" and the rest "345". Trimming comes
    // before Right, so "12   345" gives the same two parts.
    constexpr int ownCode = 5;
    const CString text = row.Text(key);
    return by == CountedBy::Department ? DepartmentId(text.Left(ownCode).TrimRight().Right(2), text.Mid(ownCode)) : text;
}

}  // namespace

std::int64_t CallCounts::Of(CallDirection direction) const {
    // Each part is left out only for the opposite direction, so Both adds the two: 3 received and
    // 2 sent give 5, 3 or 2.
    return (direction == CallDirection::Sent ? 0 : received) + (direction == CallDirection::Received ? 0 : sent);
}

CallCounts& CallCounts::operator+=(const CallCounts& other) {
    received += other.received;
    sent += other.sent;
    return *this;
}

std::int64_t Average(std::int64_t sum, std::size_t count) {
    return count == 0 ? 0 : sum / static_cast<std::int64_t>(count);
}

StatsResult::StatsResult(CountedBy by, StatsCondition condition) : m_by(by), m_condition(std::move(condition)) {
    // The parameter has been moved from by now; only the member may be read here.
    const CountedOver over = m_condition.Over();
    if (over == CountedOver::EachUnit || over == CountedOver::TwoUnits) m_units = UnitKeysOf(m_condition);
    // By hours there is a cell for every hour of the day, even if few were asked for, so that the
    // hour itself is the index.
    const std::size_t counts = over == CountedOver::HoursOfDay    ? callcounts::hours
                               : over == CountedOver::WholePeriod ? 1
                                                                  : m_units.size();
    m_calls.assign(m_condition.targets.size(), std::vector<CallCounts>(counts));
    // If two targets have the same id, the later one gets the calls.
    for (std::size_t i = 0; i < m_condition.targets.size(); ++i) m_targets[m_condition.targets[i].id] = i;
}

void StatsResult::Add(const TrReply& reply) {
    const callcounts::Layout layout = callcounts::LayoutOf(m_by, m_condition.Over());
    for (const TrRow& row : reply.Rows(layout.rows)) AddRow(row, layout);
}

// Call-backs are told by the name of their line. The key helps where several have it.
std::size_t StatsResult::PlaceOf(const TrRow& row, const callcounts::Layout& layout) const {
    const std::vector<StatsTarget>& targets = m_condition.targets;
    if (m_by == CountedBy::CallbackLine) {
        const auto named = std::ranges::find(targets, row.Text(layout.name), &StatsTarget::name);
        if (named != targets.end()) return static_cast<std::size_t>(named - targets.begin());
    }
    // Also reached by a call-back line whose name is not among the targets. The number of targets
    // stands for "none"; AddRow can compare it with m_calls.size(), as the constructor makes both
    // equal.
    const auto known = m_targets.find(TargetOf(row, layout.key, m_by));
    return known == m_targets.end() ? targets.size() : known->second;
}

void StatsResult::AddRow(const TrRow& row, const callcounts::Layout& layout) {
    // Set before the row is matched: even a row of an unknown target means that the server had
    // something.
    m_hasCounts = true;
    const std::size_t target = PlaceOf(row, layout);
    if (target == m_calls.size()) return;
    std::vector<CallCounts>& calls = m_calls[target];
    const auto read = [&](int group) {
        CallCounts counts{.received = row.LongNumber(layout.received.InGroup(group, layout.hourLength))};
        // A layout without sent calls has width 0 here, and the count stays 0.
        if (layout.sent.width > 0) counts.sent = row.LongNumber(layout.sent.InGroup(group, layout.hourLength));
        return counts;
    };
    if (layout.firstHour.width > 0) {  // there may be calls of hours that nobody asked for
        const HourRange hours = HoursOf(m_condition);
        // Hours outside the range keep their zeros, so the totals hold only what was asked for.
        // Cells are assigned, not added to: a later row for the same cell replaces the earlier
        // one.
        for (int hour = hours.first; hour <= hours.last; ++hour) calls[hour] = read(hour);
        return;
    }
    CString unit = row.Text(layout.unit);
    unit.Remove('/');
    // Over the whole period m_units is empty, so the place is 0 and the only cell takes the row.
    // Otherwise a unit that is not found gives m_units.size(), which is past the last cell, and
    // the row is dropped.
    const auto place = static_cast<std::size_t>(std::ranges::find(m_units, unit) - m_units.begin());
    if (place < calls.size()) calls[place] = read(0);
}

CallCounts StatsResult::TotalOf(std::size_t target) const {
    CallCounts total;
    for (const CallCounts& calls : m_calls[target]) total += calls;
    return total;
}

CallCounts StatsResult::Total() const {
    CallCounts total;
    for (std::size_t i = 0; i < m_calls.size(); ++i) total += TotalOf(i);
    return total;
}
