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

CESBaseDlgEx& MakeSection(CWnd& window, const std::vector<StatsTab>& tabs, short firstTab, const CounsellingTypes& types) {
    auto* section = new CESStatsSection(tabs, firstTab, types);
    section->Create(&window);
    return *section;
}

}  // namespace

CESBaseDlgEx& MakeCompanySection(CWnd& window, const CounsellingTypes& types) {
    constexpr short users = 1;
    static const std::vector<StatsTab> tabs = {
        {"그룹", CountPage<CountedBy::Department>},
        {"사용자", CountPage<CountedBy::User>},
        {"대표번호", CountPage<CountedBy::Number>},
        {"콜백", CountPage<CountedBy::CallbackLine>},
        {"세부내역", CallPage},
    };
    return MakeSection(window, tabs, users, types);
}

CESBaseDlgEx& MakeCounsellingSection(CWnd& window, const CounsellingTypes& types) {
    static const std::vector<StatsTab> tabs = {{"상담유형", CountPage<CountedBy::CounsellingType>}, {"세부내역", CallPage}};
    return MakeSection(window, tabs, 0, types);
}

CESBaseDlgEx& MakeIndustrySection(CWnd& window, const CounsellingTypes& types) {
    static const std::vector<StatsTab> tabs = {{"업종", IndustryPage}};
    return MakeSection(window, tabs, 0, types);
}
