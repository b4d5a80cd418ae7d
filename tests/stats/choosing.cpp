/*
 * Opens the dialogs in which targets for the statistics are chosen, works their controls by
 * messages and checks the targets they hand back. Open shows a dialog with the earlier choice and
 * waits until its button 1027 can be pressed; Save presses it and returns the texts of the message
 * boxes. The callback given on opening puts the result into chosen. Company data is changed before
 * a dialog is opened, so that the dialog loads the changed entries.
 */
#include "stats/choosing/choosing.h"
#include "stats/choosing/CESStatsFind.h"
#include "stats/choosing/CESStatsFindGroup.h"
#include "stats/choosing/CESStatsFindUser1.h"
#include "tests/support/BoxReader.h"
#include "tests/support/LoggedInUser.h"
#include "uibase/dialog/opendialogs.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using testing::ElementsAre;

class Choosing : public testing::Test {
protected:
    Choosing() { page.CreateEx(0, "", "", WS_POPUP, CRect(0, 0, 500, 400), nullptr); }
    // Runs before the members are destroyed, so no dialog is left whose callback would write to a
    // chosen that is gone.
    ~Choosing() override { CloseOpenDialogs(); }

    ChoosingDialog* Open(CountedBy by, const std::vector<StatsTarget>& before) {
        ChooseTargets(by, {page, before, [this](std::vector<StatsTarget> targets) { chosen = std::move(targets); }});
        auto* window = FirstOpen<ChoosingDialog>();
        EXPECT_TRUE(Until([&] { return IsButtonEnabled(window->GetDlgItem(1027)) != 0; }));
        return window;
    }
    std::vector<CString> Save(CWnd* window) {
        // Must exist before the click, so that it is there when the box appears. If none comes in
        // time, the list returned is empty.
        BoxReader boxes;
        window->SendMessage(WM_BUTTON_CLICK, 1027);
        Until([&] { return !boxes.texts.empty(); });
        return boxes.texts;
    }

    LoggedInUser user;
    CWnd page;
    std::vector<StatsTarget> chosen;
};

TEST_F(Choosing, TicksWhatWasChosenByItsWholeId) {
    // This number begins with the whole of the one chosen below, so a comparison by beginning
    // would tick both.
    user.ChangeCompany([](Company& company) { company["counted-numbers"].FindOrAdd("key", "3").Set("number", "02158810001"); });
    const struct {
        CountedBy by;
        StatsTarget target;
    } cases[] = {{CountedBy::Number, {"0215881000", "매장"}},
                 {CountedBy::CounsellingType, {"00002", "검안 예약"}},
                 {CountedBy::CallbackLine, {"00000000014", "강누리"}},
                 {CountedBy::Department, {DepartmentId("01", "001"), "안경테"}},
                 {CountedBy::User, {"00000000012", "이바다"}}};
    for (const auto& [by, target] : cases) {
        // Otherwise the targets of the case before could pass for the result of this one.
        chosen.clear();
        EXPECT_THAT(Save(Open(by, {target})), ElementsAre("저장되었습니다."));
        EXPECT_THAT(chosen, ElementsAre(target));
        EXPECT_EQ(FirstOpen<ChoosingDialog>(), nullptr);
    }
}

TEST_F(Choosing, OffersWhatComesInSeveralBlocks) {
    constexpr int many = 250;
    user.ChangeCompany([](Company& company) {
        // Keys run from 100 to 349, away from the small ones in use. Each department gets a parent
        // of its own, 001 to 250, so that no two share an id.
        for (int i = 0; i < many; ++i) {
            company["counted-numbers"].FindOrAdd("key", CString::Formatted("%d", 100 + i)).Set("number", std::to_string(7000 + i));
            Entry& department = company["counted-departments"].FindOrAdd("key", CString::Formatted("%d", 100 + i));
            department.Set("code", "02");
            department.Set("parent", CString::Formatted("%03d", i + 1));
        }
    });
    CWnd* numbers = Open(CountedBy::Number, {});
    EXPECT_EQ(GridworkGetRowCount(numbers->GetDlgItem(CESStatsFind::List)), many + 2);
    // FirstOpen would otherwise find this dialog again when the next one is opened.
    numbers->DestroyWindow();
    EXPECT_EQ(TreeGetCount(Open(CountedBy::Department, {})->GetDlgItem(CESStatsFindGroup::Tree)), many + 5);
}

// Users 11 and 12 now share a name, so a number in brackets is added to each, while 13 keeps the
// plain name. The targets go in without names, so the names in the result come from the dialog.
TEST_F(Choosing, TellsUsersOfOneNameApart) {
    user.ChangeCompany([](Company& company) { company["users"].FindOrAdd("key", "12").Set("name", "김하늘"); });
    const std::vector<StatsTarget> twins = {{"00000000011", ""}, {"00000000012", ""}, {"00000000013", ""}};
    const auto expected = ElementsAre(StatsTarget{"00000000011", "김하늘 (601)"}, StatsTarget{"00000000012", "김하늘 (602)"},
                                      StatsTarget{"00000000013", "박소리"});
    Save(Open(CountedBy::User, twins));
    EXPECT_THAT(chosen, expected);

    ChooseAmongLines({page, twins, [this](std::vector<StatsTarget> targets) { chosen = std::move(targets); }});
    ASSERT_TRUE(Until([&] { return IsButtonEnabled(FirstOpen<CESStatsFind>()->GetDlgItem(1027)) != 0; }));
    // Emptied after the first dialog, whose result is the same and would hide a failure of the
    // second.
    chosen.clear();
    Save(FirstOpen<CESStatsFind>());
    EXPECT_THAT(chosen, expected);
}

TEST_F(Choosing, EndsWithItsPage) {
    Open(CountedBy::Number, {});
    page.DestroyWindow();
    EXPECT_EQ(FirstOpen<ChoosingDialog>(), nullptr);
}

TEST_F(Choosing, AddsUsersOfOneDepartmentToThoseOfAnother) {
    using C = CESStatsFindUser1;
    CWnd* window = Open(CountedBy::User, {{"00000000011", "김하늘"}});
    CWnd *tree = window->GetDlgItem(C::Tree), *users = window->GetDlgItem(C::Users);
    // The root stands for the company, so the second department is the sibling of its first child.
    const HTREEITEM company = TreeGetRootItem(tree), second = TreeGetNextSiblingItem(tree, TreeGetChildItem(tree, company));
    TreeSelectItem(tree, second);
    // The department's users arrive only after the selection; ticking a row before that would find
    // none.
    ASSERT_TRUE(Until([&] { return GridworkGetRowCount(users) == 1; }));
    GridworkSetBodyCheckBox(users, 0, 0, 1, 0);
    // Pressed twice on purpose: the user must still appear only once in the result, behind the one
    // chosen before.
    window->SendMessage(WM_BUTTON_CLICK, C::AddButton);
    window->SendMessage(WM_BUTTON_CLICK, C::AddButton);
    Save(window);
    EXPECT_THAT(chosen, ElementsAre(StatsTarget{"00000000011", "김하늘"}, StatsTarget{"00000000013", "박소리"}));
}

}  // namespace
