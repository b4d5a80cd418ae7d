/*
 * Plays a user at the pointer and keyboard and checks what the windows heard and where they ended
 * up. The window classes count messages in public fields. The tests poll those counts, or the
 * window in front, through Until, since the screen and the window manager answer in their own
 * time. Modal dialogs and menus hold the test inside their own loops, so there the user's part is
 * set up beforehand as a timer that fires within the loop.
 */
#include "tests/support/RealInput.h"
#include "platform/controls/CMenu.h"
#include "platform/controls/standard.h"
#include "platform/paint/CDC.h"
#include "platform/window/CDialog.h"

#include <gtest/gtest.h>

#include <unistd.h>

// What a user does with the screen's own pointer and keyboard, under a window manager.

namespace {

constexpr int captionHeight = 30;

// Draws and drives a caption of its own.
class OwnCaption : public CWnd {
public:
    int moves = 0, sizeMoveEnds = 0, leaves = 0;

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable()
                                              .On(WM_NCCALCSIZE, &OwnCaption::OnNcCalcSize)
                                              .On(WM_NCHITTEST, &OwnCaption::OnNcHitTest)
                                              .On(WM_NCPAINT, &OwnCaption::OnNcPaint)
                                              .On(WM_NCMOUSEMOVE, &OwnCaption::OnNcMouseMove)
                                              .On(WM_NCMOUSELEAVE, &OwnCaption::OnNcMouseLeave)
                                              .On(WM_MOVE, &OwnCaption::OnMove)
                                              .On(WM_EXITSIZEMOVE, &OwnCaption::OnExitSizeMove);
        return table;
    }

private:
    // Takes the caption out of the client area, so a window 200 high has a client area of 170.
    void OnNcCalcSize(NCCALCSIZE_PARAMS& area) { area.rgrc[0].top += captionHeight; }
    LRESULT OnNcHitTest(CPoint screen) {
        // The right edge is tested first, so its 5 pixels size the window even beside the caption.
        // With the right side at 400, x from 395 on counts, which is why the sizing test grabs at
        // 398.
        if (screen.x >= GetWindowRect().right - 5) return HTRIGHT;
        return screen.y < GetWindowRect().top + captionHeight ? HTCAPTION : Default();
    }
    void OnNcPaint() {
        CWindowDC dc(this);
        dc.FillSolidRect(CRect(0, 0, GetWindowRect().Width(), captionHeight), RGB(83, 174, 197));
    }
    // A request to hear of the pointer leaving holds for one leave only, so each move over the
    // caption renews it. Without it OnNcMouseLeave isn't called and leaves stays 0.
    void OnNcMouseMove() { TrackMouseEvent(TME_LEAVE | TME_NONCLIENT); }
    void OnNcMouseLeave() { ++leaves; }
    void OnMove() { ++moves; }
    void OnExitSizeMove() { ++sizeMoveEnds; }
};

constexpr CRect firstPlace(100, 100, 400, 300);

// An ASSERT that fails inside Drag ends Drag alone; the test that called it still runs its own
// checks.
class WindowsOnTheScreen : public testing::Test {
protected:
    // From one place to another, by a part of a window that the window manager moves or sizes it by.
    void Drag(OwnCaption& window, CPoint from, CPoint to) {
        window.Create("", "Dragged", WS_POPUP | WS_VISIBLE, firstPlace, nullptr, 0);
        user.MoveTo(from);
        // The press must wait until the window is in front, or the drag could start before the
        // window manager has dealt with the new window.
        ASSERT_TRUE(Until([&] { return CWnd::GetForegroundWindow() == &window; }));
        user.Press();
        ASSERT_TRUE(Until([] { return !CWnd::GetForegroundWindow(); }));  // the window manager has taken over
        // Ten even steps, multiplied before dividing so that the last lands exactly on the target:
        // from x 150 to 250 they are 160, 170 and so on up to 250.
        for (int step = 1; step <= 10; ++step)
            user.MoveTo({from.x + (to.x - from.x) * step / 10, from.y + (to.y - from.y) * step / 10});
        user.Release();
        // Expects exactly one end of moving, so each drag needs a fresh window whose count is
        // still 0.
        EXPECT_TRUE(Until([&] { return window.sizeMoveEnds == 1; }));
        EXPECT_EQ(CWnd::GetFocus(), &window);
    }

    RealInput user;
};

TEST_F(WindowsOnTheScreen, DragsAWindowByTheCaptionThatItDrawsItself) {
    OwnCaption window;
    Drag(window, {150, 110}, {250, 160});
    // The pointer went 100 right and 50 down, and the window must follow by the same amount
    // without changing its size.
    EXPECT_EQ(window.GetWindowRect(), CRect(200, 150, 500, 350));
}

TEST_F(WindowsOnTheScreen, LeavesAWindowWhereItIsAfterAShortClickOnItsCaption) {
    OwnCaption window;
    window.Create("", "Clicked", WS_POPUP | WS_VISIBLE, firstPlace, nullptr, 0);
    user.MoveTo({150, 110});
    ASSERT_TRUE(Until([&] { return CWnd::GetForegroundWindow() == &window; }));
    user.Press();
    user.Release();
    DeliverAll();
    int moves = 0;
    // Goes back and forth between the client area (y 160, below the caption's end at 130) and the
    // caption (y 110). A leave is counted only if pointer messages reach the window again, so this
    // shows that the window manager let go of the pointer after the click.
    const auto leavesTheCaption = [&] {
        user.MoveTo(++moves % 2 ? CPoint(250, 160) : CPoint(150, 110));
        return window.leaves > 0;
    };
    EXPECT_TRUE(Until(leavesTheCaption)) << "the pointer isn't ours";
    EXPECT_EQ(window.GetWindowRect(), CRect(firstPlace));
}

TEST_F(WindowsOnTheScreen, SizesAWindowByItsOwnEdge) {
    OwnCaption window;
    Drag(window, {398, 200}, {498, 200});
    // Only the right side follows the pointer, from 400 to 500; the other three stay.
    EXPECT_EQ(window.GetWindowRect(), CRect(100, 100, 500, 300));
    EXPECT_EQ(window.GetClientRect(), CRect(0, 0, 400, 200 - captionHeight));
}

// A round window: what lies outside the circle isn't there.
class Disc : public CWnd {
public:
    int presses = 0, moves = 0;

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable()
                                              .On(WM_ERASEBKGND, &Disc::OnEraseBkgnd)
                                              .On(WM_PAINT, &Disc::OnPaint)
                                              .On(WM_MOUSEMOVE, &Disc::OnMouseMove)
                                              .On(WM_LBUTTONDOWN, &Disc::OnLButtonDown);
        return table;
    }

private:
    // Says that the background is done without painting it, so the corners outside the ellipse
    // stay empty. In a layered window these are the places that clicks fall through.
    BOOL OnEraseBkgnd(CDC&) { return TRUE; }
    void OnPaint() {
        CPaintDC dc(this);
        CBrush red(RGB(200, 0, 0));
        dc.SelectObject(&red);
        dc.Ellipse(GetClientRect());
    }
    void OnMouseMove(UINT, CPoint) { ++moves; }
    void OnLButtonDown(UINT, CPoint) { ++presses; }
};

TEST_F(WindowsOnTheScreen, LetsClicksThroughWhereATranslucentWindowShowsNothing) {
    Disc behind, disc;
    behind.Create("", "Behind", WS_POPUP | WS_VISIBLE, firstPlace, nullptr, 0);
    disc.CreateEx(WS_EX_LAYERED, "", "Disc", WS_POPUP | WS_VISIBLE, CRect(100, 100, 300, 300), nullptr);
    ASSERT_TRUE(Until([&] { return CWnd::GetForegroundWindow() == &disc; }));
    user.Click({200, 200});
    EXPECT_TRUE(Until([&] { return disc.presses == 1; }));
    // The disc has its centre at (200, 200) and a radius of 100. This corner is about 134 away
    // from the centre, so it is inside the disc's rectangle but outside the circle. The window
    // behind isn't layered and takes clicks in its whole rectangle.
    user.Click({105, 105});
    EXPECT_TRUE(Until([&] { return behind.presses == 1; }));
    EXPECT_EQ(disc.presses, 1);
}

// Opens a window beside the place of the click.
class Opener : public Disc {
public:
    bool isSlow = false;
    OwnCaption opened;

protected:
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        // Opens the window on the first release only: once it has a handle, the second release of
        // the double click passes by.
        if (message == WM_LBUTTONUP && !opened.m_hWnd) {
            if (isSlow) usleep(600'000);
            // The opened window starts 150 to the right, while the click falls 50 from the left
            // edge. The second press therefore still lands on the window behind and could bring
            // that one forward.
            const CPoint place = GetWindowRect().TopLeft() + CPoint(150, 50);
            opened.Create("", "Opened", WS_POPUP | WS_VISIBLE, CRect(place, CSize(250, 150)), nullptr, 0);
        }
        return Disc::WindowProc(message, wParam, lParam);
    }
};

TEST_F(WindowsOnTheScreen, StayInFrontThoughTheClickThatOpenedThemWasADoubleClick) {
    for (const bool isSlow : {true, false}) {
        const CPoint place(600, isSlow ? 500 : 200);
        Opener behind;
        behind.isSlow = isSlow;
        behind.Create("", "Behind", WS_POPUP | WS_VISIBLE, CRect(place, CSize(300, 200)), nullptr, 0);
        const auto isInFront = [&] { return CWnd::GetForegroundWindow() == &behind.opened; };
        user.Click(place + CPoint(50, 100));
        // In the slow round the wait is skipped, so the second press follows at once instead of
        // after the new window has come to the front.
        EXPECT_TRUE(isSlow || Until(isInFront));
        user.Press();
        user.Release();
        const DWORD clicked = GetTickCount();
        // Lets messages run for 300 ms, so that a late change of the front window happens before
        // the check below. The unsigned difference stays right when the tick count wraps round.
        Until([&] { return GetTickCount() - clicked > 300; });
        EXPECT_TRUE(Until(isInFront));
        // The second press must not arrive as another WM_LBUTTONDOWN, or the count would be 2.
        EXPECT_EQ(behind.presses, 1);
    }
}

TEST_F(WindowsOnTheScreen, StayInFrontThoughTheProgramHearsLateOfTheOneBefore) {
    OwnCaption before, opened;
    before.Create("", "Before", WS_POPUP | WS_VISIBLE, firstPlace, nullptr, 0);
    // Each check posts one more message, so the queue is never empty while this waits and the
    // program stays behind with what the screen tells it.
    const auto isBusyUntil = [&](const std::function<bool()>& condition) {  // posted messages come before the screen's news
        return Until([&] { return before.PostMessage(WM_USER) && condition(); });
    };
    // Asks the screen, not the program, who has the keyboard: the screen knows before the program
    // has heard.
    isBusyUntil([&] { return user.WindowWithKeyboard() != 0; });
    const DWORD active = GetTickCount();
    isBusyUntil([&] { return GetTickCount() - active > 100; });
    opened.Create("", "Opened", WS_POPUP | WS_VISIBLE, firstPlace, nullptr, 0);
    // Nothing is handled during this sleep, so news about the first window can still be waiting
    // when the second is already up.
    usleep(600'000);
    const DWORD shown = GetTickCount();
    Until([&] { return GetTickCount() - shown > 300; });
    EXPECT_TRUE(Until([&] { return CWnd::GetForegroundWindow() == &opened; }));
}

TEST_F(WindowsOnTheScreen, OpenBehindTheActiveOneWhenTheyArePutThere) {
    // Only the topmost window at a place hears the pointer there, so a growing count shows which
    // one is on top. Two neighbouring points are used because a pointer that already rests at the
    // place would make no move.
    const auto isSeen = [&](const Disc& window, CPoint place) {
        const int before = window.moves;
        return Until([&] {
            user.MoveTo(place);
            user.MoveTo(place + CPoint(1, 0));
            return window.moves > before;
        });
    };
    for (const bool isBehind : {false, true}) {
        Disc active, quiet;
        active.Create("", "Active", WS_POPUP | WS_VISIBLE, firstPlace, nullptr, 0);
        ASSERT_TRUE(Until([&] { return CWnd::GetForegroundWindow() == &active; }));
        quiet.Create("", "Quiet", WS_POPUP, CRect(300, 200, 600, 400), nullptr, 0);
        quiet.ShowWindow(SW_SHOWNOACTIVATE);
        // Raises the active window above the quiet one without activating it again. The four zeros
        // are ignored because of SWP_NOMOVE and SWP_NOSIZE.
        if (isBehind) active.SetWindowPos(&CWnd::wndTop, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOACTIVATE);
        // (500, 300) belongs to the quiet window alone, so this waits until it is really on the
        // screen. (350, 250) lies in both windows and tells which is in front.
        EXPECT_TRUE(isSeen(quiet, {500, 300}));
        EXPECT_TRUE(isSeen(isBehind ? active : quiet, {350, 250}));
    }
}

TEST_F(WindowsOnTheScreen, LeaveTheKeyboardWhereItIsWhenTheyShowQuietly) {
    OwnCaption active, dialog;
    active.Create("", "Active", WS_POPUP | WS_VISIBLE, firstPlace, nullptr, 0);
    ASSERT_TRUE(Until([&] { return user.WindowWithKeyboard() != 0; }));
    const unsigned long keyboard = user.WindowWithKeyboard();
    dialog.Create("", "Dialog", WS_POPUP, CRect(500, 100, 700, 300), &active, 0);
    for (const char* time : {"first", "second"}) {
        dialog.ShowWindow(SW_SHOWNOACTIVATE);
        const DWORD shown = GetTickCount();
        // A keyboard that moves late would go unnoticed without this wait, as both checks below
        // hold from the start.
        Until([&] { return GetTickCount() - shown > 300; });
        EXPECT_EQ(user.WindowWithKeyboard(), keyboard) << time;
        EXPECT_EQ(CWnd::GetForegroundWindow(), &active) << time;
        dialog.ShowWindow(SW_HIDE);
    }
}

TEST_F(WindowsOnTheScreen, HearWhenTheUserHasMovedThemByTheWindowManagersTitle) {
    OwnCaption window;
    window.Create("", "Titled", WS_POPUP | WS_CAPTION | WS_VISIBLE, firstPlace, nullptr, 0);
    ASSERT_TRUE(Until([&] { return CWnd::GetForegroundWindow() == &window; }));
    // The window manager's title lies above the window's own rectangle, so the pointer goes 8
    // pixels over its top, to y 92.
    const CPoint title(window.GetWindowRect().left + 100, window.GetWindowRect().top - 8);
    user.MoveTo(title);
    user.Press();
    int way = 0;
    // Each pass moves 5 further and lets messages through in between; it stops at 105, the first
    // value over 100.
    Until([&] {
        user.MoveTo(title + CPoint(way += 5, 0));
        return way > 100;
    });
    EXPECT_EQ(window.sizeMoveEnds, 0);
    user.Release();
    EXPECT_TRUE(Until([&] { return window.sizeMoveEnds == 1; }));
    EXPECT_GT(window.GetWindowRect().left, firstPlace.left);
}

TEST_F(WindowsOnTheScreen, KnowHowLongTheUserHasDoneNothing) {
    EXPECT_TRUE(Until([] { return GetIdleSeconds() >= 1; }));
    user.MoveTo({5, 5});
    EXPECT_TRUE(Until([] { return GetIdleSeconds() == 0; }));
}

constexpr int nameField = 100;
// BS_DEFPUSHBUTTON makes Enter in the edit press OK, which the typing test relies on.
const DialogTemplate nameForm{.title = "Name",
                              .cx = 200,
                              .cy = 60,
                              .items = {{"Edit", "", nameField, 10, 10, 150, 14, WS_TABSTOP | WS_BORDER | ES_AUTOHSCROLL},
                                        {"Button", "OK", IDOK, 10, 35, 50, 14, WS_TABSTOP | BS_DEFPUSHBUTTON},
                                        {"Button", "Cancel", IDCANCEL, 70, 35, 50, 14, WS_TABSTOP}}};

class NameDialog : public CDialog {
public:
    explicit NameDialog(std::function<void(NameDialog&)> use) : CDialog(nameForm), m_use(std::move(use)) {}
    CString name;

protected:
    BOOL OnInitDialog() override {
        // DoModal doesn't return until the dialog closes, so the user's part must run from a timer
        // inside its loop. The timer is killed first, because m_use handles messages itself while
        // it waits and would otherwise be called again.
        SetTimer(1, 1, [this](HWND, TimerId timer) {  // the user comes once the dialog shows
            KillTimer(timer);
            m_use(*this);
        });
        return CDialog::OnInitDialog();
    }
    void OnOK() override {
        // The text is read before the base class closes the dialog and the edit goes with it.
        name = GetDlgItemText(nameField);
        CDialog::OnOK();
    }

private:
    std::function<void(NameDialog&)> m_use;
};

TEST_F(WindowsOnTheScreen, TypesIntoAnEditAndClosesAModalDialogWithEnter) {
    NameDialog dialog([&](NameDialog& open) {
        ASSERT_TRUE(Until([&] { return CWnd::GetForegroundWindow() == &open; }));
        user.Type("a");
        // Shift is held for one key only, so "b" gives "B"; "x" is typed and taken back, which
        // leaves "aB1".
        user.Key("Shift_L", true);
        user.Type("b");
        user.Key("Shift_L", false);
        user.Type("x");
        user.Type("BackSpace");
        user.Type("1");
        user.Type("Return");
    });
    EXPECT_EQ(dialog.DoModal(), IDOK);
    EXPECT_EQ(dialog.name, "aB1");
}

TEST_F(WindowsOnTheScreen, ClosesAModalDialogWithAClickWhileItsOwnerWaits) {
    CWnd owner;
    owner.Create("", "Owner", WS_POPUP | WS_VISIBLE, CRect(0, 0, 600, 500), nullptr, 0);
    NameDialog dialog([&](NameDialog& open) {
        EXPECT_FALSE(owner.IsWindowEnabled());
        ASSERT_TRUE(Until([&] { return CWnd::GetForegroundWindow() == &open; }));
        // This point belongs to the owner, which is disabled while the dialog is open, so the
        // click must not make it active.
        user.Click({5, 5});
        Until([&] { return !IsKeyDown(VK_LBUTTON); });
        EXPECT_EQ(CWnd::GetActiveWindow(), &open);
        user.Click(open.GetDlgItem(IDCANCEL)->GetWindowRect().CenterPoint());
    });
    EXPECT_EQ(dialog.DoModal(), IDCANCEL);
    EXPECT_TRUE(owner.IsWindowEnabled());
    EXPECT_EQ(CWnd::GetActiveWindow(), &owner);
}

class MenuOwner : public CWnd {
public:
    int chosen = 0;

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable().On(WM_CONTEXTMENU, &MenuOwner::OnContextMenu);
        return table;
    }

private:
    void OnContextMenu(CPoint screen) {
        CMenu menu;
        menu.CreatePopupMenu();
        menu.AppendMenu(MF_STRING, 11, "First");
        menu.AppendMenu(MF_STRING, 12, "Second");
        // A menu asked for by key comes with the place (-1, -1), so a negative x selects a fixed
        // place instead.
        const CPoint place = screen.x < 0 ? CPoint(50, 50) : screen;
        // With TPM_RETURNCMD the call waits for the user and returns the chosen item's number, or
        // 0 if there was none.
        chosen = menu.TrackPopupMenu(TPM_RETURNCMD, place.x, place.y, this);
    }
};

TEST_F(WindowsOnTheScreen, OpensAMenuWithTheMouseAndWithTheKeyboard) {
    MenuOwner owner;
    owner.Create("", "Owner", WS_POPUP | WS_VISIBLE, CRect(0, 0, 600, 500), nullptr, 0);
    ASSERT_TRUE(Until([&] { return CWnd::GetForegroundWindow() == &owner; }));
    const CPoint pressed(200, 200);
    const auto isMenuOpen = [&](CPoint place) { return WindowFromPoint(place) && WindowFromPoint(place) != &owner; };

    // TrackPopupMenu holds the thread until the user chooses, so the choice is made by a timer
    // that first waits for the menu to appear under the pointer.
    owner.SetTimer(1, 20, [&](HWND, TimerId timer) {
        if (!isMenuOpen(pressed + CPoint(10, 10))) return;
        owner.KillTimer(timer);
        user.Click(pressed + CPoint(20, 12));
    });
    user.Click(pressed, 3);
    EXPECT_TRUE(Until([&] { return owner.chosen == 11; }));

    owner.SetTimer(1, 20, [&](HWND, TimerId timer) {
        if (!isMenuOpen({60, 60})) return;
        owner.KillTimer(timer);
        // No item is marked at first: one Down marks the first, the next marks the second, which
        // is 12.
        user.Type("Down");
        user.Type("Down");
        user.Type("Return");
    });
    user.Type("Menu");
    EXPECT_TRUE(Until([&] { return owner.chosen == 12; }));
}

}  // namespace
