#include "platform/paint/CDC.h"
#include "platform/window/application.h"
#include "platform/window/CDialog.h"

#include <gtest/gtest.h>

namespace {

void DeliverAll() {
    MSG message;
    while (PeekMessage(&message, nullptr, 0, 0, PM_REMOVE)) DispatchMessage(&message);
}

class RecordingWindow : public CWnd {
public:
    std::vector<UINT> seen;
    int paints = 0;

    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        seen.push_back(message);
        return CWnd::WindowProc(message, wParam, lParam);
    }

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable().On(WM_PAINT, &RecordingWindow::OnPaint);
        return table;
    }
    void OnPaint() {
        CPaintDC dc(this);
        dc.FillSolidRect(GetClientRect(), RGB(200, 0, 0));
        ++paints;
    }
};

TEST(Windows, PaintWhatIsInvalidOnceItShows) {
    RecordingWindow window;
    ASSERT_TRUE(window.Create("", "Plain", WS_POPUP, CRect(10, 10, 110, 60), nullptr, 0));
    DeliverAll();
    EXPECT_EQ(window.paints, 0);
    window.ShowWindow(SW_SHOW);
    DeliverAll();
    EXPECT_EQ(window.paints, 1);
    EXPECT_EQ(CClientDC(&window).GetPixel(50, 20), RGB(200, 0, 0));
    EXPECT_EQ(CWnd::GetFocus(), &window);
}

}  // namespace
