/*
 * Tests the standard controls by sending them the messages that mouse, keyboard and paint would
 * cause. An owner window records the clicks and calendar notifications that the controls report to
 * it. The fixture shows this window at a fixed place with the pointer away from it, and each test
 * puts its control inside. Results are read from the owner's records, from the control's state or
 * from pixels on the screen.
 */
#include "platform/controls/CMenu.h"
#include "platform/controls/CMonthCalCtrl.h"
#include "platform/controls/CProgressCtrl.h"
#include "platform/controls/CToolTipCtrl.h"
#include "platform/controls/standard.h"
#include "tests/support/messages.h"

#include <gtest/gtest.h>

namespace {

// A window that writes down which of its controls were clicked.
class Owner : public CWnd {
public:
    std::vector<int> clicked;
    SYSTEMTIME chosen;
    int marked = 0;

protected:
    BOOL OnCommand(WPARAM wParam, LPARAM) override {
        // The high word is the notification code and the low word the control's number.
        if (HIWORD(static_cast<LPARAM>(wParam)) == BN_CLICKED) clicked.push_back(LOWORD(static_cast<LPARAM>(wParam)));
        return TRUE;
    }
    BOOL OnNotify(WPARAM, LPARAM lParam, LRESULT*) override {
        const NMHDR* notification = reinterpret_cast<const NMHDR*>(lParam);
        // The calendar reports a moved mark and a day actually chosen by separate codes. Keeping
        // them apart shows which of the two a key or click caused.
        if (notification->code == MCN_SELCHANGE) ++marked;
        if (notification->code == MCN_SELECT) chosen = static_cast<const NMSELCHANGE*>(notification)->stSelStart;
        return TRUE;
    }
};

class StandardControls : public testing::Test {
protected:
    void SetUp() override {
        // The client area starts at (50, 50) on the screen, which the hit tests and the tooltip
        // rely on.
        owner.CreateEx(0, "", "", WS_POPUP | WS_VISIBLE, CRect(50, 50, 450, 350), nullptr);
        SetCursorPos(0, 0);
    }

    // Down and up may differ, to drag off a control before letting go. The release carries no
    // MK_LBUTTON, since the button is no longer held by then.
    static void Click(CWnd& window, CPoint down, CPoint up) {
        window.SendMessage(WM_LBUTTONDOWN, MK_LBUTTON, MAKELPARAM(down.x, down.y));
        window.SendMessage(WM_MOUSEMOVE, MK_LBUTTON, MAKELPARAM(up.x, up.y));
        window.SendMessage(WM_LBUTTONUP, 0, MAKELPARAM(up.x, up.y));
    }
    static void Click(CWnd& window) { Click(window, {3, 3}, {3, 3}); }

    Owner owner;
};

TEST_F(StandardControls, ClickAButtonWhereItWasPressed) {
    CButton button;
    button.Create("확인", WS_CHILD | WS_VISIBLE, {0, 0, 80, 24}, &owner, 7);
    // The button is 80 wide and the release at 200 lies outside, so it isn't a click. The press
    // inside and the space bar then give one click each.
    Click(button, {5, 5}, {200, 5});
    EXPECT_TRUE(owner.clicked.empty());
    Click(button);
    button.SendMessage(WM_KEYDOWN, VK_SPACE);
    button.SendMessage(WM_KEYUP, VK_SPACE);
    EXPECT_EQ(owner.clicked, (std::vector{7, 7}));
}

TEST_F(StandardControls, CheckOneRadioButtonOfAGroup) {
    CButton buttons[5];
    for (int at = 0; at < 5; ++at) {
        // WS_GROUP starts a group that runs to the next one: 0 to 2 and 3 to 4. Clicking 0, 4 and
        // 2 clears 0 again but leaves 4, which belongs to the other group.
        const DWORD group = at == 0 || at == 3 ? WS_GROUP : 0;
        buttons[at].Create("", WS_CHILD | WS_VISIBLE | BS_AUTORADIOBUTTON | group, {0, at * 20, 80, at * 20 + 20}, &owner, 10 + at);
    }
    for (const int clicked : {0, 4, 2}) Click(buttons[clicked]);
    std::vector<int> checks;
    for (const CButton& button : buttons) checks.push_back(button.GetCheck());
    EXPECT_EQ(checks, (std::vector{0, 0, 1, 0, 1}));
}

TEST_F(StandardControls, TurnACheckBoxOverAtEachClick) {
    CButton box;
    box.Create("저장", WS_CHILD | WS_VISIBLE | BS_AUTOCHECKBOX, {0, 0, 80, 20}, &owner, 1);
    Click(box);
    EXPECT_TRUE(box.GetCheck());
    Click(box);
    EXPECT_FALSE(box.GetCheck());
}

// Draws itself.
class DrawnButton : public CButton {
public:
    std::vector<UINT> states;

protected:
    const MessageTable& Messages() const override {
        // WM_DRAWITEM is sent to the owner, which hands it back with WM_REFLECT added. The button
        // can so draw itself without the owner knowing how.
        static const MessageTable table = MessageTable().On(WM_DRAWITEM | WM_REFLECT, &DrawnButton::OnDrawItem);
        return table;
    }

private:
    void OnDrawItem(WPARAM, LPARAM lParam) { states.push_back(reinterpret_cast<const DRAWITEMSTRUCT*>(lParam)->itemState); }
};

TEST_F(StandardControls, AskAnOwnerDrawnButtonsObjectFirst) {
    DrawnButton button;
    button.Create("", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, {0, 0, 80, 20}, &owner, 1);
    // Painting is forced now, since the states are recorded only while drawing.
    button.UpdateWindow();
    ASSERT_FALSE(button.states.empty());
    EXPECT_FALSE(button.states.back() & ODS_SELECTED);
    button.SendMessage(WM_LBUTTONDOWN, MK_LBUTTON, MAKELPARAM(3, 3));
    button.UpdateWindow();
    EXPECT_TRUE(button.states.back() & ODS_SELECTED);
}

TEST_F(StandardControls, LetTheMouseThroughLabelsButNotWhatReplacesThem) {
    CStatic label;
    label.Create("이름", WS_CHILD | WS_VISIBLE, {0, 0, 80, 20}, &owner, 1);
    // Hit tests use screen coordinates: (55, 55) is (5, 5) in the label.
    EXPECT_EQ(label.SendMessage(WM_NCHITTEST, 0, MAKELPARAM(55, 55)), HTTRANSPARENT);
    label.UnsubclassWindow();
    CWnd control;
    // The same window with a plain object takes the mouse again, so letting it through is the
    // label object's doing. A control that replaces a label must be clickable.
    control.SubclassDlgItem(1, &owner);
    EXPECT_EQ(control.SendMessage(WM_NCHITTEST, 0, MAKELPARAM(55, 55)), HTCLIENT);
}

TEST_F(StandardControls, ShowATipWhileThePointerRestsOnItsTool) {
    CToolTipCtrl tip;
    ASSERT_TRUE(tip.Create(&owner, TTS_ALWAYSTIP));
    const CRect area(0, 0, 100, 100);
    tip.AddTool(&owner, "첫째", &area, 1);
    const CRect other(100, 0, 200, 100);
    // This tool starts with an empty text, so resting on it brings up no tip until a text is set.
    tip.AddTool(&owner, "", &other, 2);
    tip.SetDelayTime(TTDT_INITIAL, 1);
    // The tip needs both: the pointer really at the place, in screen coordinates, and the move
    // relayed to it, in client coordinates.
    const auto point = [&](int x, int y) {
        CPoint place(x, y);
        owner.ClientToScreen(place);
        SetCursorPos(place.x, place.y);
        MSG move;
        move.hwnd = owner.m_hWnd;
        move.message = WM_MOUSEMOVE;
        move.lParam = MAKELPARAM(x, y);
        tip.RelayEvent(&move);
    };

    point(10, 10);
    EXPECT_TRUE(Until([&] { return tip.IsWindowVisible(); }));
    EXPECT_EQ(tip.GetWindowText(), "첫째");
    point(150, 10);
    // Moving to the other tool hides the first tip at once, without waiting.
    EXPECT_FALSE(tip.IsWindowVisible());
    tip.UpdateTipText("둘째", &owner, 2);
    point(151, 10);
    EXPECT_TRUE(Until([&] { return tip.IsWindowVisible(); }));
    SetCursorPos(1000, 700);  // nobody tells the tip
    // No move is relayed here, so the tip has to notice by itself that the pointer has left.
    EXPECT_TRUE(Until([&] { return !tip.IsWindowVisible(); }));
}

TEST_F(StandardControls, ChooseADayOfTheCalendar) {
    CMonthCalCtrl calendar;
    calendar.Create(WS_CHILD | WS_VISIBLE | WS_BORDER, {0, 0, 10, 10}, &owner, 5);
    calendar.SizeMinReq();
    // 2023 has no 29 February and 1899 is too early. Both are refused, while the leap day of 2024
    // is taken.
    EXPECT_FALSE(calendar.SetCurSel({.wYear = 2023, .wMonth = 2, .wDay = 29}));
    EXPECT_FALSE(calendar.SetCurSel({.wYear = 1899, .wMonth = 2, .wDay = 1}));
    ASSERT_TRUE(calendar.SetCurSel({.wYear = 2024, .wMonth = 2, .wDay = 29}));

    // February 2024 starts on a Thursday, in the third of nine rows.
    const CRect client = calendar.GetClientRect();
    // Gives the middle of a cell among seven columns and nine rows, both counted from 0. Column 4
    // is at 9/14 of the width and row 2 at 5/18 of the height.
    const auto cell = [&](int column, int row) {
        return CPoint(client.Width() * (2 * column + 1) / 14, client.Height() * (2 * row + 1) / 18);
    };
    Click(calendar, cell(4, 2), cell(4, 2));
    EXPECT_EQ(owner.chosen.wDay, 1);
    Click(calendar, cell(1, 0), cell(1, 0));  // a month back
    // January 2024 starts on a Monday, so the Sunday cell before it shows 31 December 2023, and
    // clicking it chooses a day of the previous month and year.
    Click(calendar, cell(0, 2), cell(0, 2));
    EXPECT_EQ(owner.chosen.wYear, 2023);
    EXPECT_EQ(owner.chosen.wMonth, 12);
    EXPECT_EQ(owner.chosen.wDay, 31);

    owner.marked = 0;
    // The arrow only moves the mark, across the year's end to 1 January 2024. The day is reported
    // as chosen when Enter follows.
    calendar.SendMessage(WM_KEYDOWN, VK_RIGHT);
    EXPECT_EQ(owner.marked, 1);
    EXPECT_EQ(calendar.GetCurSel().wYear, 2024);
    EXPECT_EQ(owner.chosen.wDay, 31) << "not before Enter";
    calendar.SendMessage(WM_KEYDOWN, VK_RETURN);
    EXPECT_EQ(owner.chosen.wDay, 1);
}

TEST_F(StandardControls, ShowProgressWithinItsRange) {
    CProgressCtrl progress;
    progress.Create(WS_CHILD | WS_VISIBLE, {0, 0, 200, 20}, &owner, 6);
    progress.SetRange32(0, 60);
    // SetPos returns the position before the call, so the 30 shows up one call later. 99 is cut to
    // the upper end, 60.
    EXPECT_EQ(progress.SetPos(30), 0);
    EXPECT_EQ(progress.SetPos(99), 30);
    EXPECT_EQ(progress.GetPos(), 60);
    const auto right = [&] {
        progress.UpdateWindow();
        // At 60 the bar fills all 200 pixels and covers x = 150. At 10 it reaches only about 33,
        // so the colour there must differ.
        return CClientDC(&progress).GetPixel(150, 10);
    };
    const COLORREF full = right();
    progress.SetPos(10);
    EXPECT_NE(right(), full);
}

}  // namespace
