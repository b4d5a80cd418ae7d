/*
 * Checks the basic rules of windows: when they are painted and clipped, how they are sized,
 * ordered, focused and scrolled, and how they end. Most tests place coloured plates in one popup,
 * and they read pixels back from it or compare what the plates have recorded. Many results are
 * checked right after a call, without delivering messages, because the call itself has to bring
 * them about. Several windows are destroyed inside their own handlers, where the object must last
 * until the handler has returned.
 */
#include "platform/paint/CDC.h"
#include "platform/window/application.h"
#include "platform/window/CWnd.h"
#include "tests/support/messages.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using testing::ElementsAre;

constexpr COLORREF red = RGB(200, 0, 0), blue = RGB(0, 0, 200);

class Plate : public CWnd {
public:
    // The frame is taken off at the left and top only.
    explicit Plate(COLORREF colour = red, int frame = 0) : m_colour(colour), m_frame(frame) {}

    std::vector<UINT> heard;
    std::vector<CSize> sizes;
    int paints = 0;

    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        heard.push_back(message);
        return CWnd::WindowProc(message, wParam, lParam);
    }

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table =
            MessageTable().On(WM_PAINT, &Plate::OnPaint).On(WM_SIZE, &Plate::OnSize).On(WM_NCCALCSIZE, &Plate::OnNcCalcSize);
        return table;
    }

private:
    void OnPaint() {
        // Marks the window as painted, so that WM_PAINT isn't asked for again.
        CPaintDC dc(this);
        dc.FillSolidRect(GetClientRect(), m_colour);
        ++paints;
    }
    void OnSize(UINT, int width, int height) { sizes.emplace_back(width, height); }
    // Comes in with the whole window and goes out with the client area. The frame goes first, then
    // Default takes off what the styles need, a scroll bar for instance.
    void OnNcCalcSize(NCCALCSIZE_PARAMS& area) {
        area.rgrc[0].left += m_frame;
        area.rgrc[0].top += m_frame;
        Default();
    }

    COLORREF m_colour;
    int m_frame;
};

// The popup has no frame, so its client area is the full 200 by 150 and begins at (100, 100) on
// the screen.
class Windows : public testing::Test {
protected:
    void SetUp() override {
        top.Create("", "Top", WS_POPUP, CRect(100, 100, 300, 250), nullptr, 0);
        top.ShowWindow(SW_SHOW);
    }
    // Reads what stands on the popup at that point, including what its children have drawn there.
    COLORREF Pixel(int x, int y) { return CClientDC(&top).GetPixel(x, y); }

    Plate top;
};

TEST_F(Windows, PaintsWhatIsInvalidOnce) {
    DeliverAll();
    EXPECT_EQ(top.paints, 1);
    EXPECT_EQ(Pixel(50, 20), red);
    top.Invalidate();
    top.InvalidateRect(nullptr);
    top.UpdateWindow();
    DeliverAll();
    // Two requests before the update make one painting, and nothing is left for the delivery after
    // it.
    EXPECT_EQ(top.paints, 2);
}

TEST_F(Windows, AreNotCoveredByAParentThatIsPaintedLater) {
    Plate child(blue);
    child.Create("", "", WS_CHILD | WS_VISIBLE, CRect(0, 0, 40, 40), &top, 1);
    top.Invalidate();
    // Paints the child ahead of its parent, whose own painting is still due and covers the same
    // place.
    child.UpdateWindow();
    DeliverAll();
    EXPECT_EQ(Pixel(20, 20), blue);
}

TEST_F(Windows, AreNotAskedForEverWhenTheyDrawNothing) {
    class Idle : public CWnd {
    public:
        int asked = 0;

    protected:
        const MessageTable& Messages() const override {
            static const MessageTable table = MessageTable().On(WM_PAINT, &Idle::OnPaint);
            return table;
        }
        // Makes no CPaintDC and so never confirms the painting. The window has to count as painted
        // all the same, or it would be asked for ever.
        void OnPaint() { ++asked; }
    } idle;
    idle.Create("", "", WS_CHILD | WS_VISIBLE, CRect(0, 0, 10, 10), &top, 1);
    DeliverAll();
    EXPECT_EQ(idle.asked, 1);
}

TEST_F(Windows, TellsANewClientSizeInsideTheCall) {
    Plate framed(blue, 8);
    framed.Create("", "", WS_CHILD, CRect(10, 10, 60, 40), &top, 1);
    // 50 by 30, less the frame of 8 on one side in each direction.
    EXPECT_EQ(framed.GetClientRect(), CRect(0, 0, 42, 22));
    framed.sizes.clear();
    framed.MoveWindow(20, 20, 50, 30);
    // Moved but not resized, so there is no WM_SIZE.
    EXPECT_TRUE(framed.sizes.empty());
    framed.MoveWindow(20, 20, 100, 80);
    // 100 - 8 and 80 - 8, told before MoveWindow returns.
    EXPECT_EQ(framed.sizes, std::vector<CSize>{CSize(92, 72)});
    EXPECT_EQ(framed.GetWindowRect(), CRect(120, 120, 220, 200));
    CPoint corner;
    framed.ClientToScreen(corner);
    // The window begins at 100 + 20 on the screen and its client area 8 further in.
    EXPECT_EQ(corner, CPoint(128, 128));
}

TEST_F(Windows, DrawsWhereItsStylesLetIt) {
    Plate below(blue), above(RGB(0, 200, 0));
    above.Create("", "", WS_CHILD | WS_VISIBLE, CRect(0, 0, 40, 40), &top, 1);
    // Columns 20 to 39 belong to both plates. The earlier one lies in front, and WS_CLIPSIBLINGS
    // keeps this one from painting over it there.
    below.Create("", "", WS_CHILD | WS_VISIBLE | WS_CLIPSIBLINGS, CRect(20, 0, 60, 40), &top, 2);
    DeliverAll();
    EXPECT_EQ(Pixel(30, 10), RGB(0, 200, 0));
    EXPECT_EQ(Pixel(50, 10), blue);

    CClientDC(&top).FillSolidRect(CRect(0, 0, 200, 150), red);  // over its children
    EXPECT_EQ(Pixel(50, 10), red);
    top.ModifyStyle(0, WS_CLIPCHILDREN);
    // Brings the blue back first, since the last fill has covered it; only then can the next fill
    // show that it spares the child.
    below.RedrawWindow();
    CClientDC(&top).FillSolidRect(CRect(0, 0, 200, 150), red);
    top.ModifyStyle(WS_CLIPCHILDREN, 0);
    EXPECT_EQ(Pixel(50, 10), blue);

    below.ShowWindow(SW_HIDE);
    // The room of the hidden child goes back to the parent, which paints it red.
    DeliverAll();
    EXPECT_EQ(Pixel(50, 10), red);
}

TEST_F(Windows, KeepsItsChildrenInOrder) {
    Plate first, second, third;
    for (Plate* child : {&first, &second, &third}) child->Create("", "", WS_CHILD, CRect(0, 0, 10, 10), &top, 1);
    const auto order = [&] {
        std::vector<CWnd*> found;
        for (CWnd* child = top.GetWindow(GW_CHILD); child; child = child->GetWindow(GW_HWNDNEXT)) found.push_back(child);
        return found;
    };
    // A new child goes behind those already there; GW_CHILD gives the one in front.
    EXPECT_THAT(order(), ElementsAre(&first, &second, &third));
    third.BringWindowToTop();
    EXPECT_THAT(order(), ElementsAre(&third, &first, &second));
    // The window named is the one to stand behind, not the one to replace.
    third.SetWindowPos(&first, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE);
    EXPECT_THAT(order(), ElementsAre(&first, &third, &second));
    first.SetWindowPos(&CWnd::wndBottom, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE);
    EXPECT_THAT(order(), ElementsAre(&third, &second, &first));
}

TEST_F(Windows, MovesFocusAndActivation) {
    EXPECT_EQ(CWnd::GetActiveWindow(), &top);
    Plate child, other;
    child.Create("", "", WS_CHILD | WS_VISIBLE, CRect(0, 0, 10, 10), &top, 1);
    child.SetFocus();
    EXPECT_EQ(CWnd::GetFocus(), &child);

    other.Create("", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 50, 50), &top, 0);
    EXPECT_EQ(CWnd::GetActiveWindow(), &other);
    EXPECT_EQ(CWnd::GetFocus(), &other);
    other.DestroyWindow();
    // The popup remembers which child had the focus and gives it back when it is active again.
    EXPECT_EQ(CWnd::GetActiveWindow(), &top);
    EXPECT_EQ(CWnd::GetFocus(), &child);

    child.ShowWindow(SW_HIDE);
    // A hidden window can't keep the focus, so the parent gets it.
    EXPECT_EQ(CWnd::GetFocus(), &top);

    Plate list;  // a popup that takes nothing
    list.CreateEx(WS_EX_TOOLWINDOW, "", "", WS_CHILD | WS_VISIBLE, CRect(0, 0, 50, 50), nullptr);
    EXPECT_EQ(CWnd::GetActiveWindow(), &top);
}

TEST_F(Windows, ScrollBarsMoveOnlyWhenTold) {
    SCROLLINFO info{.fMask = SIF_ALL, .nMin = 0, .nMax = 99, .nPage = 10, .nPos = 5};
    top.SetScrollInfo(SB_VERT, info);
    EXPECT_EQ(top.sizes.back().cx, 200 - GetSystemMetrics(SM_CXVSCROLL));
    top.SendMessage(WM_VSCROLL, SB_LINEDOWN);
    // The message only asks; the position changes when the window sets it itself.
    EXPECT_EQ(top.GetScrollPos(SB_VERT), 5);
    EXPECT_EQ(top.SetScrollPos(SB_VERT, 95), 5);
    // The last position is 99 - 10 + 1 = 90, where the page ends at the maximum, so 95 is cut to
    // it. The call itself returns the old position, 5.
    EXPECT_EQ(top.GetScrollPos(SB_VERT), 90);
    // 0 to 5 are six lines, and a page holds ten.
    top.SetScrollRange(SB_VERT, 0, 5);  // less than a page: no bar
    EXPECT_EQ(top.GetClientRect().Width(), 200);
}

// Closes itself when clicked, and still has something to do.
class Closing : public CWnd {
public:
    // The flag lives outside the object, so it can still be read when the object is gone.
    explicit Closing(bool* isDeleted) : m_isDeleted(isDeleted) {}
    ~Closing() override { *m_isDeleted = true; }
    // Part of the object, so deleting the window takes the button with it, even while the button
    // is telling of its click.
    CWnd button;
    int after = 0;

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable().On(WM_LBUTTONUP, &Closing::Close).On(WM_COMMAND, &Closing::Close);
        return table;
    }
    // The object owns itself from here on: created with new, and not to be touched once its window
    // has ended.
    void PostNcDestroy() override { delete this; }

private:
    void Close() {
        // Ends the window, but the object must wait for this handler: the lines below still read
        // and write its members.
        DestroyWindow();
        EXPECT_FALSE(m_hWnd);
        EXPECT_FALSE(*m_isDeleted);
        ++after;
    }
    bool* m_isDeleted;
};

TEST_F(Windows, SurviveBeingDestroyedInTheirOwnHandlers) {
    bool isDeleted = false;
    auto* window = new Closing(&isDeleted);
    window->Create("", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 50, 50), nullptr, 0);
    window->SendMessage(WM_LBUTTONUP);
    EXPECT_TRUE(isDeleted);

    isDeleted = false;  // by a notification of its button, which is part of it
    window = new Closing(&isDeleted);
    window->Create("", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 50, 50), nullptr, 0);
    window->button.Create("Button", "", WS_CHILD | WS_VISIBLE, CRect(0, 0, 20, 20), window, 7);
    // Kept apart, because the button object is gone after the click.
    const HWND button = window->button.m_hWnd;
    SendMessage(button, 0x00F5);  // BM_CLICK
    EXPECT_TRUE(isDeleted);
    EXPECT_FALSE(IsWindow(button));
}

TEST_F(Windows, MayEndWhenAScrollBarTakesTheirRoom) {
    class Narrowed : public CWnd {
        const MessageTable& Messages() const override {
            static const MessageTable table = MessageTable().On(WM_SIZE, &Narrowed::OnSize);
            return table;
        }
        void OnSize() {
            // The first WM_SIZE may come while the window is created; only the one caused by the
            // scroll bar should end it.
            if (GetStyle() & WS_VSCROLL) DestroyWindow();
        }
        void PostNcDestroy() override { delete this; }
    };
    auto* window = new Narrowed;
    window->Create("", "", WS_CHILD | WS_VISIBLE, CRect(0, 0, 50, 50), &top, 1);
    // The bar takes room, so WM_SIZE comes inside this call and the object is deleted before the
    // call has finished. Nothing in it may touch the object after that.
    window->SetScrollInfo(SB_VERT, {.fMask = SIF_ALL, .nMax = 99, .nPage = 10});
    EXPECT_FALSE(top.GetDlgItem(1));
}

TEST_F(Windows, AnswerThroughTheObjectInFrontOfThem) {
    Plate child;
    child.Create("", "before", WS_CHILD, CRect(0, 0, 10, 10), &top, 5);
    const HWND handle = child.m_hWnd;
    EXPECT_EQ(child.UnsubclassWindow(), handle);
    // The window lives on without its object, with its text and number, until another object takes
    // it over.
    EXPECT_TRUE(IsWindow(handle));
    Plate attached;
    ASSERT_TRUE(attached.SubclassDlgItem(5, &top));
    EXPECT_EQ(top.GetDlgItem(5), &attached);
    EXPECT_EQ(attached.GetWindowText(), "before");
    attached.SetDlgCtrlID(6);
    // The window is found by its present number only.
    EXPECT_EQ(top.GetDlgItem(5), nullptr);
}

TEST(Libraries, StartAtOnceWhenTheyLoadLateAndEndWhenTheyGo) {
    int running = 0;
    {
        // The program already runs, so the first function is called at once, and the second when
        // the object goes.
        LibraryHooks library([&] { ++running; }, [&] { --running; });
        EXPECT_EQ(running, 1);
    }
    EXPECT_EQ(running, 0);
}

}  // namespace
