#include "controls/slider/CGlidebarCtrl.h"
#include "drawing/CESMemDC.h"

namespace {

constexpr COLORREF white = 0xFFFFFF;
constexpr int boxWidth = 23, boxStep = 28, boxMargin = 2;
constexpr int leftArrowEnd = -147, rightArrowStart = 142;  // from the middle

}  // namespace

CRect CGlidebarCtrl::BoxRect(int box) const {
    const CRect client = GetClientRect();
    const int first = (client.Width() - 2 * boxMargin) / 2 - (boxStep * BoxCount() - (boxStep - boxWidth)) / 2;
    const int left = first + boxStep * box;
    return {left, client.top + boxMargin, left + boxWidth, client.bottom - boxMargin};
}

void CGlidebarCtrl::PlaceArrows() {
    const CRect client = GetClientRect();
    const int middle = client.Width() / 2;
    m_left.m_rect = {middle + leftArrowEnd - m_left.GetSize().cx, 0, middle + leftArrowEnd, client.Height()};
    m_right.m_rect = {middle + rightArrowStart, 0, middle + rightArrowStart + m_right.GetSize().cx, client.Height()};
}

int CGlidebarCtrl::HitTest(CPoint point) {
    PlaceArrows();
    if (HasLeftArrow() && m_left.m_rect.PtInRect(point)) return LeftArrow;
    if (HasRightArrow() && m_right.m_rect.PtInRect(point)) return RightArrow;
    for (int box = 0; box < BoxCount(); ++box)
        if (BoxRect(box).PtInRect(point)) return box;
    return Nothing;
}

void CGlidebarCtrl::Redraw() {
    if (!m_hWnd || !IsWindowVisible()) return;
    CClientDC dc(this);
    Draw(dc);
}

void CGlidebarCtrl::OnPaint() {
    CPaintDC dc(this);
    if (!dc.m_rcPaint.IsRectEmpty()) Draw(dc);
}

void CGlidebarCtrl::Draw(CDC& target) {
    const CRect client = GetClientRect();
    if (client.IsRectEmpty() || !m_buffer.EnsureSize(&target, client.Width(), client.Height())) return;
    CESMemDC dc(&target, &m_buffer, client.Width(), client.Height());
    const Selected font(dc, GetDrawFont(TRUE));
    dc.FillSolidRect(client, white);
    dc.SetBkMode(TRANSPARENT);
    for (int box = 0; box < BoxCount(); ++box) {
        CRect place = BoxRect(box);
        const int page = FirstPage() + box;
        const bool isCurrent = page == m_page;
        if (isCurrent) dc.FillSolidRect(place, m_colours.selectedBack);
        dc.SetTextColor(box != m_hover ? m_colours.text : isCurrent ? white : m_colours.over);
        dc.DrawText(CString::Formatted("%d", page + 1), &place, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
    }
    PlaceArrows();
    if (HasLeftArrow()) DrawArrow(dc, m_left);
    if (HasRightArrow()) DrawArrow(dc, m_right);
    if (m_drawBorder) dc.Draw3dRect(client, m_colours.border, m_colours.border);
}

void CGlidebarCtrl::DrawArrow(CDC& dc, const CESImgBtnObj& arrow) const {
    const auto state = arrow.m_id == m_pressed ? CESImgBtnObj::Pressed
                       : arrow.m_id == m_hover ? CESImgBtnObj::Hover
                                               : CESImgBtnObj::Normal;
    arrow.Draw(dc, state);
}
