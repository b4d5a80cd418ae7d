/*
 * Shows a line of text in a small window that can be moved to follow a point, staying above other
 * windows and taking neither focus nor mouse input. Create leaves it hidden; FollowTo shows it.
 */
#include "grid/mouse/CESDragWnd.h"

namespace {

constexpr COLORREF lightEdge = 0xFFFFFF, darkEdge = 0x000010;

}  // namespace

const MessageTable& CESDragWnd::Table() {
    static const MessageTable table = MessageTable().On(WM_PAINT, &CESDragWnd::OnPaint);
    return table;
}

BOOL CESDragWnd::Create(CFont* font, const CRect& place, const CString& text, COLORREF back, COLORREF fore) {
    // Only the pointer is kept, so the font must live as long as the window is painted.
    m_font = font;
    m_text = text;
    m_back = back;
    m_fore = fore;
    return CreateEx(WS_EX_TOPMOST | WS_EX_TOOLWINDOW | WS_EX_NOACTIVATE, "PeltaESDragWnd", "", WS_POPUP | WS_DISABLED, place,
                    nullptr);
}

void CESDragWnd::FollowTo(CPoint topCentre) {
    SetWindowPos(&wndTopMost, topCentre.x - GetWindowRect().Width() / 2, topCentre.y, 0, 0,
                 SWP_NOSIZE | SWP_NOACTIVATE | SWP_SHOWWINDOW);
}

void CESDragWnd::OnPaint() {
    CPaintDC dc(this);
    CRect area = GetClientRect();
    dc.FillSolidRect(area, m_back);
    dc.Draw3dRect(area, lightEdge, darkEdge);
    if (m_font) dc.SelectObject(m_font);
    dc.SetBkMode(TRANSPARENT);
    dc.SetTextColor(m_fore);
    // DT_NOPREFIX draws an ampersand as it is.
    dc.DrawText(m_text, &area, DT_CENTER | DT_VCENTER | DT_SINGLELINE | DT_NOPREFIX);
}
