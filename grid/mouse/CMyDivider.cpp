#include "grid/mouse/CMyDivider.h"

#include <iterator>

namespace {

constexpr int width = 12, arrowHeight = 10;

}  // namespace

const MessageTable& CMyDivider::Table() {
    static const MessageTable table = MessageTable().On(WM_PAINT, &CMyDivider::OnPaint);
    return table;
}

BOOL CMyDivider::Create(int height) {
    const int h = height + 2 * arrowHeight;
    if (!CreateEx(WS_EX_TOOLWINDOW | WS_EX_NOACTIVATE, "MFCDividerWnd", "", WS_POPUP | WS_DISABLED, CRect(0, 0, width, h), nullptr))
        return FALSE;
    const POINT down[] = {{8, 0}, {8, 4}, {11, 4}, {6, 9}, {1, 4}, {4, 4}, {4, 0}};
    const POINT up[] = {{4, h}, {4, h - 4}, {0, h - 4}, {6, h - 10}, {12, h - 4}, {8, h - 4}, {8, h}};
    CRgn shape, lower;
    shape.CreatePolygonRgn(down, static_cast<int>(std::size(down)));
    lower.CreatePolygonRgn(up, static_cast<int>(std::size(up)));
    shape.CombineRgn(&shape, &lower, RGN_OR);
    return SetWindowRgn(&shape, FALSE);
}

void CMyDivider::MoveTo(int x, int y) {
    SetWindowPos(&wndTop, x - width / 2, y - arrowHeight, 0, 0, SWP_NOSIZE | SWP_NOACTIVATE | SWP_SHOWWINDOW);
}

void CMyDivider::OnPaint() {
    CPaintDC dc(this);
    dc.FillSolidRect(GetClientRect(), m_colour);
}
