#include "controls/combo/Dropsel.h"
#include "controls/edit/Typefield.h"
#include "stats/options/CESStatsOptionPopup.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/windows.h"
#include "uibase/dialog/opendialogs.h"

#include <gtest/gtest.h>

namespace {

using C = CESStatsOptionPopup;

struct PopupOptions : testing::Test {
    ~PopupOptions() override { CloseOpenDialogs(); }
    void Open() {
        window = OpenDialog<C>();
        EXPECT_FALSE(IsButtonEnabled(window->GetDlgItem(C::SaveButton))) << "nothing has been loaded yet";
        ASSERT_TRUE(Until([&] { return IsButtonEnabled(window->GetDlgItem(C::SaveButton)) != 0; }));
    }

    LoggedInUser user;
    C* window = nullptr;
};

TEST_F(PopupOptions, AreKeptAndTakeEffectAtOnce) {
    Open();
    Click(*window, C::KeepsUsual);
    Click(*window, C::Incoming);
    ComboSetCurSel(window->GetDlgItem(C::UsualType), 2);
    EditSetWindowText(window->GetDlgItem(C::Minutes), "45", 1);
    // Has to exist before Save is clicked: its timer reads and answers the box that saving opens.
    BoxReader boxes;
    Click(*window, C::SaveButton);
    ASSERT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_EQ(boxes.texts.front(), "저장되었습니다.");
    // Compared whole, so the five blanks before 45 and the three after it count too.
    const CString kept = "100002121     45   ";
    EXPECT_EQ(GetResultQuestion(LoggedInUser::id), kept);
    Open();
    EXPECT_EQ(ComboGetCurSel(window->GetDlgItem(C::UsualType)), 2);
    EXPECT_TRUE(ButtonGetCurrentState(window->GetDlgItem(C::Incoming)));
}

TEST_F(PopupOptions, AreTheUsualOnesForWhoHasSavedNone) {
    // ChangeCompany restarts the server and logs in again, so the dialog loads the blank value.
    user.ChangeCompany([](Company& company) { company["users"].Find("key", "11")->Set("asks-for-result", ""); });
    Open();
    EXPECT_TRUE(ButtonGetCurrentState(window->GetDlgItem(C::KeepsUsual)));
    EXPECT_TRUE(ButtonGetCurrentState(window->GetDlgItem(C::BothDirections)));
    EXPECT_TRUE(ButtonGetCurrentState(window->GetDlgItem(C::WhenOver)));
}

}  // namespace
