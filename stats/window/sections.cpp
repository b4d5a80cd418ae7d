#include "stats/window/StatsSection.h"

// Their buttons stand in the form of the statistics window: 1033, 1035 and 1036.
const std::vector<StatsSection>& StatsSections() {
    static const std::vector<StatsSection> sections = {};
    return sections;
}
