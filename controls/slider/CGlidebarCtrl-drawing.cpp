#include "common/pixels.h"
#include "controls/slider/CGlidebarCtrl.h"
#include "drawing/CESMemDC.h"

namespace {

constexpr COLORREF white = 0xFFFFFF;
constexpr int boxWidth = 23, boxGap = 5, boxMargin = 2, numberMargin = 3;

}  // namespace

// As wide as the longest number of the boxes needs.
int CGlidebarCtrl::BoxWidth() {
    CClientDC dc(this);
    const Selected font(dc, GetDrawFont(TRUE));
    const int number = dc.GetTextExtent(CString::Formatted("%d", FirstPage() + BoxCount())).cx;
    return std::max(Pixels(boxWidth), number + 2 * Pixels(numberMargin));
}

void CGlidebarCtrl::PlaceParts() {
    const CRect client = GetClientRect();
    const int width = BoxWidth(), gap = Pixels(boxGap), step = width + gap;
    const int first = (client.Width() - 2 * boxMargin) / 2 - (step * BoxCount() - gap) / 2;
    m_boxes.clear();
    for (int left = first; static_cast<int>(m_boxes.size()) < BoxCount(); left += step)
        m_boxes.emplace_back(left, client.top + boxMargin, left + width, client.bottom - boxMargin);

    const int middle = client.Width() / 2, half = (step * pagesShown - gap) / 2;
    const int leftEnd = middle - half - 2 * gap, rightStart = middle + half + gap;
    m_left.m_rect = {leftEnd - m_left.GetSize().cx, 0, leftEnd, client.Height()};
    m_right.m_rect = {rightStart, 0, rightStart + m_right.GetSize().cx, client.Height()};
}

int CGlidebarCtrl::HitTest(CPoint point) {
    PlaceParts();
    if (HasLeftArrow() && m_left.m_rect.PtInRect(point)) return LeftArrow;
    if (HasRightArrow() && m_right.m_rect.PtInRect(point)) return RightArrow;
    for (int box = 0; box < BoxCount(); ++box)
        if (m_boxes[box].PtInRect(point)) return box;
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
    PlaceParts();
    for (int box = 0; box < BoxCount(); ++box) {
        CRect place = m_boxes[box];
        const int page = FirstPage() + box;
        const bool isCurrent = page == m_page;
        if (isCurrent) dc.FillSolidRect(place, m_colours.selectedBack);
        dc.SetTextColor(isCurrent ? white : box == m_hover ? m_colours.over : m_colours.text);
        dc.DrawText(CString::Formatted("%d", page + 1), &place, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
    }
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
