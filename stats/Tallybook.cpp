/*
 * Exports the entry points that open the windows of the statistics and pass button presses on to
 * their pages. The Show functions for windows rely on OpenOnce. The others look for pages by type
 * below the first open CESStatsView, pick those that count by the wanted kind and call one of
 * their methods.
 */
#include "stats/Tallybook.h"

#include "stats/options/CESStatsOptionPopup.h"
#include "stats/organisation/CESstatsDirect.h"
#include "stats/organisation/CESStatsGroup.h"
#include "stats/organisation/CESStatsJobKind.h"
#include "stats/pages/CESCountPage.h"
#include "stats/pages/CESIndustryPage.h"
#include "stats/window/CESStatsView.h"
#include "uibase/dialog/opendialogs.h"

namespace {

// Searches depth first, so a page comes before the pages inside it. A null window gives an empty
// list, which lets callers pass the result of a search for a window unchecked.
template <class Page>
std::vector<Page*> PagesWithin(CWnd* window) {
    std::vector<Page*> pages;
    for (CWnd* child = window ? window->GetWindow(GW_CHILD) : nullptr; child; child = child->GetWindow(GW_HWNDNEXT)) {
        if (auto* page = dynamic_cast<Page*>(child)) pages.push_back(page);
        for (Page* page : PagesWithin<Page>(child)) pages.push_back(page);
    }
    return pages;
}

// The action is a pointer to a member, so one loop serves editing options and both ways of
// choosing. Without a matching page nothing runs and the result is still 1.
int ForPage(CountedBy by, void (CESCountPage::*action)()) {
    for (CESCountPage* page : PagesWithin<CESCountPage>(FirstOpen<CESStatsView>()))
        if (page->By() == by) (page->*action)();
    return 1;
}

}  // namespace

int ShowCallStats() {
    return OpenOnce<CESStatsView>(), 1;
}

int ShowOptionPopup() {
    return OpenOnce<CESStatsOptionPopup>(), 1;
}

int ShowStatsDirect() {
    return OpenOnce<CESstatsDirect>(), 1;
}

int ShowStatsGroup() {
    return OpenOnce<CESStatsGroup>(), 1;
}

int ShowStatsJobKind() {
    return OpenOnce<CESStatsJobKind>(), 1;
}

int ShowCallStatsOption(int page) {
    using enum CountedBy;
    // Page 3 has a loop of its own because CESIndustryPage is looked up as a separate type and not
    // by CountedBy. A number outside 0 to 5 does nothing.
    switch (page) {
        case 0: return ForPage(Department, &CESCountPage::EditOptions);
        case 1: return ForPage(User, &CESCountPage::EditOptions);
        case 2: return ForPage(Number, &CESCountPage::EditOptions);
        case 3:
            for (CESIndustryPage* industry : PagesWithin<CESIndustryPage>(FirstOpen<CESStatsView>())) industry->EditOptions();
            return 1;
        case 4: return ForPage(CallbackLine, &CESCountPage::EditOptions);
        case 5: return ForPage(CounsellingType, &CESCountPage::EditOptions);
    }
    return 1;
}

int ShowCallStatsFindGroup() {
    return ForPage(CountedBy::Department, &CESCountPage::ChooseTargets);
}

int ShowCallStatsFindUser1() {
    return ForPage(CountedBy::User, &CESCountPage::ChooseTargets);
}

int ShowCallStatsFindDirectNum() {
    return ForPage(CountedBy::Number, &CESCountPage::ChooseTargets);
}

int ShowCallStatsFindCallback() {
    return ForPage(CountedBy::CallbackLine, &CESCountPage::ChooseTargets);
}

int ShowCallStatsFindResult() {
    return ForPage(CountedBy::CounsellingType, &CESCountPage::ChooseTargets);
}

// Reaches the same pages as ShowCallStatsFindUser1, but calls ChooseAmongLines instead of
// ChooseTargets.
int ShowCallStatsFindUser() {
    return ForPage(CountedBy::User, &CESCountPage::ChooseAmongLines);
}

int ShowCallStatsFindCustomerGroup() {
    return 1;
}
