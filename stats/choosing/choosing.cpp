#include "stats/choosing/choosing.h"

#include "stats/choosing/CESStatsFind.h"
#include "stats/choosing/CESStatsFindGroup.h"
#include "stats/choosing/CESStatsFindUser1.h"
#include "uibase/dialog/opendialogs.h"

#include <algorithm>

void ChooseTargets(CountedBy by, CWnd& page, const std::vector<StatsTarget>& chosen,
                   std::function<void(std::vector<StatsTarget>)> take) {
    const std::vector<ChoosingDialog*> open = AllOpen<ChoosingDialog>();
    const auto ofPage = std::ranges::find_if(open, [&](const ChoosingDialog* each) { return each->IsOf(page); });
    if (ofPage != open.end()) return ShowAgain(**ofPage);
    const TargetChoice choice{page, chosen, std::move(take)};
    if (const TargetList* list = TargetListOf(by))
        OpenDialog<CESStatsFind>(*list, choice);
    else if (by == CountedBy::Department)
        OpenDialog<CESStatsFindGroup>(choice);
    else
        OpenDialog<CESStatsFindUser1>(choice);
}
