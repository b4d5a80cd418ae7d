#include "controls/progress/Meterbar.h"

#include "common/palette.h"
#include "controls/shared/CESControlBase.h"
#include "drawing/CESMemDC.h"
#include "drawing/CSizedBitmap.h"

namespace {

constexpr COLORREF barColour = palette::blue, backColour = RGB(255, 255, 255), lineColour = palette::line,
                   textColour = palette::ink;

class Progress : public CWnd, public CESControlBase {
public:
    explicit Progress(CWnd* owner) : CESControlBase(owner) {}
    ~Progress() override { DestroyWindow(); }

    int minimum = 0, maximum = 100, position = 0;

    void Show() {
        if (!m_hWnd) return;
        Invalidate();
        UpdateWindow();
    }

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table =
            MessageTable().On(WM_ERASEBKGND, &Progress::OnEraseBackground).On(WM_PAINT, &Progress::OnPaint);
        return table;
    }

private:
    BOOL OnEraseBackground(CDC&) { return TRUE; }

    void OnPaint() {
        CPaintDC screen(this);
        const CRect client = GetClientRect();
        if (!m_buffer.EnsureSize(&screen, client.Width(), client.Height())) return;
        CESMemDC dc(&screen, &m_buffer, client.Width(), client.Height());
        dc.FillSolidRect(client, backColour);
        dc.Draw3dRect(client, lineColour, lineColour);
        CRect bar = client;
        bar.DeflateRect(1, 1);
        const int range = std::max(maximum - minimum, 1);
        bar.right = bar.left + MulDiv(bar.Width(), std::clamp(position, minimum, std::max(minimum, maximum)) - minimum, range);
        dc.FillSolidRect(bar, barColour);

        CRect text = client;
        Selected font(dc, GetDrawFont());
        dc.SetBkMode(TRANSPARENT);
        dc.SetTextColor(textColour);
        const int percent = MulDiv(std::clamp(position - minimum, 0, range), 100, range);
        dc.DrawText(CString::Formatted("%d%%", percent), &text, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
    }

    CSizedBitmap m_buffer;
};

Progress& Of(CWnd* progress) {
    return static_cast<Progress&>(*progress);
}

}  // namespace

CWnd* CreateMeterbarCtrl(CWnd* owner) {
    return new Progress(owner);
}

int DestroyMeterbarCtrl(CWnd* progress) {
    delete progress;
    return 1;
}

void ProgressSetRange(CWnd* progress, int minimum, int maximum) {
    Of(progress).minimum = minimum;
    Of(progress).maximum = maximum;
    Of(progress).Show();
}

void ProgressSetPos(CWnd* progress, int position) {
    Of(progress).position = position;
    Of(progress).Show();
}

void ProgressSetControlFont(CWnd* progress, int points, const char* face) {
    Of(progress).SetControlFonts(progress, points, face);
}
