#include "phonedlg/dialling/CDialDlg.h"

#include "common/screen.h"
#include "platform/paint/CDC.h"

#include <string_view>

namespace {

constexpr int gap = 10, columns = 3, rows = 4;
constexpr std::string_view keys = "123456789*0#";

// The keys grow faster than the screen's scale.
int KeySize() {
    switch (GetScreenDpiPercent()) {
        case 150: return 80;
        case 125: return 60;
        default: return 40;
    }
}

CString Picture(char key, const char* state) {
    return ImageForScreen(CString::Formatted("btn_%c_%s.bmp", key == '*' ? '+' : key, state));
}

}  // namespace

CSize CDialDlg::Size() {
    const int size = KeySize();
    return {columns * size + (columns - 1) * gap, rows * size + (rows - 1) * gap};
}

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

CDialDlg::CDialDlg() {
    const int size = KeySize(), step = size + gap;
    for (int i = 0; i < columns * rows; ++i) {
        const char key = keys[static_cast<std::size_t>(i)];
        const CPoint corner(i % columns * step, i / columns * step);
        m_keys.Add(CRect(corner, CSize(size, size)), Picture(key, "Default"), Picture(key, "Default"), Picture(key, "hover"));
    }
}

BOOL CDialDlg::Create(CPoint corner, CWnd* dialog) {
    return Create("", "", WS_CHILD | WS_VISIBLE, CRect(corner, Size()), dialog, 0);
}

void CDialDlg::OnPaint() {
    CPaintDC dc(this);
    dc.FillSolidRect(dc.m_rcPaint, RGB(255, 255, 255));
    m_keys.Draw(dc);
}

void CDialDlg::OnLButtonUp(UINT, CPoint point) {
    const int key = m_keys.Release(point);
    if (key != ImageButtons::none)
        GetParent()->SendMessage(WM_DIALPAD_KEY, static_cast<WPARAM>(keys[static_cast<std::size_t>(key)]));
}
