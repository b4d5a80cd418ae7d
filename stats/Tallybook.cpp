#include "stats/Tallybook.h"

#include "stats/options/CESStatsOptionPopup.h"
#include "stats/organisation/CESstatsDirect.h"
#include "stats/organisation/CESStatsGroup.h"
#include "stats/organisation/CESStatsJobKind.h"
#include "stats/window/CESStatsView.h"
#include "uibase/dialog/opendialogs.h"

namespace {

template <class Dialog>
int Open() {
    if (auto* open = FirstOpen<Dialog>())
        ShowAgain(*open);
    else
        OpenDialog<Dialog>();
    return 1;
}

}  // namespace

void DestroyTallybook() {
    CloseOpenDialogs();
}

int ShowCallStats() {
    return Open<CESStatsView>();
}

int ShowOptionPopup() {
    return Open<CESStatsOptionPopup>();
}

int ShowStatsDirect() {
    return Open<CESstatsDirect>();
}

int ShowStatsGroup() {
    return Open<CESStatsGroup>();
}

int ShowStatsJobKind() {
    return Open<CESStatsJobKind>();
}
