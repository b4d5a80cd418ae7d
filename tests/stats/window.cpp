/*
 * Opens the statistics window as a logged-in user and checks which section shows, how the types
 * button is labelled and which dialogs the free functions open. The tests click buttons as a user
 * would and then look at the child windows or count the open dialogs. Rights are set in the store
 * between two clicks on the same window, so they must be looked up at each click.
 */
#include "stats/intro/CESStatsIntro.h"
#include "stats/Tallybook.h"
#include "stats/window/CESStatsView.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/windows.h"
#include "uibase/dialog/opendialogs.h"

#include <gtest/gtest.h>

namespace {

constexpr int typesButton = 1035;

struct StatisticsWindow : testing::Test {
    ~StatisticsWindow() override { CloseOpenDialogs(); }
    bool ShowsIntro() const {
        // Only direct children are searched, and the first intro page found decides; without one
        // the answer is false.
        for (CWnd* page = window->GetWindow(GW_CHILD); page; page = page->GetWindow(GW_HWNDNEXT))
            if (dynamic_cast<CESStatsIntro*>(page)) return page->IsWindowVisible();
        return false;
    }

    LoggedInUser user;
    CESStatsView* window = nullptr;
};

TEST_F(StatisticsWindow, ShowsItsSectionsToWhoMaySeeThem) {
    window = OpenDialog<CESStatsView>();
    EXPECT_TRUE(ShowsIntro());
    BoxReader boxes;
    // Without the right, the click brings one message box and the intro stays. The count is read
    // straight after the click, so the box must have been answered by then.
    SetCallStatsManager(LoggedInUser::id, 0);
    Click(*window, typesButton);
    EXPECT_EQ(boxes.texts.size(), 1u);
    EXPECT_TRUE(ShowsIntro());
    SetCallStatsManager(LoggedInUser::id, 1);
    Click(*window, typesButton);
    EXPECT_FALSE(ShowsIntro());
    Click(*window, CESStatsView::IntroButton);
    EXPECT_TRUE(ShowsIntro());
}

TEST_F(StatisticsWindow, CallsTheTypesWhatTheCompanyCallsThem) {
    user.ChangeCompany([](Company& company) { company["company"].entries.front().Set("counselling-type-name", "통화결과"); });
    window = OpenDialog<CESStatsView>();
    // Polled, because the label need not be there yet when OpenDialog returns.
    EXPECT_TRUE(Until([&] {
        CString text;
        return *ButtonGetText(window->GetDlgItem(typesButton), &text) == "통화결과";
    }));
}

TEST_F(StatisticsWindow, OpensWhatItsPagesOpenForOthersToo) {
    const auto opened = [] { return AllOpen<CESBaseDlgEx>().size(); };
    const auto all = {ShowCallStatsFindGroup,    ShowCallStatsFindUser1,  ShowCallStatsFindDirectNum,
                      ShowCallStatsFindCallback, ShowCallStatsFindResult, ShowCallStatsFindUser};
    EXPECT_EQ(ShowCallStatsFindGroup(), 1);
    EXPECT_EQ(opened(), 0u) << "there is no page";
    ShowCallStats();
    // The second round must open nothing new: after each round the count is 1 + 6 + 6 = 13,
    // although the eight page values from -1 to 6 all return 1.
    for (int again = 0; again < 2; ++again) {
        for (int page = -1; page <= 6; ++page) EXPECT_EQ(ShowCallStatsOption(page), 1);
        EXPECT_EQ(ShowCallStatsFindCustomerGroup(), 1);
        for (const auto show : all) EXPECT_EQ(show(), 1);
        EXPECT_EQ(opened(), 1 + 6 + all.size());
    }
}

}  // namespace
