#include "controls/slider/CGlidebarCtrl.h"

#include "controls/slider/Glidebar.h"

const MessageTable& CGlidebarCtrl::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_ERASEBKGND, &CGlidebarCtrl::OnEraseBackground)
                                          .On(WM_PAINT, &CGlidebarCtrl::OnPaint)
                                          .On(WM_SIZE, &CGlidebarCtrl::OnSize)
                                          .On(WM_MOUSEMOVE, &CGlidebarCtrl::OnMouseMove)
                                          .On(WM_MOUSELEAVE, &CGlidebarCtrl::OnMouseLeave)
                                          .On(WM_LBUTTONDOWN, &CGlidebarCtrl::OnLButtonDown)
                                          .On(WM_LBUTTONUP, &CGlidebarCtrl::OnLButtonUp)
                                          .On(WM_GETDLGCODE, &CGlidebarCtrl::OnGetDlgCode)
                                          .On(WM_CONTROL_RESIZE, &CGlidebarCtrl::OnControlResize)
                                          .On(WM_CONTROL_REPAINT, &CGlidebarCtrl::OnControlRepaint);
    return table;
}

void CGlidebarCtrl::PreSubclassWindow() {
    SaveLayoutRatio(this, m_owner);
    ModifyStyle(WS_TABSTOP, 0);  // no key does anything here
    m_left.LoadImages(*this, "or_combo_left_on.bmp", "or_combo_left_act.bmp", "or_combo_left_over.bmp", "");
    m_right.LoadImages(*this, "or_combo_right_on.bmp", "or_combo_right_act.bmp", "or_combo_right_over.bmp", "");
}

// Pages

void CGlidebarCtrl::Reset() {
    m_total = m_page = 0;
    m_rowsPerPage = usualRows;
    m_hover = Nothing;
}

void CGlidebarCtrl::SetRowsPerPage(int rows) {
    const int total = m_total;
    Reset();
    m_total = total;
    m_rowsPerPage = std::max(1, rows);
    Redraw();
}

void CGlidebarCtrl::SetTotal(int rows) {
    if (rows > 0 && rows == m_total) return;
    if (rows > 0)
        m_total = rows;
    else
        Reset();
    m_page = std::clamp(m_page, 0, std::max(0, PageCount() - 1));  // the last pages may have gone
    Redraw();
}

void CGlidebarCtrl::GoTo(int page) {
    m_page = page;
    Redraw();
    if (CWnd* parent = GetParent()) parent->PostMessage(WM_PAGER_CHANGE, static_cast<WPARAM>(GetDlgCtrlID()), FirstRow());
}

void CGlidebarCtrl::Tell(UINT message) {
    if (CWnd* parent = GetParent())
        parent->SendMessage(message, static_cast<WPARAM>(GetDlgCtrlID()), reinterpret_cast<LPARAM>(m_hWnd));
}

void CGlidebarCtrl::SetDrawBorder(BOOL draw) {
    m_drawBorder = draw;
    Redraw();
}

// What the user does

void CGlidebarCtrl::OnMouseMove(UINT, CPoint point) {
    if (!IsTrackingMouse()) TrackMouseLeave(this);
    m_hover = HitTest(point);
    Redraw();
}

void CGlidebarCtrl::OnMouseLeave() {
    ForgetMouse();
    m_hover = m_pressed = Nothing;
    Redraw();
}

void CGlidebarCtrl::OnLButtonDown(UINT, CPoint point) {
    const int hit = HitTest(point);
    if (hit == Nothing || FirstPage() + hit == m_page) return;
    if (hit == LeftArrow || hit == RightArrow) {
        m_pressed = hit;
        Redraw();
    } else {
        GoTo(FirstPage() + hit);
    }
    Default();
}

void CGlidebarCtrl::OnLButtonUp(UINT, CPoint point) {
    if (!IsWindowEnabled()) return;
    const int hit = m_hover = HitTest(point);
    m_pressed = Nothing;
    if (hit == LeftArrow) GoTo(FirstPage() - 1);
    if (hit == RightArrow) GoTo(FirstPage() + pagesShown);
    Tell(WM_PAGER_CLICK);
    if (hit != Nothing) Tell(WM_PAGER_SELECT);
    Redraw();
    Default();
}

LRESULT CGlidebarCtrl::OnControlResize(WPARAM, LPARAM parentSize) {
    MoveByRatio(this, parentSize);
    Invalidate();
    return 1;
}
