#include "stats/Tallybook.h"

#include "stats/options/CESStatsOptionPopup.h"
#include "stats/organisation/CESstatsDirect.h"
#include "stats/organisation/CESStatsGroup.h"
#include "stats/organisation/CESStatsJobKind.h"
#include "stats/window/CESStatsView.h"
#include "uibase/dialog/opendialogs.h"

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
