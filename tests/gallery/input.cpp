/*
 * Drives a ControlsPage with keys and mouse clicks and checks what its controls then show. The
 * fixture creates the page for each test, waits for it to come to the foreground and destroys it
 * afterwards. Input takes effect only some time after it is sent, so the helpers wait through
 * Until for the wanted state instead of reading it once.
 */
#include "tests/gallery/ControlsPage.h"
#include "tests/support/RealInput.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/CPagerowMng.h"
#include "uibase/dialog/CTypefieldMng.h"

#include <gtest/gtest.h>

#include <ranges>

namespace {

using enum ControlsPage::Id;

// Works the page of all controls as its users do.
class ControlsByHand : public testing::Test {
protected:
    ControlsByHand() {
        page->Create();
        page->ShowWindow(SW_SHOW);
        // Keys go to the window in the foreground; typed earlier, they would miss the page.
        Until([&] { return CWnd::GetForegroundWindow() == page; });
    }
    ~ControlsByHand() override { page->DestroyWindow(); }

    CWnd* At(int id) const { return page->GetDlgItem(id); }
    CRect PlaceOf(int id) const { return At(id)->GetWindowRect(); }
    // Climbs from the focused window to the direct child of the page, so a window inside a control
    // counts as that control. Gives 0 if the focus is on the page itself, outside it or nowhere.
    int Focused() const {
        CWnd* window = CWnd::GetFocus();
        while (window && window->GetParent() != page) window = window->GetParent();
        return window ? window->GetDlgCtrlID() : 0;
    }
    bool Reaches(int id) const {
        return Until([&] { return Focused() == id; });
    }
    void Type(std::initializer_list<const char*> keys) {
        for (const char* key : keys) user.Type(key);
    }
    bool Shows(int combo, const char* wanted) const {
        return Until([&] {
            CString text;
            ComboGetWindowText(At(combo), &text);
            return text == wanted;
        });
    }
    bool IsChosen(int button, bool wanted = true) const {
        return Until([&] { return (ButtonGetCurrentState(At(button)) != 0) == wanted; });
    }

    RealInput user;
    ControlsPage* page = new ControlsPage;  // deletes itself with its window
};

TEST_F(ControlsByHand, TabGoesThroughAllThatTakesInputAndBack) {
    const std::vector<int> order = {PlainField, HintField, PasswordField, SearchField, AmountField, PhoneField, MemoField,
                                    Department, Day,       MovingDay,     Absent,      Chosen,      Incoming,   Outgoing,
                                    SaveButton, OkButton,  CancelButton,  Fixed,       Bands,       Folders,    Branches};
    for (const int id : order) {
        // Stops at the first wrong place, since every later one would be off as well.
        ASSERT_TRUE(Reaches(id)) << id << ", not " << Focused();
        user.Type("Tab");
    }
    // Tab on the last control has to lead round to the first.
    ASSERT_TRUE(Reaches(PlainField));
    // Held for the whole way back. The first Tab goes from PlainField round to Branches, which is
    // where the reversed list begins.
    user.Key("Shift_L", true);
    for (const int id : order | std::views::reverse) {
        user.Type("Tab");
        // Not an ASSERT: leaving the test here would skip the release of Shift below and leave the
        // key down.
        EXPECT_TRUE(Reaches(id)) << id << ", not " << Focused();
    }
    user.Key("Shift_L", false);
}

TEST_F(ControlsByHand, KeysWorkWhatHasTheFocus) {
    At(Department)->SetFocus();
    Type({"Down", "Down", "Return"});
    EXPECT_TRUE(Shows(Department, "총무부"));
    Type({"Tab", "Down", "Right", "Down", "Return"});
    EXPECT_TRUE(Shows(Day, "2024/01/23"));

    At(Absent)->SetFocus();
    Type({"space"});
    EXPECT_TRUE(IsChosen(Absent));
    // By the tab order above, two Tabs lead from Absent past Chosen to Incoming.
    Type({"Tab", "Tab", "space"});
    EXPECT_TRUE(IsChosen(Incoming));
    // Incoming and Outgoing are expected to exclude each other, so both are checked.
    EXPECT_TRUE(IsChosen(Outgoing, false));

    At(Bands)->SetFocus();
    Type({"Right"});
    EXPECT_TRUE(Until([&] { return TabGetCurrentTab(At(Bands)) == 1; }));
}

TEST_F(ControlsByHand, MouseWorksWhatItPointsAt) {
    const CRect list = PlaceOf(Department);
    user.Click({list.right - 8, list.CenterPoint().y});
    // Waits until the point below the field belongs to another top-level window, the opened list.
    // Clicked sooner, the page itself would get the click.
    Until([&] { return WindowFromPoint({list.left + 20, list.bottom + 20})->GetTopLevelParent() != page; });
    user.Click({list.left + 20, list.bottom + 20});
    EXPECT_TRUE(Shows(Department, "총무부"));

    user.Click(PlaceOf(Incoming).CenterPoint());
    EXPECT_TRUE(IsChosen(Incoming));
    EXPECT_TRUE(IsChosen(Outgoing, false));
    user.Click(PlaceOf(Pages).CenterPoint() + CPoint(20, 0));
    EXPECT_TRUE(Until([&] { return SliderGetCurrentPage(At(Pages)) == 5; }));

    user.MoveTo(PlaceOf(SaveButton).CenterPoint());
    EXPECT_TRUE(Until([] {
        // The tip is found by class and text. It may exist while still hidden, so being found is
        // not enough.
        const HWND tip = FindWindow("tooltips_class32", "바뀐 내용을 저장합니다.");
        return tip && CWnd::FromHandle(tip)->IsWindowVisible();
    }));
}

}  // namespace
