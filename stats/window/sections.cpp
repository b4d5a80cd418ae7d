#include "stats/sections/CESStatsSection.h"
#include "stats/window/StatsSection.h"

// Their buttons stand in the form of the statistics window.
const std::vector<StatsSection>& StatsSections() {
    static const std::vector<StatsSection> sections = {
        {1033, "회사", MakeCompanySection},
        {1035, "상담유형", MakeCounsellingSection},
        {1036, "업종", MakeIndustrySection},
    };
    return sections;
}
