/*
 * Drives a row of tabs through its Tab functions, the mouse and the keyboard, and checks which tab
 * is current, what the owner is told and which page can be seen. Pages come either from a factory
 * given with the tab or from a library that is loaded by name. The fixture makes a new row with
 * its owner for each test; pages made by a factory report to a list outside the fixture, which the
 * test empties as it reads.
 */
#include "controls/tab/Pagerow.h"
#include "platform/system/paths.h"
#include "store/Ledgerbase.h"
#include "tests/controls/FieldsOwner.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <utility>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Lies outside the class because the tabs create the pages themselves, so a test has no page at
// hand to ask.
std::vector<UINT> pageTold;

class Page : public CWnd {
protected:
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        // WM_INITIALUPDATE has a number below WM_APP and has to be named to get into the list.
        if (message >= WM_APP || message == WM_INITIALUPDATE) pageTold.push_back(message);
        if (message == WM_TAB_PAGESHOW || message == WM_TAB_PAGEHIDE) {
            // Looks at the moment of the message: the page must be visible already when it hears
            // of being shown, and hidden already when it hears of being hidden.
            EXPECT_EQ(IsWindowVisible(), message == WM_TAB_PAGESHOW);
        }
        return CWnd::WindowProc(message, wParam, lParam);
    }
};

class Tabs : public testing::Test {
protected:
    void SetUp() override {
        owner.Put(tabs);
        TabSetControlFont(tabs, 9, "");
    }
    void TearDown() override { DestroyPagerowCtrl(tabs); }

    FieldsOwner owner;
    // Has to stay below the owner, since members are set up in this order and the owner's address
    // is used here.
    CWnd* tabs = CreatePagerowCtrl(&owner);
};

TEST_F(Tabs, TellWhenAnotherOneIsCurrent) {
    constexpr int first = 20, second = 100;
    for (const char* caption : {"a", "b", "c"}) TabInsertNormal(tabs, caption, 1);
    // Inserting a tab doesn't choose it, so there is no current one yet.
    EXPECT_EQ(TabGetCurrentTab(tabs), -1);
    const struct {
        const char* what;
        std::function<void()> act;
        std::vector<Heard> sent;
    } cases[] = {
        {"click",
         [&] {
             Click(*tabs, {second, 10});
         },
         {{WM_TAB_SELCHANGE, 1}}},
        {"same again",
         [&] {
             Click(*tabs, {second, 10});
         },
         {{WM_TAB_RESELECT, 1}}},
        {"before the first",
         [&] {
             Click(*tabs, {5, 10});
         },
         {}},
        {"by the program", [&] { EXPECT_TRUE(TabSetCurSel(tabs, 2)); }, {{WM_TAB_SELCHANGE, 2}}},
        {"the same by the program", [&] { EXPECT_FALSE(TabSetCurSel(tabs, 2)); }, {}},
        {"none such", [&] { EXPECT_FALSE(TabSetCurSel(tabs, 3) || TabSetCurSel(tabs, -1)); }, {}},
        {"first",
         [&] {
             Click(*tabs, {first, 10});
         },
         {{WM_TAB_SELCHANGE, 0}}},
        {"right key", [&] { tabs->SetFocus(), Press(VK_RIGHT); }, {{WM_TAB_SELCHANGE, 1}}},
        {"left keys to the end", [&] { Press(VK_LEFT), Press(VK_LEFT); }, {{WM_TAB_SELCHANGE, 0}}},
    };
    // The cases share one row and build on each other. After the click on the first tab, Right
    // goes to 1; the first Left goes back to 0 and the second finds no tab further left and tells
    // nothing.
    for (const auto& c : cases) {
        owner.Take();
        c.act();
        EXPECT_EQ(owner.Take(), c.sent) << c.what;
    }
    // The last change was from 1 to 0.
    EXPECT_EQ(TabGetPreviousTab(tabs), 1);

    TabSetCurSel(tabs, 2);
    // The current tab is 2. With 1 gone it moves up to 1, and 2 is no longer a valid index for the
    // next call.
    EXPECT_TRUE(TabDeleteTab(tabs, 1));
    EXPECT_FALSE(TabDeleteTab(tabs, 2));
    EXPECT_EQ(TabGetCurrentTab(tabs), 1) << "the same tab as before";
    TabDeleteAllTab(tabs);
    EXPECT_EQ(TabGetTabCount(tabs), 0);
    EXPECT_EQ(TabGetPreviousTab(tabs), -1);
}

TEST_F(Tabs, ShowThePageOfTheCurrentOne) {
    const auto told = [] { return std::exchange(pageTold, {}); };
    tabs->MoveWindow(20, 20, 200, 100);
    TabInsertClass(
        tabs, "page", []() -> std::unique_ptr<CWnd> { return std::make_unique<Page>(); }, 1);
    TabInsertNormal(tabs, "none", 1);
    // The page is made and opened on insertion, long before its tab is chosen, and stays hidden
    // until then.
    EXPECT_THAT(told(), ElementsAre(WM_SCREEN_SETUP, WM_INITIALUPDATE, WM_SCREEN_OPEN));
    EXPECT_FALSE(TabGetWindow(tabs, 0)->IsWindowVisible());
    TabSetCurSel(tabs, 0);
    EXPECT_THAT(told(), ElementsAre(WM_TAB_PAGESHOW));
    for (const int height : {150, 100}) {
        tabs->MoveWindow(20, 20, 200, height);
        TabSetControlFont(tabs, 9, "");
        // The page keeps 4 pixels from the left, right and bottom edges and starts at 26, under
        // the captions: at height 150 it ends at 146. Going back to 100 shows that it shrinks as
        // well as grows.
        CRect page = TabGetWindow(tabs, 0)->GetWindowRect();
        tabs->ScreenToClient(page);
        EXPECT_EQ(page, CRect(4, 26, 196, height - 4)) << "below the row";
    }
    TabSetCurSel(tabs, 1);
    EXPECT_THAT(told(), ElementsAre(WM_TAB_PAGEHIDE));
    EXPECT_EQ(TabGetCurrentWindow(tabs), nullptr);
}

TEST_F(Tabs, ShowAnotherPageWhenTheCurrentOneGoes) {
    tabs->MoveWindow(20, 20, 200, 100);
    for (const char* caption : {"a", "b", "c"})
        TabInsertClass(
            tabs, caption, []() -> std::unique_ptr<CWnd> { return std::make_unique<Page>(); }, 1);
    TabSetCurSel(tabs, 1);
    owner.Take();
    TabDeleteTab(tabs, 1);
    // The tab that followed moves into index 1 and becomes current, which the owner hears although
    // the number is the same.
    EXPECT_THAT(owner.Take(), ElementsAre(Heard{WM_TAB_SELCHANGE, 1}));
    EXPECT_TRUE(TabGetWindow(tabs, 1)->IsWindowVisible());
    TabDeleteTab(tabs, 0);
    // A tab before the current one went, so the index falls from 1 to 0 but the page shown is
    // still the same and there is nothing to tell.
    EXPECT_THAT(owner.Take(), IsEmpty());
    EXPECT_EQ(TabGetCurrentTab(tabs), 0);
}

TEST_F(Tabs, AllCanBeClickedInANarrowRow) {
    for (int i = 0; i < 8; ++i) TabInsertNormal(tabs, "a long caption", 1);
    // Five pixels from the right edge the last of the eight must be hit, which holds only if all
    // of them are squeezed into the width.
    const int last = tabs->GetClientRect().right - 5;
    Click(*tabs, {last, 10});
    EXPECT_EQ(TabGetCurrentTab(tabs), 7);
}

TEST_F(Tabs, TakePagesFromLibraries) {
    // Takes the folder of the module that contains DeliverAll as the place to look for the
    // libraries.
    ESPATHSetExecPath(FolderOf(ModuleFile(reinterpret_cast<const void*>(&DeliverAll))));
    TabInsertDll(tabs, "left", "TabScreens", 7, 1, 1);
    TabInsertDllNoDestroy(tabs, "kept", "TabScreens", 12, 1, 1);
    TabInsertDll(tabs, "missing", "NoScreens", 1, 1, 1);
    TabSetCurSel(tabs, 0);
    ASSERT_NE(TabGetCurrentWindow(tabs), nullptr);
    // The screen number arrives padded to three digits, 7 as "007"; the library makes it the title
    // of its window.
    EXPECT_EQ(TabGetCurrentWindow(tabs)->GetWindowText(), "007");
    TabSetCurSel(tabs, 1);
    // Leaving the tab destroyed its page. The one inserted with NoDestroy is still there below,
    // after its tab was left too.
    EXPECT_EQ(TabGetWindow(tabs, 0), nullptr);
    TabSetCurSel(tabs, 2);
    // A library that can't be found still gives a tab that can be chosen, just without a page.
    EXPECT_EQ(TabGetCurrentWindow(tabs), nullptr);
    EXPECT_EQ(TabGetWindow(tabs, 1)->GetWindowText(), "012");
}

}  // namespace
