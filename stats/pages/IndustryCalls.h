#pragma once

#include "controls/chart/ChartData.h"
#include "stats/result/StatsResult.h"
#include "stats/result/StatsTable.h"

struct IndustryNames {
    CString company, group, industry;
};

// The calls of a company, and those of all companies of its industry together.
struct IndustryCalls {
    struct Callers {
        CallCounts calls{};
        std::int64_t companies = 0, users = 0;

        CallCounts OfCompany() const;  // on average
        CallCounts OfUser() const;
    };

    IndustryCalls() = default;
    explicit IndustryCalls(const TrReply& reply);

    Callers company, industry;
};

StatsTable TableOf(const IndustryCalls& calls, const IndustryNames& names, const StatsCondition& searched);
std::vector<ChartData> ChartsOf(const IndustryCalls& calls, const IndustryNames& names, const StatsCondition& searched);
