/*
 * Opens popup menus on the screen and operates them with real key presses and pointer moves.
 * TrackPopupMenu blocks until the menu closes, so Track runs a queue of steps from a timer on the
 * owner window and returns the chosen id, or 0 if nothing was chosen. Before each test the fixture
 * shows the owner with an edit and a button and fills a menu that holds an inner one. The tests
 * then check the choice, the focus, and that input meant for the menu did not go elsewhere.
 */
#include "platform/controls/CMenu.h"
#include "platform/controls/standard.h"
#include "tests/support/RealInput.h"

#include <gtest/gtest.h>

#include <deque>
#include <utility>

// Popup menus under the screen's own pointer and keyboard.

namespace {

constexpr COLORREF itemColour = RGB(10, 120, 90);

class DrawnMenu : public CMenu {
public:
    void MeasureItem(MEASUREITEMSTRUCT* item) override {
        // The fixed size lets the test work out places: the second item begins 30 pixels below the
        // first.
        item->itemWidth = 80;
        item->itemHeight = 30;
    }
    void DrawItem(DRAWITEMSTRUCT* item) override {
        // The item's data is added to the lowest byte, which is red, so items with data 0 and 1
        // differ by one shade and can be told apart by a pixel.
        item->dc->FillSolidRect(item->rcItem, itemColour + static_cast<COLORREF>(item->itemData));
    }
};

class Menus : public testing::Test {
protected:
    void SetUp() override {
        owner.Create("", "Owner", WS_POPUP | WS_VISIBLE, CRect(100, 100, 500, 400), nullptr, 0);
        edit.Create(ES_AUTOHSCROLL | WS_CHILD | WS_VISIBLE, CRect(0, 0, 100, 20), &owner, 1);
        button.Create("Beside", BS_AUTOCHECKBOX | WS_CHILD | WS_VISIBLE, CRect(200, 200, 300, 230), &owner, 2);
        edit.SetFocus();
        // Parked to the left of where the tests open their menus, so that a resting pointer does
        // not choose an item.
        user.MoveTo({110, 390});
        // Real keys go to the foreground window, so typing before the owner is there would send
        // them elsewhere.
        ASSERT_TRUE(Until([&] { return CWnd::GetForegroundWindow() == &owner; }));
        inner.AppendMenu(MF_STRING, 21, "Inner one");
        inner.AppendMenu(MF_STRING, 22, "I&nner two");
        menu.AppendMenu(MF_STRING | MF_GRAYED, 1, "Grey");
        menu.AppendMenu(MF_STRING, 2, "Two");
        menu.AppendMenu(MF_SEPARATOR);
        menu.AppendMenu(MF_STRING, 3, "Three");
        menu.AppendMenu(MF_POPUP, reinterpret_cast<std::uintptr_t>(&inner), "Inner");
    }

    // A step is done when it says so; the next one follows while the menu goes on running.
    using Step = std::function<bool()>;
    int Track(CMenu& shown, CPoint place, std::deque<Step> steps) {
        bool isStepping = false;  // a step may deliver messages, this timer's among them
        owner.SetTimer(1, 10, [&](HWND, TimerId) {
            // With no steps left the ticks do nothing. A step that returns false stays at the
            // front and is tried again at the next tick, about ten milliseconds later, which is
            // how steps wait for a menu to appear.
            if (steps.empty() || std::exchange(isStepping, true)) return;
            if (steps.front()()) steps.pop_front();
            isStepping = false;
        });
        const int chosen = shown.TrackPopupMenu(TPM_RETURNCMD, place.x, place.y, &owner);
        // The timer's function refers to locals of this method, so it must be stopped before they
        // go.
        owner.KillTimer(1);
        // A step left over means that the menu closed too early.
        EXPECT_TRUE(steps.empty());
        EXPECT_EQ(CWnd::GetActiveWindow(), &owner);
        return chosen;
    }

    // The menu that covers a place, if one does.
    CWnd* MenuAt(CPoint place) {
        // Whatever is neither the owner nor one of its children counts as a menu, so this suits
        // only places where no other window lies.
        CWnd* window = WindowFromPoint(place);
        return window && window != &owner && window->GetParent() != &owner ? window : nullptr;
    }
    Step Type(std::initializer_list<const char*> keys) {
        // Copying the list does not copy its strings' array, so that array has to outlive the
        // tracking, as the table of cases does.
        return [this, keys] {
            for (const char* key : keys) user.Type(key);
            return true;
        };
    }

    RealInput user;
    CWnd owner;
    CEdit edit;
    CButton button;
    CMenu menu, inner;
};

TEST_F(Menus, AreOperatedByKeyboard) {
    // In the last case Return opens the inner menu; the first Escape closes that one and the
    // second the outer, so nothing is chosen.
    const struct {
        std::initializer_list<const char*> keys;
        int chosen;
    } cases[] = {
        {{"Down", "Return"}, 2},                                  // the grey one is passed by
        {{"Up", "Up", "Return"}, 3},                              // and so is the line
        {{"End", "Right", "Down", "Left", "Home", "Return"}, 2},  // into the inner menu and back
        {{"t", "t", "Return"}, 3},                                // two items start with a T
        {{"i", "n"}, 22},                                         // one is enough to choose it
        {{"End", "Return", "Escape", "Escape"}, 0},
    };
    for (const auto& row : cases) EXPECT_EQ(Track(menu, {150, 150}, {Type(row.keys)}), row.chosen);
    // None of the letters typed for the menu may have reached the edit, which had the focus before
    // and has it again.
    EXPECT_EQ(edit.GetWindowText(), "");
    EXPECT_EQ(CWnd::GetFocus(), &edit);
}

TEST_F(Menus, AreOperatedByMouse) {
    // Filled by the first step and used by the second, so it lives outside both.
    CRect first;
    const int chosen = Track(menu, {150, 150},
                             {[&] {
                                  first = MenuAt({155, 155})->GetWindowRect();
                                  // Ten pixels above the lower edge lies the last item, the one
                                  // that leads to the inner menu.
                                  user.MoveTo({first.left + 20, first.bottom - 10});
                                  return true;
                              },
                              [&] {  // the inner menu opens under a resting pointer
                                  CWnd* opened = MenuAt({first.right + 10, first.bottom - 10});
                                  if (!opened) return false;
                                  user.Click({first.right + 10, opened->GetWindowRect().top + 8});
                                  return true;
                              }});
    EXPECT_EQ(chosen, 21);
    EXPECT_EQ(CWnd::GetFocus(), &edit);
}

TEST_F(Menus, CloseWithAPressBesideThemThatIsNotLost) {
    EXPECT_EQ(Track(inner, {120, 130}, {[&] {
                        user.Click(button.GetWindowRect().CenterPoint());
                        return true;
                    }}),
              0);
    // The press closes the menu and must still reach the button, which handles it later, hence the
    // wait.
    EXPECT_TRUE(Until([&] { return button.GetCheck() == 1; }));
}

TEST_F(Menus, CloseWithTheirOwner) {
    class Holder : public CWnd {
    public:
        CMenu menu;

    private:
        // The object and the menu in it are deleted while TrackPopupMenu is still running on that
        // menu, so nothing may touch holder after the call.
        void PostNcDestroy() override { delete this; }
    };
    auto* holder = new Holder;
    holder->Create("", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 50, 50), nullptr, 0);
    holder->menu.AppendMenu(MF_STRING, 2, "Two");
    holder->SetTimer(1, 20, [=](HWND, TimerId) { holder->DestroyWindow(); });
    EXPECT_EQ(holder->menu.TrackPopupMenu(TPM_RETURNCMD, 150, 150, holder), 0);
    EXPECT_FALSE(MenuAt({155, 155}));
}

TEST_F(Menus, StayOnTheScreen) {
    const CRect screen = GetWorkArea({0, 0});
    Track(menu, {screen.right - 5, screen.bottom - 5}, {[&] {
              const CWnd* shown = MenuAt({screen.right - 10, screen.bottom - 15});
              if (!shown) return false;
              // The part on the screen equals the whole rectangle only if nothing sticks out.
              EXPECT_EQ(shown->GetWindowRect() & screen, shown->GetWindowRect());
              user.Type("Escape");
              return true;
          }});
}

TEST_F(Menus, LetTheirOwnerDrawItems) {
    DrawnMenu drawn;
    // For owner-drawn items the last argument is no text but the data that DrawItem gets, here 0
    // and 1.
    drawn.AppendMenu(MF_OWNERDRAW, 5, reinterpret_cast<const char*>(0));
    drawn.AppendMenu(MF_OWNERDRAW, 6, reinterpret_cast<const char*>(1));
    EXPECT_EQ(Track(drawn, {150, 150}, {[&] {
                        CClientDC dc(MenuAt({155, 155}));
                        // Waits until the second item is painted. The click at 190, 195 lies 40
                        // and 45 pixels from the menu's corner at 150, 150, so it falls on the
                        // same item, id 6.
                        if (dc.GetPixel(40, 45) != itemColour + 1) return false;
                        EXPECT_EQ(dc.GetPixel(40, 15), itemColour);
                        user.Click({190, 195});
                        return true;
                    }}),
              6);
}

}  // namespace
