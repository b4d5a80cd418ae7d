/*
 * Opens the real user menu, clicks in it with real mouse input and checks who becomes the current
 * user. SelectUserInfo does not return until the menu closes, so each click is scheduled by a
 * timer beforehand. The main window counts the messages that tell of a new user.
 */
#include "platform/window/CWnd.h"
#include "store/Ledgerbase.h"
#include "tests/support/RealInput.h"

#include <gtest/gtest.h>

namespace {

class MainWindow : public CWnd {
public:
    int changes = 0;

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable().On(WM_CURRENT_USER_CHANGED, &MainWindow::OnUserChanged);
        return table;
    }
    void OnUserChanged() { ++changes; }
};

void AddUser(const char* id, const char* line) {
    _ESUserInfo user;
    user.userId = id;
    user.lineNumber = line;
    AddSubUserInfo(user);
}

// The current user stands first, the others by their line numbers.
TEST(SelectUserInfo, MakesTheChosenUserTheCurrentOne) {
    AddUser("07011112222", "30");
    AddUser("07033334444", "07033334444");
    AddUser("07055556666", "0215881000");
    SetCurrentID("07011112222", 11);
    MainWindow window;
    window.Create("", "Main", WS_POPUP, CRect(100, 100, 500, 290), nullptr, 0);  // above the menu, so that a click waits for it
    window.ShowWindow(SW_SHOW);
    SetMainFrame(&window);
    Until([] { return CWnd::GetFocus() != nullptr; });

    RealInput input;
    const CPoint place(300, 300);
    const int row = GetSystemMetrics(SM_CYMENU);
    const auto chooseAt = [&](int y) {
        input.MoveTo(place);
        Until([&] { return GetCursorPos() == place; });
        // Fires 200 ms later, from within the menu's own message loop, and clicks relative to the
        // place where the menu opened.
        const TimerId timer = SetTimer(nullptr, 0, 200, [&, y](HWND, TimerId) { input.Click(place + CPoint(20, y)); });
        _ESUserInfo user;
        const int chosen = SelectUserInfo(user);
        KillTimer(nullptr, timer);
        return chosen ? user.userId.Text() : CString();
    };
    // A click above the menu closes it without a choice, and the current user stays.
    EXPECT_STREQ(chooseAt(-50), "");
    EXPECT_STREQ(GetCurrentID(), "07011112222");
    // The middle of the third row: with rows of 20 it is 50, between 40 and 60. Line number
    // 0215881000 sorts before 07033334444, so that user comes third although added second.
    EXPECT_STREQ(chooseAt(2 * row + row / 2), "07033334444");
    EXPECT_STREQ(GetCurrentID(), "07033334444");
    // The message may arrive later, hence the wait. Exactly one also shows that the cancelled menu
    // sent none.
    EXPECT_TRUE(Until([&] { return window.changes == 1; }));
    // The window is local, so the store must let go of it before it is destroyed.
    SetMainFrame(nullptr);
}

}  // namespace
