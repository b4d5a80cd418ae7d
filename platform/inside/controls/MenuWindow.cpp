#include "platform/inside/controls/MenuWindow.h"

#include "platform/inside/controls/MenuItem.h"
#include "platform/inside/controls/MenuTracker.h"
#include "platform/inside/paint/theme.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int border = 2, markWidth = 22, gap = 18, padding = 4, separatorHeight = 7;
constexpr UINT textFormat = DT_SINGLELINE | DT_VCENTER;

}  // namespace

const MessageTable& MenuWindow::Messages() const {
    static const MessageTable table = MessageTable()
                                          .On(WM_PAINT, &MenuWindow::OnPaint)
                                          .On(WM_ERASEBKGND, &MenuWindow::OnEraseBackground)
                                          .On(WM_MOUSEMOVE, &MenuWindow::OnMouseMove)
                                          .On(WM_LBUTTONDOWN, &MenuWindow::OnButtonDown)
                                          .On(WM_LBUTTONDBLCLK, &MenuWindow::OnButtonDown)
                                          .On(WM_RBUTTONDOWN, &MenuWindow::OnButtonDown)
                                          .On(WM_RBUTTONDBLCLK, &MenuWindow::OnButtonDown)
                                          .On(WM_LBUTTONUP, &MenuWindow::OnButtonUp)
                                          .On(WM_RBUTTONUP, &MenuWindow::OnButtonUp)
                                          .On(WM_MOUSEWHEEL, &MenuWindow::OnMouseWheel)
                                          .On(WM_TIMER, &MenuWindow::OnTimer);
    return table;
}

MenuWindow::MenuWindow(CMenu& menu, MenuTracker& tracker) : m_menu(menu), m_tracker(tracker) {
    Arrange();
}

void MenuWindow::Arrange() {
    CClientDC dc(nullptr);
    int y = 0, width = 0;
    for (const auto& item : m_menu.m_items) {
        const CSize size = Measure(dc, *item);
        m_rows.emplace_back(0, y, 0, y + size.cy);
        width = std::max<int>(width, size.cx);
        y += size.cy;
    }
    for (CRect& row : m_rows) row.right = width;
    m_size = {width + 2 * border, y + 2 * border};
}

CSize MenuWindow::Measure(CDC& dc, const CMenu::Item& item) {
    if (item.Has(MF_OWNERDRAW)) {
        MEASUREITEMSTRUCT measure{.CtlType = ODT_MENU, .itemID = item.id, .itemData = item.data};
        m_menu.MeasureItem(&measure);
        return {static_cast<int>(measure.itemWidth) + gap, static_cast<int>(measure.itemHeight)};
    }
    if (item.Has(MF_SEPARATOR)) return {0, separatorHeight};
    CRect text;
    dc.DrawText(item.text, &text, DT_CALCRECT | DT_SINGLELINE);
    const int keysGap = item.text.Find('\t') >= 0 ? gap : 0;
    return {markWidth + text.Width() + keysGap + gap, text.Height() + 2 * padding};
}

void MenuWindow::ShowAt(CPoint corner) {
    const CRect screen = GetWorkArea(corner);
    m_size.cy = std::min<int>(m_size.cy, screen.Height());
    corner.x = std::max<int>(screen.left, std::min<int>(corner.x, screen.right - m_size.cx));
    corner.y = std::max<int>(screen.top, std::min<int>(corner.y, screen.bottom - m_size.cy));
    constexpr DWORD floating = WS_EX_TOOLWINDOW | WS_EX_TOPMOST | WS_EX_NOACTIVATE;
    CreateEx(floating, "", "", WS_POPUP, CRect(corner, m_size), nullptr);
    ShowWindow(SW_SHOWNA);
}

CRect MenuWindow::RowOf(int item) const {
    CRect row = m_rows[item];
    row.OffsetRect(border, border - m_scroll);
    return row;
}

int MenuWindow::ItemAt(CPoint screen) const {
    ScreenToClient(screen);
    if (!GetClientRect().PtInRect(screen)) return -1;
    for (int item = 0; item < m_menu.GetMenuItemCount(); ++item)
        if (RowOf(item).PtInRect(screen)) return item;
    return -1;
}

CRect MenuWindow::ItemOnScreen(int item) const {
    CRect row = RowOf(item);
    ClientToScreen(row);
    return row;
}

const CMenu::Item* MenuWindow::SelectedItem() const {
    return m_selected < 0 ? nullptr : m_menu.m_items[m_selected].get();
}

void MenuWindow::Select(int item) {
    if (item >= 0 && !m_menu.m_items[item]->CanBeChosen()) item = -1;
    const int old = std::exchange(m_selected, item);
    if (old == item) return;
    for (const int changed : {old, item}) {
        if (changed < 0) continue;
        const CRect row = RowOf(changed);
        InvalidateRect(&row);
    }
    if (item < 0) return;
    const CRect row = RowOf(item);
    if (row.top < border) Scroll(m_scroll + row.top - border);
    if (row.bottom > m_size.cy - border) Scroll(m_scroll + row.bottom - m_size.cy + border);
}

void MenuWindow::SelectNext(int direction, int from) {
    const int count = m_menu.GetMenuItemCount();
    for (int step = 0, item = from; step < count; ++step) {
        item = (item + direction + count) % count;
        if (m_menu.m_items[item]->CanBeChosen()) return Select(item);
    }
}

void MenuWindow::Scroll(int offset) {
    const int end = m_rows.empty() ? 0 : m_rows.back().bottom + 2 * border - m_size.cy;
    m_scroll = std::clamp(offset, 0, std::max(end, 0));
    Invalidate();
}

void MenuWindow::OnMouseMove(UINT, CPoint point) {
    ClientToScreen(point);
    m_tracker.PointAt(point);
}

void MenuWindow::OnButtonDown(UINT, CPoint point) {
    ClientToScreen(point);
    m_tracker.Press(point);
}

void MenuWindow::OnButtonUp(UINT, CPoint point) {
    ClientToScreen(point);
    m_tracker.Release(point);
}

LRESULT MenuWindow::OnMouseWheel(WPARAM wParam, LPARAM) {
    if (!m_rows.empty()) Scroll(m_scroll - GET_Y_LPARAM(static_cast<LPARAM>(wParam)) * 3 * m_rows[0].Height() / WHEEL_DELTA);
    return 0;
}

void MenuWindow::OnTimer(UINT timer) {
    KillTimer(timer);
    m_tracker.FollowSelection(*this);
}

BOOL MenuWindow::OnEraseBackground(CDC&) {
    return TRUE;
}

void MenuWindow::OnPaint() {
    CPaintDC dc(this);
    CRect client = GetClientRect();
    dc.FillSolidRect(client, GetSysColor(COLOR_WINDOW));
    for (int item = 0; item < m_menu.GetMenuItemCount(); ++item)
        if (!(RowOf(item) & dc.m_rcPaint).IsRectEmpty()) DrawRow(dc, item);
    const COLORREF edge = GetSysColor(COLOR_GRAYTEXT);
    dc.Draw3dRect(client, edge, edge);
}

void MenuWindow::DrawRow(CDC& dc, int index) {
    const CMenu::Item& item = *m_menu.m_items[index];
    const CRect row = RowOf(index);
    const bool isSelected = index == m_selected;
    if (!DrawByMenu(dc, item, row, isSelected)) DrawText(dc, item, row, isSelected);
    if (item.menu && !(isSelected && item.Has(MF_OWNERDRAW)))
        DrawArrow(dc, {row.right - 16, row.top, row.right, row.bottom}, {.isEnabled = item.CanBeChosen()}, Direction::Right);
}

bool MenuWindow::DrawByMenu(CDC& dc, const CMenu::Item& item, const CRect& row, bool isSelected) {
    if (!item.Has(MF_OWNERDRAW)) return false;
    UINT state = 0;
    if (isSelected) state |= ODS_SELECTED;
    if (item.Has(MF_GRAYED)) state |= ODS_GRAYED;
    if (item.Has(MF_DISABLED)) state |= ODS_DISABLED;
    if (item.Has(MF_CHECKED)) state |= ODS_CHECKED;
    DRAWITEMSTRUCT draw{.CtlType = ODT_MENU,
                        .itemID = item.id,
                        .itemAction = ODA_DRAWENTIRE,
                        .itemState = state,
                        .hwndItem = m_hWnd,
                        .dc = &dc,
                        .rcItem = row,
                        .itemData = item.data};
    const int saved = dc.SaveDC();
    m_menu.DrawItem(&draw);
    dc.RestoreDC(saved);
    return true;
}

void MenuWindow::DrawText(CDC& dc, const CMenu::Item& item, CRect row, bool isSelected) {
    if (item.Has(MF_SEPARATOR)) {
        const int y = row.CenterPoint().y;
        return dc.FillSolidRect({row.left + padding, y, row.right - padding, y + 1}, GetSysColor(COLOR_BTNFACE));
    }
    if (isSelected) dc.FillSolidRect(row, GetSysColor(COLOR_HIGHLIGHT));
    const int colour = !item.CanBeChosen() ? COLOR_GRAYTEXT : isSelected ? COLOR_HIGHLIGHTTEXT : COLOR_WINDOWTEXT;
    dc.SetTextColor(GetSysColor(colour));
    dc.SetBkMode(TRANSPARENT);
    if (item.Has(MF_CHECKED)) {
        const CSize size = GetMarkSize();
        const CPoint corner(row.left + (markWidth - size.cx) / 2, row.top + (row.Height() - size.cy) / 2);
        DrawCheckMark(dc, CRect(corner, size), {.isEnabled = item.CanBeChosen(), .isChecked = true});
    }
    row.left += markWidth;
    row.right -= gap;
    const int tab = item.text.Find('\t');
    dc.DrawText(tab < 0 ? item.text : item.text.Left(tab), &row, textFormat);
    if (tab >= 0) dc.DrawText(item.text.Mid(tab + 1), &row, textFormat | DT_RIGHT);
}
