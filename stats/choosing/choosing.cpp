/*
 * Picks the dialog class that suits the kind of target and opens it for the page, or brings back
 * the one the page already has.
 */
#include "stats/choosing/choosing.h"

#include "stats/choosing/CESStatsFind.h"
#include "stats/choosing/CESStatsFindGroup.h"
#include "stats/choosing/CESStatsFindUser1.h"
#include "uibase/dialog/opendialogs.h"

#include <algorithm>

namespace {

template <class Dialog, class... Values>
void OpenFor(const TargetChoice& choice, const Values&... values) {
    const std::vector<Dialog*> open = AllOpen<Dialog>();
    const auto ofPage = std::ranges::find_if(open, [&](const Dialog* each) { return each->IsOf(choice.page); });
    // A window that is found keeps the choice it was opened with; the new choice and values are
    // dropped.
    if (ofPage != open.end()) return ShowAgain(**ofPage);
    OpenDialog<Dialog>(values..., choice);
}

}  // namespace

void ChooseTargets(CountedBy by, const TargetChoice& choice) {
    // Kinds with a list of their own come first; whatever is neither listed nor Department is
    // chosen as users.
    if (const TargetList* list = TargetListOf(by))
        OpenFor<CESStatsFind>(choice, *list);
    else if (by == CountedBy::Department)
        OpenFor<CESStatsFindGroup>(choice);
    else
        OpenFor<CESStatsFindUser1>(choice);
}

void ChooseAmongLines(const TargetChoice& choice) {
    OpenFor<CESStatsFind>(choice, ListOfLines());
}
