/*
 * Sends Qt mouse, leave and input method events to the widget under a popup and checks which child
 * window answers and how. The mouse tests use windows that log their messages, with two children
 * side by side, so routing, capture, leaving and double clicks show as lists of message numbers.
 * The composition tests use two text fields and follow Korean syllables from the input method into
 * text that is counted in bytes. Events are sent at once but may leave messages waiting, so the
 * helpers deliver those before a result is read.
 */
#include "platform/controls/standard.h"
#include "platform/inside/text/qtext.h"
#include "platform/inside/window/Surface.h"
#include "platform/paint/gdi.h"
#include "platform/window/CDialog.h"
#include "tests/support/messages.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QInputMethodEvent>
#include <QMouseEvent>
#include <QWidget>

#include <private/qinputmethod_p.h>
#include <qpa/qplatforminputcontext.h>

// What the screen tells a window's surface, and what its windows make of it.

namespace {

using testing::ElementsAre;

// Logs mouse, leave and context menu messages and then lets CWnd handle them as usual. Other
// messages pass unlogged, so the tests can compare whole lists.
class Listener : public CWnd {
public:
    std::vector<UINT> heard;
    CPoint place;
    bool captures = false;

    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        const bool isMouse =
            (message >= WM_NCMOUSEMOVE && message <= WM_NCRBUTTONUP) || (message >= WM_MOUSEMOVE && message < 0x20E);
        if (isMouse || message == WM_MOUSELEAVE || message == WM_NCMOUSELEAVE || message == WM_CONTEXTMENU)
            heard.push_back(message);
        // A request to be told of leaving is used up when the leave message comes, so it is
        // renewed with each move. The frame needs a request of its own.
        if (message == WM_MOUSEMOVE) TrackMouseEvent(TME_LEAVE);
        if (message == WM_NCMOUSEMOVE) TrackMouseEvent(TME_LEAVE | TME_NONCLIENT);
        // In client coordinates of the window that got the message, which shows whether they were
        // converted for the right child.
        if (message == WM_MOUSEMOVE || message == WM_LBUTTONUP) place = CPoint(lParam);
        if (message == WM_LBUTTONDOWN && captures) SetCapture();
        if (message == WM_LBUTTONUP && captures) ReleaseCapture();
        return CWnd::WindowProc(message, wParam, lParam);
    }
    // Delivers what still waits before it takes the log, so nothing slips into the next
    // comparison.
    std::vector<UINT> Heard() {
        DeliverAll();
        return std::exchange(heard, {});
    }
};

// The popup is 200 by 150 and stands at (100, 100); the left child covers its first 100 columns,
// the right child the rest. Only the left one has a border, one pixel wide.
class UserInput : public testing::Test {
protected:
    void SetUp() override {
        top.Create("", "", WS_POPUP, CRect(100, 100, 300, 250), nullptr, 0);
        left.Create("", "", WS_CHILD | WS_VISIBLE | WS_BORDER, CRect(0, 0, 100, 150), &top, 1);
        right.Create("", "", WS_CHILD | WS_VISIBLE, CRect(100, 0, 200, 150), &top, 2);
        top.ShowWindow(SW_SHOW);
        DeliverAll();
    }
    // Takes a point in the popup's client area. The screen position is 100 more in both directions
    // because the popup stands there. The button state is changed before the event is made, as Qt
    // counts a button as held during its press and no longer during its release.
    void Mouse(QEvent::Type type, CPoint client, Qt::MouseButton button = Qt::NoButton) {
        if (type == QEvent::MouseButtonPress) held |= button;
        if (type == QEvent::MouseButtonRelease) held &= ~button;
        const QPointF place(client.x, client.y);
        QMouseEvent event(type, place, place + QPointF(100, 100), button, held, Qt::NoModifier);
        // The event always goes to the popup's widget; finding the child under the point is what
        // is being tested.
        QCoreApplication::sendEvent(WidgetUnder(top.m_hWnd), &event);
    }
    void Move(int x, int y) { Mouse(QEvent::MouseMove, {x, y}); }
    void Press(int x, int y, Qt::MouseButton button = Qt::LeftButton) { Mouse(QEvent::MouseButtonPress, {x, y}, button); }
    void Release(int x, int y, Qt::MouseButton button = Qt::LeftButton) { Mouse(QEvent::MouseButtonRelease, {x, y}, button); }

    Listener top, left, right;
    Qt::MouseButtons held = Qt::NoButton;
};

TEST_F(UserInput, AWindowIsLeftWhileTheButtonIsHeld) {
    Move(50, 50);
    Press(50, 50);
    EXPECT_THAT(left.Heard(), ElementsAre(WM_MOUSEMOVE, WM_LBUTTONDOWN));
    // A press alone captures nothing, so the held button doesn't keep the mouse with the left
    // window.
    Move(150, 50);
    EXPECT_THAT(left.Heard(), ElementsAre(WM_MOUSELEAVE));
    EXPECT_THAT(right.Heard(), ElementsAre(WM_MOUSEMOVE));
    // 150 in the popup is 50 in the right window, which begins at 100.
    EXPECT_EQ(right.place, CPoint(50, 50));
    Release(150, 50);
    EXPECT_THAT(right.Heard(), ElementsAre(WM_LBUTTONUP));
}

// No messages are delivered between the three events. The capture that the press asks for must
// still decide where the move and the release go, although both lie over the right window.
TEST_F(UserInput, ACaptureTakesWhatIsAskedForInTheSameTurn) {
    left.captures = true;
    Press(50, 50);
    Move(150, 50);
    Release(160, 50);
    EXPECT_THAT(left.Heard(), ElementsAre(WM_LBUTTONDOWN, WM_MOUSEMOVE, WM_LBUTTONUP));
    // The release at (160, 50), less the border of one pixel, counted from the capturing window
    // and not from the one under the pointer.
    EXPECT_EQ(left.place, CPoint(159, 49));
    EXPECT_TRUE(right.Heard().empty());
}

TEST_F(UserInput, BothAreasTellWhenTheyAreLeft) {
    // Column 0 is the border of the left window and so not part of its client area.
    Move(0, 50);
    EXPECT_THAT(left.Heard(), ElementsAre(WM_NCMOUSEMOVE));
    Move(50, 50);
    // The move into the client area is told before the leaving of the frame.
    EXPECT_THAT(left.Heard(), ElementsAre(WM_MOUSEMOVE, WM_NCMOUSELEAVE));
    QEvent away(QEvent::Leave);
    QCoreApplication::sendEvent(WidgetUnder(top.m_hWnd), &away);
    EXPECT_THAT(left.Heard(), ElementsAre(WM_MOUSELEAVE));
}

TEST_F(UserInput, AWindowIsLeftWhenItIsDisabled) {
    Move(50, 50);
    EXPECT_THAT(left.Heard(), ElementsAre(WM_MOUSEMOVE));
    top.EnableWindow(FALSE);
    // Neither has the pointer moved nor was the left window disabled itself; its parent was, and
    // that is enough.
    EXPECT_THAT(left.Heard(), ElementsAre(WM_MOUSELEAVE));
}

TEST_F(UserInput, TheSecondPressIsADoubleClickAndTheRightButtonAsksForAMenu) {
    for (int turn = 0; turn < 3; ++turn) {
        Press(50, 50);
        Release(50, 50);
    }
    // The third press begins anew: after a double click it counts as a single one, not as a second
    // double click.
    EXPECT_THAT(left.Heard(),
                ElementsAre(WM_LBUTTONDOWN, WM_LBUTTONUP, WM_LBUTTONDBLCLK, WM_LBUTTONUP, WM_LBUTTONDOWN, WM_LBUTTONUP));
    Press(150, 50, Qt::RightButton);
    Release(150, 50, Qt::RightButton);
    // The menu is asked for by the release, after WM_RBUTTONUP, and not by the press.
    EXPECT_THAT(right.Heard(), ElementsAre(WM_RBUTTONDOWN, WM_RBUTTONUP, WM_CONTEXTMENU));
}

TEST_F(UserInput, ADisabledChildLeavesTheMouseToItsParent) {
    left.EnableWindow(FALSE);
    Press(50, 50);
    EXPECT_THAT(top.Heard(), ElementsAre(WM_LBUTTONDOWN));
    // Now neither the child nor its parent takes the mouse, so the release reaches nobody.
    top.EnableWindow(FALSE);
    Release(50, 50);
    EXPECT_TRUE(top.Heard().empty());
    top.EnableWindow(TRUE);
}

TEST_F(UserInput, TheCursorIsWhatTheWindowUnderItWants) {
    CEdit edit;
    edit.Create(WS_CHILD | WS_VISIBLE, CRect(10, 10, 80, 30), &right, 3);
    const auto cursorAt = [&](int x, int y) {
        Move(x, y);
        DeliverAll();
        return WidgetUnder(top.m_hWnd)->cursor().shape();
    };
    // The field begins at 10 within the right window, so at 110 in the popup, and (120, 20) lies
    // in it. (190, 100) is below it.
    EXPECT_EQ(cursorAt(120, 20), Qt::IBeamCursor);
    EXPECT_EQ(cursorAt(190, 100), Qt::ArrowCursor);
}

TEST_F(UserInput, AWindowMinimisedByTheWindowManagerComesBackAsItWas) {
    const CRect place = top.GetWindowRect();
    // Goes past ShowWindow, as a window manager would, so the window has to learn of its state
    // from the widget.
    WidgetUnder(top.m_hWnd)->showMinimized();
    DeliverAll();
    EXPECT_TRUE(top.IsIconic());
    top.ShowWindow(SW_RESTORE);
    EXPECT_EQ(top.GetWindowRect(), place);
}

TEST_F(UserInput, AWindowIsOnlyWhereItsRegionIs) {
    CRgn region;
    // The ellipse fills the 100 by 150 window, which begins at (200, 100) on the screen. Its
    // middle is (250, 175), while (202, 102) is a corner outside it, where the parent shows
    // through.
    region.CreateEllipticRgn(0, 0, 100, 150);
    right.SetWindowRgn(&region, TRUE);
    EXPECT_EQ(WindowFromPoint(CPoint(250, 175)), &right);
    EXPECT_EQ(WindowFromPoint(CPoint(202, 102)), &top);
    // Without a region the window is its whole rectangle again.
    right.SetWindowRgn(nullptr, TRUE);
    EXPECT_EQ(WindowFromPoint(CPoint(202, 102)), &right);
}

class Compositions : public testing::Test {
protected:
    void SetUp() override {
        top.Create("", "", WS_POPUP, CRect(100, 100, 300, 250), nullptr, 0);
        edit.Create(WS_CHILD | WS_VISIBLE | ES_AUTOHSCROLL, CRect(10, 10, 190, 30), &top, 1);
        next.Create(WS_CHILD | WS_VISIBLE | ES_AUTOHSCROLL, CRect(10, 40, 190, 60), &top, 2);
        top.ShowWindow(SW_SHOW);
        edit.SetFocus();
        DeliverAll();
    }
    // One event may finish a syllable and carry the beginning of the next. The first text is only
    // shown as being composed; the second is to enter the field.
    void InputMethod(const char* composed, const char* finished = "") {
        QInputMethodEvent event(composed, {});
        event.setCommitString(finished);
        QCoreApplication::sendEvent(WidgetUnder(top.m_hWnd), &event);
        DeliverAll();
    }
    // The window holds CP949 bytes, which are converted so that they can be compared with the
    // texts here.
    QString Text(const CWnd& window) { return QtFromCp949(window.GetWindowText().Text()); }
    bool IsComposed() { return WidgetUnder(top.m_hWnd)->inputMethodQuery(Qt::ImEnabled).toBool(); }

    CWnd top;
    CEdit edit, next;
};

TEST_F(Compositions, FinishedSyllablesEnterTheTextWhereTheCaretStands) {
    edit.SetWindowText("ab");
    edit.SetSel(1, 1);
    InputMethod("ㅎ");
    InputMethod("하");
    InputMethod("한");
    // Three stages of composing, and the text itself is still untouched.
    EXPECT_EQ(Text(edit), "ab");
    InputMethod("ㄱ", "한");
    EXPECT_EQ(Text(edit), "a한b");
    InputMethod("", "글");
    EXPECT_EQ(Text(edit), "a한글b");
    int start = 0, end = 0;
    edit.GetSel(start, end);
    // Counted in bytes: one for a and two for each of the two syllables.
    EXPECT_EQ(start, 5);
}

// Hands over what is composed only when it is reset.
class LateInputMethod : public QPlatformInputContext {
public:
    explicit LateInputMethod(QWidget* widget) : m_widget(widget) {
        // Puts this object in the place of the platform's input method, so that Qt's resets arrive
        // here. The destructor has to take it out again, or Qt would keep a pointer to a dead
        // object.
        QInputMethodPrivate::get(QGuiApplication::inputMethod())->testContext = this;
    }
    ~LateInputMethod() override { QInputMethodPrivate::get(QGuiApplication::inputMethod())->testContext = nullptr; }
    // Called when a composition is broken off. It sends the rest back at once, from inside the
    // call, so the text comes while the focus is changing.
    void reset() override {
        QInputMethodEvent event;
        event.setCommitString("글");
        QCoreApplication::sendEvent(m_widget, &event);
    }

private:
    QWidget* m_widget;
};

TEST_F(Compositions, TheLastSyllableStaysInTheFieldThatIsLeft) {
    const LateInputMethod method(WidgetUnder(top.m_hWnd));
    InputMethod("글", "한");
    // The left field still composes its second syllable. It has to end up there exactly once,
    // whether it comes from the reset or from the input method afterwards.
    next.SetFocus();
    DeliverAll();
    InputMethod("");
    InputMethod("", "글");  // told again
    EXPECT_EQ(Text(edit), "한글");
    EXPECT_EQ(Text(next), "");
    // After a new composition the same syllable is meant for the new field, so the repetition must
    // not be swallowed for good.
    InputMethod("글");
    InputMethod("", "글");
    EXPECT_EQ(Text(next), "글");
}

TEST_F(Compositions, NothingOfASyllableEntersWhereItDoesNotFit) {
    // The limit counts bytes. The first syllable takes two, the second would need four in all and
    // is refused whole, and the one byte of the letter a still fits.
    edit.SetLimitText(3);
    InputMethod("", "가");
    InputMethod("나");
    InputMethod("", "나");
    EXPECT_EQ(Text(edit), "가");
    EXPECT_EQ(edit.GetWindowTextLength(), 2);
    InputMethod("", "a");
    EXPECT_EQ(Text(edit), "가a");
}

// Refuses what isn't a letter of its own, a byte at a time.
class PickyEdit : public CEdit {
protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable().On(WM_CHAR, &PickyEdit::OnChar);
        return table;
    }

private:
    // Drops bytes from 0x80 on, such as the first half of a syllable, and leaves the rest to the
    // edit control.
    void OnChar(UINT byte) {
        if (byte < 0x80) Default();
    }
};

TEST_F(Compositions, ASyllableWhoseFirstHalfIsRefusedLeavesNothing) {
    // Frees the window from the fixture's object so that the picky one can take over the same
    // field.
    edit.UnsubclassWindow();
    PickyEdit picky;
    picky.SubclassDlgItem(1, &top);
    // If the halves were judged one by one, the second would pass as a plain letter and leave
    // "cb".
    InputMethod("", "똠");  // its second half is the letter c
    InputMethod("", "b");
    EXPECT_EQ(Text(picky), "b");
}

TEST_F(Compositions, OnlyTextFieldsAreComposedIn) {
    EXPECT_TRUE(IsComposed());
    const QRect caret = WidgetUnder(top.m_hWnd)->inputMethodQuery(Qt::ImCursorRectangle).toRect();
    // In the popup's coordinates. QRect takes width and height, so this is the field from (10, 10)
    // to (190, 30).
    EXPECT_TRUE(QRect(10, 10, 180, 20).contains(caret.center()));
    top.SetFocus();
    EXPECT_FALSE(IsComposed());
}

}  // namespace
