#include "stats/Tallybook.h"

#include "stats/window/CESStatsView.h"
#include "uibase/dialog/opendialogs.h"

void DestroyTallybook() {
    CloseOpenDialogs();
}

int ShowCallStats() {
    if (auto* open = FirstOpen<CESStatsView>())
        ShowAgain(*open);
    else
        OpenDialog<CESStatsView>();
    return 1;
}
