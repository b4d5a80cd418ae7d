#pragma once

#include "common/keys.h"
#include "stats/condition/StatsCondition.h"
#include "transactions/TrReply.h"

#include <cstdint>
#include <map>

enum class CallDirection { Both, Received, Sent };

struct CallCounts {
    std::int64_t received = 0, sent = 0;

    std::int64_t Of(CallDirection direction) const;
    CallCounts& operator+=(const CallCounts& other);
};

std::int64_t Average(std::int64_t sum, std::size_t count);  // whole calls; of none: 0

// The calls that a search has found for each of its targets: over the whole period, in each of its units, or in each hour of the
// day. Tables, charts and sums are drawn from it.
class StatsResult {
public:
    StatsResult(CountedBy by, StatsCondition condition);
    void Add(const TrReply& reply);  // one of the blocks that the answer comes in

    bool IsEmpty() const { return !m_hasCounts; }  // the server has nothing about any of them
    CountedBy By() const { return m_by; }
    const StatsCondition& Condition() const { return m_condition; }
    const std::vector<CString>& Units() const { return m_units; }  // their keys; none for the others

    const std::vector<CallCounts>& CallsOf(std::size_t target) const { return m_calls[target]; }
    CallCounts TotalOf(std::size_t target) const;
    CallCounts Total() const;

private:
    std::size_t PlaceOf(const TrRow& row, const callcounts::Layout& layout) const;  // among the targets; their number: none
    void AddRow(const TrRow& row, const callcounts::Layout& layout);

    CountedBy m_by;
    StatsCondition m_condition;
    std::vector<CString> m_units;
    std::map<CString, std::size_t, KeyOrder> m_targets;
    std::vector<std::vector<CallCounts>> m_calls;
    bool m_hasCounts = false;
};
