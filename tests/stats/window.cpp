#include "stats/Tallybook.h"
#include "stats/window/CESStatsView.h"
#include "tests/support/LoggedInUser.h"
#include "uibase/dialog/opendialogs.h"

#include <gtest/gtest.h>

namespace {

TEST(StatisticsWindow, OpensOnce) {
    LoggedInUser user;
    OpenDialog<CESStatsView>();
    EXPECT_EQ(AllOpen<CESStatsView>().size(), 1u);
    CloseOpenDialogs();
}

}  // namespace
