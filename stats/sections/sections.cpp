#include "stats/calls/CESStatsDetailCall.h"
#include "stats/pages/CESCountPage.h"
#include "stats/pages/CESIndustryPage.h"
#include "stats/sections/CESStatsSection.h"

namespace {

template <CountedBy by>
CESBaseDlgEx* CountPage(const CounsellingTypes&) {
    return new CESCountPage(by);
}

CESBaseDlgEx* IndustryPage(const CounsellingTypes&) {
    return new CESIndustryPage;
}

CESBaseDlgEx* CallPage(const CounsellingTypes& types) {
    return new CESStatsDetailCall(types);
}

}  // namespace

const std::vector<StatsSection>& StatsSections() {
    constexpr short users = 1;
    static const std::vector<StatsSection> sections = {
        {StatsSection::Company,
         {{"그룹", CountPage<CountedBy::Department>},
          {"사용자", CountPage<CountedBy::User>},
          {"대표번호", CountPage<CountedBy::Number>},
          {"콜백", CountPage<CountedBy::CallbackLine>},
          {"세부내역", CallPage}},
         users},
        {StatsSection::Types, {{"상담유형", CountPage<CountedBy::CounsellingType>}, {"세부내역", CallPage}}},
        {StatsSection::Industry, {{"업종", IndustryPage}}},
    };
    return sections;
}
