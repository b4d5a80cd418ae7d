#include "phonedlg/dialling/CDialDlg.h"

#include "common/screen.h"
#include "platform/paint/CDC.h"

#include <algorithm>
#include <string_view>

namespace {

constexpr int gap = 10, columns = 3, rows = 4;
constexpr std::string_view keys = "123456789*0#";

// The keys grow faster than the screen's scale.
int KeySize(int percent) {
    switch (percent) {
        case 150: return 80;
        case 125: return 60;
        default: return 40;
    }
}

CSize SizeAt(int percent) {
    const int size = KeySize(percent);
    return {columns * size + (columns - 1) * gap, rows * size + (rows - 1) * gap};
}

// The screen's scale, or a smaller one at which the keys fit.
int ScaleFor(int height) {
    const int scales[] = {150, 125, 100};
    const auto fits = [&](int percent) { return percent <= GetScreenDpiPercent() && SizeAt(percent).cy <= height; };
    const auto* const found = std::ranges::find_if(scales, fits);
    return found == std::end(scales) ? 100 : *found;
}

}  // namespace

const MessageTable& CDialDlg::Messages() const {
    static const MessageTable table = MessageTable::After(CWnd::Messages())
                                          .On(WM_ERASEBKGND, &CDialDlg::OnEraseBkgnd)
                                          .On(WM_PAINT, &CDialDlg::OnPaint)
                                          .On(WM_MOUSEMOVE, &CDialDlg::OnMouseMove)
                                          .On(WM_MOUSELEAVE, &CDialDlg::OnMouseLeave)
                                          .On(WM_LBUTTONDOWN, &CDialDlg::OnLButtonDown)
                                          .On(WM_LBUTTONDBLCLK, &CDialDlg::OnLButtonDown)
                                          .On(WM_LBUTTONUP, &CDialDlg::OnLButtonUp);
    return table;
}

BOOL CDialDlg::Create(const CRect& room, int top, CWnd* dialog) {
    const int percent = ScaleFor(room.Height()), size = KeySize(percent), step = size + gap;
    const auto picture = [percent](char key, const char* state) {
        return ImageAtScale(percent, CString::Formatted("btn_%c_%s.bmp", key == '*' ? '+' : key, state));
    };
    for (int i = 0; i < columns * rows; ++i) {
        const char key = keys[i];
        const CPoint corner(i % columns * step, i / columns * step);
        m_keys.Add(CRect(corner, CSize(size, size)), picture(key, "Default"), picture(key, "Default"), picture(key, "hover"));
    }
    const CSize pad = SizeAt(percent);
    const CPoint place(room.CenterPoint().x - pad.cx / 2, std::min(std::max(top, room.top), room.bottom - pad.cy));
    return CWnd::Create("", "", WS_CHILD | WS_VISIBLE, CRect(place, pad), dialog, 0);
}

void CDialDlg::OnPaint() {
    CPaintDC dc(this);
    dc.FillSolidRect(dc.m_rcPaint, RGB(255, 255, 255));
    m_keys.Draw(dc);
}

void CDialDlg::OnLButtonUp(UINT, CPoint point) {
    const int key = m_keys.Release(point);
    if (key != ImageButtons::none) GetParent()->SendMessage(WM_DIALPAD_KEY, static_cast<WPARAM>(keys[key]));
}
