#include "tests/support/RealInput.h"
#include "platform/controls/standard.h"
#include "platform/paint/CDC.h"
#include "platform/window/CDialog.h"

#include <gtest/gtest.h>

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
    void OnNcCalcSize(NCCALCSIZE_PARAMS& area) { area.rgrc[0].top += captionHeight; }
    LRESULT OnNcHitTest(CPoint screen) { return screen.y < GetWindowRect().top + captionHeight ? HTCAPTION : Default(); }
    void OnNcPaint() {
        CWindowDC dc(this);
        dc.FillSolidRect(CRect(0, 0, GetWindowRect().Width(), captionHeight), RGB(83, 174, 197));
    }
    void OnNcMouseMove() { TrackMouseEvent(TME_LEAVE | TME_NONCLIENT); }
    void OnNcMouseLeave() { ++leaves; }
    void OnMove() { ++moves; }
    void OnExitSizeMove() { ++sizeMoveEnds; }
};

class RealInputTest : public testing::Test {
protected:
    RealInput user;
};

TEST_F(RealInputTest, DragsAWindowByTheCaptionThatItDrawsItself) {
    OwnCaption window;
    window.Create("", "Dragged", WS_POPUP, CRect(100, 100, 400, 300), nullptr, 0);
    window.ShowWindow(SW_SHOW);
    user.MoveTo({150, 110});
    ASSERT_TRUE(Until([&] { return CClientDC(&window).GetClipBox().Width() == 300 && CWnd::GetForegroundWindow() == &window; }));

    user.Press();
    ASSERT_TRUE(Until([] { return !CWnd::GetForegroundWindow(); }));  // the window manager has taken over
    for (int step = 1; step <= 10; ++step) user.MoveTo({150 + 10 * step, 110 + 5 * step});
    user.Release();
    EXPECT_TRUE(Until([&] { return window.sizeMoveEnds == 1; }));
    EXPECT_EQ(window.GetWindowRect(), CRect(200, 150, 500, 350));
    EXPECT_EQ(CWnd::GetFocus(), &window);
}

}  // namespace
