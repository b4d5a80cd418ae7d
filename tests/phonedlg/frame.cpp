/*
 * Checks the frame around a phone dialog with a small sample dialog and a plain window set as the
 * main one: where the frame stands beside the main window and the lamp panel, that both move and
 * close together, and which messages its links send. Places are in screen pixels. Tests with
 * RealInput move the real pointer, so they first wait until the frame is in the foreground, and
 * wait again for input to arrive.
 */
#include "phonedlg/blf/panel.h"
#include "phonedlg/Callbench.h"
#include "phonedlg/frame/CESWrapperDlg.h"
#include "store/Ledgerbase.h"
#include "tests/support/RealInput.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CTypefieldMng.h"
#include "uibase/dialog/mainwindow.h"

#include <gtest/gtest.h>

namespace {

enum Item { Name = 100, Number, CallButton };

class SamplePhone : public CVOVarezBase {
public:
    SamplePhone() : CVOVarezBase(Form()) {}
    // The count is shared by all samples, so a test sets it to 0 before it relies on it.
    ~SamplePhone() override { ++closed; }
    static inline int closed = 0;

protected:
    BOOL OnInitDialog() override {
        CVOVarezBase::OnInitDialog();
        GetDlgItem(Number)->SetFocus();
        // FALSE keeps the focus just set; with TRUE the dialog manager would move it to the first
        // control.
        return FALSE;
    }

private:
    // Static, because the base constructor takes the form before any member of this class exists.
    static const PhoneForm& Form() {
        static const PhoneForm form("전화 걸기", {
                                                     {Name, 10, 10, 60, 15, Becomes<CTypefieldMng>()},
                                                     {Number, 70, 10, 130, 15, Becomes<CTypefieldMng>()},
                                                     {CallButton, 70, 30, 60, 15, Becomes<CESFlatButton>("걸기")},
                                                 });
        return form;
    }
};

// Where the main window is shown, and what it is told.
class MainWindow : public CWnd {
public:
    explicit MainWindow(const CRect& place) {
        Create("", "Main", WS_POPUP | WS_VISIBLE, place, nullptr, 0);
        SetMainFrame(this);
    }
    // Takes the main frame back, so that no pointer to a destroyed window stays behind.
    ~MainWindow() override { SetMainFrame(nullptr); }
    std::vector<UINT> told;

protected:
    // Notes the two messages in the order they come and still passes them on.
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        if (message == WM_SHOW_PHONEBOOK || message == WM_SHOW_CALLRECORD) told.push_back(message);
        return CWnd::WindowProc(message, wParam, lParam);
    }
};

class PhoneWindow : public testing::Test {
protected:
    // Until the screen shows it, the pointer meets what is behind.
    static SamplePhone* OpenOnScreen() {
        SamplePhone* phone = OpenPhoneWindow<SamplePhone>();
        EXPECT_TRUE(Until([&] { return CWnd::GetForegroundWindow() == phone->GetParent(); }));
        EXPECT_TRUE(phone->GetDlgItem(Number)->IsChild(CWnd::GetFocus()));
        return phone;
    }

    // Closes the dialogs while main still exists, as members are destroyed after this body.
    ~PhoneWindow() override { CloseOpenDialogs(); }
    MainWindow main{CRect(700, 60, 1100, 500)};
};

TEST_F(PhoneWindow, StandsBesideTheMainWindow) {
    const CWnd* first = OpenPhoneWindow<SamplePhone>()->GetParent();
    EXPECT_EQ(first->GetWindowText(), "전화 걸기");
    // The frame stands to the left, its right edge at the main window's left edge, 700.
    EXPECT_EQ(first->GetWindowRect().right, 700);
    EXPECT_EQ(first->GetWindowRect().top, 60);
    const CWnd* second = OpenPhoneWindow<SamplePhone>()->GetParent();
    EXPECT_NE(first->GetWindowRect().TopLeft(), second->GetWindowRect().TopLeft());
    // With the main window at 10 there is no room on its left, so the next frame begins at its
    // right edge, 10 + 400 = 410.
    main.MoveWindow(10, 60, 400, 400);
    EXPECT_EQ(OpenPhoneWindow<SamplePhone>()->GetParent()->GetWindowRect().left, 410);
}

TEST_F(PhoneWindow, StandsClearOfTheLamps) {
    ShowBLFMain(true);
    const int screen = GetWorkArea(CPoint()).Width();
    // The main window stands in the middle, then reaches the right edge of the screen, then begins
    // at the left edge with 180 pixels free on the right.
    for (const CRect& place : {CRect(700, 60, 1100, 500), CRect(180, 60, screen, 500), CRect(0, 60, screen - 180, 500)}) {
        main.MoveWindow(place);
        MoveBLFDlg();
        const CRect phone = OpenPhoneWindow<SamplePhone>()->GetParent()->GetWindowRect();
        // An empty panel would overlap nothing and let the next check pass without meaning.
        EXPECT_FALSE(PlaceOfLampPanel().IsRectEmpty());
        EXPECT_TRUE((phone & PlaceOfLampPanel()).IsRectEmpty()) << "main window at " << place.left;
        // Otherwise the next frame would be shifted to avoid this one.
        CloseOpenDialogs();
    }
    DestroyLampPanel();
}

TEST_F(PhoneWindow, LeavesRoomForTheLamps) {
    const int screen = GetWorkArea(CPoint()).Width();
    main.MoveWindow(CRect(100, 60, screen - 100, 500));
    ShowBLFMain(true);
    EXPECT_FALSE(PlaceOfLampPanel().IsRectEmpty());
    // Both places are read after the panel is shown, so it does not matter which of the two
    // windows made room.
    EXPECT_TRUE((PlaceOfLampPanel() & main.GetWindowRect()).IsRectEmpty());
    DestroyLampPanel();
}

TEST_F(PhoneWindow, TakesItsDialogAlong) {
    RealInput input;
    SamplePhone* phone = OpenOnScreen();
    CWnd* frame = phone->GetParent();
    const CPoint before = frame->GetWindowRect().TopLeft(), inside = phone->GetWindowRect().TopLeft();
    const CPoint title = before + CPoint(60, 30);
    input.MoveTo(title);
    input.Press();
    ASSERT_TRUE(Until([] { return !CWnd::GetForegroundWindow(); }));  // the window manager has taken over
    // Five steps of 10 pixels add up to the (-50, 50) expected below.
    for (int step = 1; step <= 5; ++step) input.MoveTo(title + CPoint(-10 * step, 10 * step));
    input.Release();
    EXPECT_TRUE(Until([&] { return CPoint(frame->GetWindowRect().TopLeft()) == before + CPoint(-50, 50); }));
    // The dialog must have moved as far as its frame, not just the frame alone.
    EXPECT_EQ(CPoint(phone->GetWindowRect().TopLeft()) - inside, CPoint(frame->GetWindowRect().TopLeft()) - before);
}

TEST_F(PhoneWindow, ClosesWithItsDialog) {
    RealInput input;
    const CWnd* frame = OpenOnScreen()->GetParent();
    SamplePhone::closed = 0;
    input.Click(CPoint(frame->GetWindowRect().right - 50, frame->GetWindowRect().top + 30));
    EXPECT_TRUE(Until([] { return SamplePhone::closed == 1; }));
    OpenOnScreen()->CloseDialog();
    EXPECT_TRUE(Until([] { return SamplePhone::closed == 2; }));
}

TEST_F(PhoneWindow, TellsTheMainWindowWhatToShow) {
    RealInput input;
    const CRect phone = OpenOnScreen()->GetWindowRect();
    // Both points lie 26 pixels above the dialog, that is in the frame.
    const CPoint book(phone.left + 30, phone.top - 26), record(phone.right - 90, phone.top - 26);  // the second by its words
    input.Click(book);
    ASSERT_TRUE(Until([&] { return main.told == std::vector<UINT>{WM_SHOW_PHONEBOOK}; }));
    // Pressing on one link and letting go on the other must tell nothing. A message sent by
    // mistake would stand as an extra entry in the list compared at the end.
    input.Press();
    input.MoveTo(record);
    ASSERT_TRUE(Until([&] { return IsKeyDown(VK_LBUTTON) && GetCursorPos() == record; }));
    input.Release();
    ASSERT_TRUE(Until([] { return !IsKeyDown(VK_LBUTTON); }));
    // Lets whatever the release has caused arrive before the real click.
    DeliverAll();
    input.Click(record);
    EXPECT_TRUE(Until([&] { return main.told == std::vector<UINT>{WM_SHOW_PHONEBOOK, WM_SHOW_CALLRECORD}; }));
}

}  // namespace
