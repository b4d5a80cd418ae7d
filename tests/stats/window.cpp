#include "stats/intro/CESStatsIntro.h"
#include "stats/window/CESStatsView.h"
#include "tests/support/BoxReader.h"
#include "tests/support/LoggedInUser.h"
#include "uibase/dialog/opendialogs.h"

#include <gtest/gtest.h>

namespace {

constexpr int typesButton = 1035;

struct StatisticsWindow : testing::Test {
    ~StatisticsWindow() override { CloseOpenDialogs(); }
    bool ShowsIntro() const {
        for (CWnd* page = window->GetWindow(GW_CHILD); page; page = page->GetWindow(GW_HWNDNEXT))
            if (dynamic_cast<CESStatsIntro*>(page)) return page->IsWindowVisible();
        return false;
    }
    void Press(int button) { window->SendMessage(WM_BUTTON_CLICK, static_cast<WPARAM>(button)); }

    LoggedInUser user;
    CESStatsView* window = nullptr;
};

TEST_F(StatisticsWindow, ShowsItsSectionsToWhoMaySeeThem) {
    window = OpenDialog<CESStatsView>();
    EXPECT_TRUE(ShowsIntro());
    BoxReader boxes;
    SetCallStatsManager(LoggedInUser::id, 0);
    Press(typesButton);
    EXPECT_EQ(boxes.texts.size(), 1u);
    EXPECT_TRUE(ShowsIntro());
    SetCallStatsManager(LoggedInUser::id, 1);
    Press(typesButton);
    EXPECT_FALSE(ShowsIntro());
    Press(CESStatsView::IntroButton);
    EXPECT_TRUE(ShowsIntro());
}

TEST_F(StatisticsWindow, CallsTheTypesWhatTheCompanyCallsThem) {
    user.ChangeCompany([](Company& company) { company["company"].entries.front().Set("counselling-type-name", "통화결과"); });
    window = OpenDialog<CESStatsView>();
    EXPECT_TRUE(Until([&] {
        CString text;
        return *ButtonGetText(window->GetDlgItem(typesButton), &text) == "통화결과";
    }));
}

}  // namespace
