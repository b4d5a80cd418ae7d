/*
 * Checks how CDialog lays out, navigates, ends and nests, mostly with one shared template. The
 * fixture creates and shows a modeless Form before each of its tests, which then feed it key
 * messages and read back the focus or the recorded commands. DoModal blocks its caller until the
 * dialog ends, so the modal tests hand their work to a timer that fires inside the dialog's own
 * message loop. Results are checked both in that callback and after DoModal has returned, because
 * owners are enabled again only at the end.
 */
#include "platform/controls/standard.h"
#include "platform/paint/CDC.h"
#include "platform/window/CDialog.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

namespace {

using testing::ElementsAre;

// Numbering from 10 keeps these ids clear of IDOK and IDCANCEL, which turn up in the same command
// lists.
enum : int { nameLabel = 10, nameField, agree, red, green, blue, disabled, apply };

// The order of the items is the tab order. WS_GROUP on "Red" opens the radio group and WS_GROUP on
// "Off" closes it, so arrow keys go round red, green and blue only. The label must stand directly
// before the edit for its mnemonic to lead there.
const DialogTemplate form{.title = "Form",
                          .cx = 200,
                          .cy = 100,
                          .items = {{"Static", "&Name", nameLabel, 5, 5, 40, 10},
                                    {"Edit", "", nameField, 50, 5, 80, 12, WS_TABSTOP | ES_AUTOHSCROLL},
                                    {"Button", "&Agree", agree, 5, 20, 60, 10, WS_TABSTOP | BS_AUTOCHECKBOX},
                                    {"Button", "Red", red, 5, 35, 40, 10, WS_TABSTOP | WS_GROUP | BS_AUTORADIOBUTTON},
                                    {"Button", "Green", green, 50, 35, 40, 10, BS_AUTORADIOBUTTON},
                                    {"Button", "Blue", blue, 100, 35, 40, 10, BS_AUTORADIOBUTTON},
                                    {"Button", "Off", disabled, 5, 50, 40, 10, WS_TABSTOP | WS_GROUP | WS_DISABLED},
                                    {"Button", "Apply", apply, 50, 50, 40, 10, WS_TABSTOP},
                                    {"Button", "OK", IDOK, 100, 50, 40, 10, WS_TABSTOP | BS_DEFPUSHBUTTON}}};

class Form : public CDialog {
public:
    Form() : CDialog(form) {}
    std::vector<int> commands;
    // Runs once, from a timer, after messages have begun to flow. Must be set before the dialog is
    // created.
    std::function<void()> start;

    // Offers the key to the dialog first and dispatches it only if the dialog did not take it, as
    // a message loop would. Some window must have the focus, since its handle is read without a
    // check.
    void Key(WPARAM key, UINT message = WM_KEYDOWN) {
        const CWnd* focused = GetFocus();
        MSG typed{.hwnd = focused->m_hWnd, .message = message, .wParam = key, .lParam = 1, .time = 0, .pt = {}};
        if (!IsDialogMessage(*this, &typed)) DispatchMessage(&typed);
    }
    int Focus() const { return GetFocus() ? GetFocus()->GetDlgCtrlID() : -1; }

protected:
    BOOL OnInitDialog() override {
        // The timer ticks on after the first call, and start may itself run a nested message loop.
        // Swapping in an empty function before the call keeps the work from running a second time.
        if (start) SetTimer(1, 1, [this](HWND, TimerId) { std::exchange(start, [] {})(); });
        return CDialog::OnInitDialog();
    }
    BOOL OnCommand(WPARAM wParam, LPARAM lParam) override {
        // The high word holds the notification code, the low word the control's id. Recording
        // comes before the base class, which may end or hide the dialog in answer to the command.
        if (HIWORD(static_cast<LPARAM>(wParam)) == BN_CLICKED) commands.push_back(LOWORD(static_cast<LPARAM>(wParam)));
        return CDialog::OnCommand(wParam, lParam);
    }
};

class Dialogs : public testing::Test {
protected:
    void SetUp() override {
        dialog.Create();
        dialog.ShowWindow(SW_SHOW);
    }
    Form dialog;
};

TEST_F(Dialogs, IsAsLargeAsItsFontMakesIt) {
    CClientDC dc(&dialog);
    dc.SelectObject(dialog.GetFont());
    const int height = dc.GetTextMetrics().tmHeight;
    // A vertical dialog unit is an eighth of the font's height: with a font 16 pixels high, 100
    // units make 200 pixels.
    EXPECT_EQ(dialog.GetClientRect().Height(), MulDiv(100, height, 8));
    CRect field = dialog.GetDlgItem(nameField)->GetWindowRect();
    dialog.ScreenToClient(field);
    // The template gives position and size, the rectangle its corners: 50 + 80 = 130 and 5 + 12 =
    // 17.
    EXPECT_EQ(field, dialog.MapDialogRect(CRect(50, 5, 130, 17)));
}

TEST_F(Dialogs, TabGoesFromControlToControl) {
    std::vector<int> visited{dialog.Focus()};
    for (int i = 0; i < 5; ++i) {
        dialog.Key(VK_TAB);
        visited.push_back(dialog.Focus());
    }
    // The label, green and blue have no WS_TABSTOP and "Off" is disabled, so Tab passes them by.
    // The fifth Tab wraps from OK to the first field.
    EXPECT_THAT(visited, ElementsAre(nameField, agree, red, apply, IDOK, nameField));
    dialog.PrevDlgCtrl();
    EXPECT_EQ(dialog.Focus(), IDOK);
    dialog.GotoDlgCtrl(dialog.GetDlgItem(agree));
    EXPECT_EQ(dialog.Focus(), agree);
}

TEST_F(Dialogs, ArrowsStayInTheirGroupAndTabFindsTheChosenOne) {
    dialog.GetDlgItem(red)->SetFocus();
    // Right goes from red to green and Down from green to blue; one more Right wraps to red.
    dialog.Key(VK_RIGHT);
    dialog.Key(VK_DOWN);
    EXPECT_EQ(dialog.Focus(), blue);
    EXPECT_TRUE(dialog.IsDlgButtonChecked(blue));
    dialog.Key(VK_RIGHT);
    EXPECT_EQ(dialog.Focus(), red);
    // Left wraps back to blue and leaves it checked. Tab must then land on blue, although red is
    // the only one of the three with WS_TABSTOP in the template.
    dialog.Key(VK_LEFT);
    dialog.GetDlgItem(agree)->SetFocus();
    dialog.Key(VK_TAB);
    EXPECT_EQ(dialog.Focus(), blue);
}

TEST_F(Dialogs, EnterPressesTheFocusedButtonElseTheDefault) {
    dialog.GetDlgItem(apply)->SetFocus();
    // OK is still the default here, so the first command shows that a focused button comes before
    // it. The second Enter is typed in the edit and goes to the new default.
    dialog.Key(VK_RETURN);
    dialog.SetDefID(apply);
    dialog.GetDlgItem(nameField)->SetFocus();
    dialog.Key(VK_RETURN);
    dialog.Key(VK_ESCAPE);
    EXPECT_THAT(dialog.commands, ElementsAre(apply, apply, IDCANCEL));
    EXPECT_FALSE(dialog.IsWindowVisible());  // a modeless dialog only hides
}

TEST_F(Dialogs, LettersWithAltReachTheirControls) {
    dialog.GetDlgItem(apply)->SetFocus();
    dialog.Key('a', WM_SYSCHAR);
    EXPECT_EQ(dialog.Focus(), agree);
    EXPECT_TRUE(dialog.IsDlgButtonChecked(agree));
    dialog.Key('N', WM_SYSCHAR);  // a label speaks for the field behind it
    EXPECT_EQ(dialog.Focus(), nameField);
}

TEST(ModalDialogs, DisableTheirOwnerAndGiveBackTheFocus) {
    CWnd owner;
    owner.Create("", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 300, 200), nullptr, 0);
    CEdit field;
    field.Create(WS_CHILD | WS_VISIBLE, CRect(0, 0, 50, 20), &owner, 1);
    field.SetFocus();

    Form outer;
    // Neither form names a parent, so this also checks that the window active at the time becomes
    // the owner and is disabled.
    outer.start = [&] {
        EXPECT_FALSE(owner.IsWindowEnabled());
        Form inner;
        inner.start = [&] {
            EXPECT_FALSE(outer.IsWindowEnabled());
            inner.EndDialog(7);
            // The first result stands: DoModal must return 7, not the later IDCANCEL.
            inner.EndDialog(IDCANCEL);  // by its close button
        };
        EXPECT_EQ(inner.DoModal(), 7);
        EXPECT_EQ(CWnd::GetActiveWindow(), &outer);
        // With inner gone, Enter reaches outer's default button and ends it with IDOK.
        outer.Key(VK_RETURN);
    };
    EXPECT_EQ(outer.DoModal(), IDOK);
    EXPECT_TRUE(owner.IsWindowEnabled());
    EXPECT_EQ(CWnd::GetFocus(), &field);
}

TEST(ModalDialogs, DisableAllOwnersAndEnableOnlyThose) {
    CWnd main, company, services;
    CWnd* owner = nullptr;
    // Each window owns the next: main owns company, and company owns services.
    for (CWnd* each : {&main, &company, &services}) {
        each->Create("", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 300, 200), owner, 0);
        owner = each;
    }
    // Already disabled before the question opens, so it must still be disabled afterwards.
    main.EnableWindow(FALSE);  // by another question
    CDialog question(form, &services);
    // This timer belongs to no window and would repeat, so it stops itself by the id it is given.
    SetTimer(nullptr, 0, 1, [&](HWND, TimerId timer) {
        KillTimer(nullptr, timer);
        EXPECT_FALSE(company.IsWindowEnabled() || services.IsWindowEnabled());
        question.EndDialog(IDOK);
    });
    EXPECT_EQ(question.DoModal(), IDOK);
    EXPECT_TRUE(company.IsWindowEnabled() && services.IsWindowEnabled());
    EXPECT_FALSE(main.IsWindowEnabled());
}

TEST(ModalDialogs, GoAtOnceThoughAnotherStillWaits) {
    CWnd owners[2];
    for (CWnd& owner : owners) owner.Create("", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 300, 200), nullptr, 0);
    struct Question : Form {
        explicit Question(CWnd& owner) { m_parent = &owner; }
    } first(owners[0]), second(owners[1]);
    first.start = [&] {
        second.start = [&] {
            // This runs in second's loop, which itself runs inside first's timer callback. First
            // can hide at once, but its DoModal cannot return, nor its owner be enabled, until
            // second has ended too.
            first.EndDialog(IDYES);
            EXPECT_FALSE(first.IsWindowVisible());
            EXPECT_FALSE(owners[0].IsWindowEnabled()) << "it hasn't heard the answer yet";
            EXPECT_EQ(CWnd::GetActiveWindow(), &second);
            second.EndDialog(IDNO);
        };
        EXPECT_EQ(second.DoModal(), IDNO);
    };
    EXPECT_EQ(first.DoModal(), IDYES);
    EXPECT_TRUE(owners[0].IsWindowEnabled() && owners[1].IsWindowEnabled());
}

TEST(ModalDialogs, EndWhenAnotherThreadEndsTheirOwner) {
    CWnd owner;
    owner.Create("", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 300, 200), nullptr, 0);
    const HWND window = owner.m_hWnd;
    Form dialog;
    std::thread other;
    // SendMessage to another thread's window waits until that thread handles it, here in the
    // dialog's loop. Joining inside start would therefore block both threads; the join has to
    // follow DoModal.
    dialog.start = [&] { other = std::thread([=] { SendMessage(window, WM_CLOSE); }); };
    EXPECT_EQ(dialog.DoModal(), IDCANCEL);
    other.join();
}

TEST(Dialog, IsNotCutByTheScreen) {
    const DialogTemplate large{.title = "", .cx = 2000, .cy = 1000, .items = {{"Edit", "", nameField, 1900, 900, 100, 100}}};
    CDialog dialog(large);
    dialog.Create();
    const CRect screen = GetWorkArea(CPoint());
    EXPECT_LE(dialog.GetWindowRect().Width(), screen.Width());
    EXPECT_LE(dialog.GetWindowRect().Height(), screen.Height());
    // The field ends at 1900 + 100 = 2000, the template's full width, so its right edge has to
    // meet the dialog's even after the dialog was made smaller.
    EXPECT_EQ(dialog.GetDlgItem(nameField)->GetWindowRect().right, dialog.GetWindowRect().right);
}

TEST(Dialog, MayEndWhileItIsPlaced) {
    class Moved : public CDialog {
    public:
        Moved() : CDialog(form) {}

    private:
        const MessageTable& Messages() const override {
            static const MessageTable table = MessageTable::After(Table()).On(WM_MOVE, &Moved::OnMove);
            return table;
        }
        void OnMove() {
            // Moves that come before the controls exist are let pass. A later one destroys the
            // window while Create is still running, and PostNcDestroy then deletes the object, so
            // the test keeps no pointer to it.
            if (GetDlgItem(apply)) DestroyWindow();
        }
        void PostNcDestroy() override { delete this; }
    };
    EXPECT_FALSE((new Moved)->Create());
}

TEST_F(Dialogs, TabSelectsTheTextOfAFieldInsideAControl) {
    class Wrapped : public CWnd {
    public:
        CEdit field;

    protected:
        const MessageTable& Messages() const override {
            static const MessageTable table = MessageTable().On(WM_SETFOCUS, &Wrapped::OnSetFocus);
            return table;
        }
        void OnSetFocus() { field.SetFocus(); }
    } control;
    control.Create("", "", WS_CHILD | WS_VISIBLE | WS_TABSTOP, CRect(0, 0, 50, 20), &dialog, 50);
    control.field.Create(WS_CHILD | WS_VISIBLE, CRect(0, 0, 50, 20), &control, 1);
    control.field.SetWindowText("1,234");
    dialog.GotoDlgCtrl(&control);
    int start = 0, end = 0;
    control.field.GetSel(start, end);
    // The focus goes to the wrapper, which passes it on to its field; all five characters of
    // "1,234" must be selected there.
    EXPECT_EQ(end - start, 5);
}

}  // namespace
