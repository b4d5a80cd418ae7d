#include "controls/tab/CPagerowCtrl.h"

#include "platform/system/dialogs.h"

#include <algorithm>
#include <utility>

constexpr int pageMargin = 4, captionMargin = 3, leastHeightAbovePages = 22;

const MessageTable& CPagerowCtrl::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_ERASEBKGND, &CPagerowCtrl::OnEraseBackground)
                                          .On(WM_PAINT, &CPagerowCtrl::OnPaint)
                                          .On(WM_SIZE, &CPagerowCtrl::OnSize)
                                          .On(WM_LBUTTONDOWN, &CPagerowCtrl::OnLButtonDown)
                                          .On(WM_LBUTTONDBLCLK, &CPagerowCtrl::OnLButtonDown)
                                          .On(WM_KEYDOWN, &CPagerowCtrl::OnKeyDown)
                                          .On(WM_SETFOCUS, &CPagerowCtrl::OnFocus)
                                          .On(WM_KILLFOCUS, &CPagerowCtrl::OnFocus)
                                          .On(WM_GETDLGCODE, &CPagerowCtrl::OnGetDlgCode)
                                          .On(WM_CONTROL_RESIZE, &CPagerowCtrl::OnControlResize)
                                          .On(WM_CONTROL_REPAINT, &CPagerowCtrl::OnControlRepaint);
    return table;
}

CPagerowCtrl::~CPagerowCtrl() {
    m_tabs.clear();
    DestroyWindow();
}

// Tabs

int CPagerowCtrl::Insert(const char* caption, BOOL redraw, std::unique_ptr<TabPage> page) {
    m_tabs.push_back({caption ? CString(caption) : CString::Formatted("Tab%d", Count()), std::move(page)});
    if (m_tabs.back().page) FitRow();
    if (!redraw || !m_hWnd) return 0;
    Invalidate();
    return 1;
}

BOOL CPagerowCtrl::Delete(int index) {
    if (!IsTab(index)) return FALSE;
    const bool wasCurrent = index == m_current;
    m_tabs.erase(m_tabs.begin() + index);
    for (int* tab : {&m_current, &m_previous})
        if (*tab == index)
            *tab = none;
        else if (*tab > index)
            --*tab;
    Invalidate();
    if (m_tabs.empty()) MessageBox(m_hWnd, "TabCount value must large then 0.");
    if (wasCurrent) Choose(index < Count() ? index : 0);
    return TRUE;
}

void CPagerowCtrl::DeleteAll() {
    m_tabs.clear();
    m_current = m_previous = none;
    Invalidate();
}

BOOL CPagerowCtrl::Choose(int index) {
    if (!IsTab(index) || index == m_current) return FALSE;
    m_previous = std::exchange(m_current, index);
    Invalidate();
    LeavePage(m_previous);
    ShowPage(m_current);
    Tell(WM_TAB_SELCHANGE, m_current);
    return TRUE;
}

void CPagerowCtrl::Tell(UINT message, int index) {
    if (CWnd* parent = GetParent()) parent->SendMessage(message, static_cast<WPARAM>(GetDlgCtrlID()), index);
}

// A row without pages has the client area to itself.
int CPagerowCtrl::FitRow() {
    const int height = GetClientRect().Height();
    const bool hasPages = std::any_of(m_tabs.begin(), m_tabs.end(), [](const CPagerowData& tab) { return tab.page != nullptr; });
    m_rowHeight = hasPages ? HeightAbovePages() : height;
    Invalidate();
    const CRect place = PlaceOfPages();
    if (place.IsRectEmpty()) return height;
    for (int i = 0; i < Count(); ++i)
        if (CWnd* page = Page(i)) page->MoveWindow(place);
    return height;
}

int CPagerowCtrl::HeightAbovePages() {
    CClientDC dc(this);
    const Selected font(dc, GetDrawFont());
    return std::max<int>(leastHeightAbovePages, dc.GetTextMetrics().tmHeight + 2 * captionMargin);
}

void CPagerowCtrl::SetStyle(int style) {
    m_style = style;
    Invalidate();
}

// Pages

CWnd* CPagerowCtrl::Page(int index) const {
    return IsTab(index) && m_tabs[index].page ? m_tabs[index].page->Window() : nullptr;
}

CRect CPagerowCtrl::PlaceOfPages() const {
    const CRect client = GetClientRect();
    return {pageMargin, m_rowHeight + pageMargin, client.right - pageMargin, client.bottom - pageMargin};
}

BOOL CPagerowCtrl::CreatePage(int index) {
    const CRect place = PlaceOfPages();
    if (!m_tabs[index].page->Create({this, "", GetDrawFont(FALSE), GetDrawFont(TRUE), place})) return FALSE;
    CWnd* page = Page(index);
    page->ShowWindow(SW_HIDE);
    if (m_sendsInitialUpdate) page->SendMessage(WM_INITIALUPDATE);
    if (!m_savesScreenOpen) page->SendMessage(WM_SCREEN_OPEN);
    page->MoveWindow(place);
    return page->ShowWindow(index == m_current ? SW_SHOW : SW_HIDE);
}

void CPagerowCtrl::TellPage(int index, UINT message) {
    Page(index)->SendMessage(message, static_cast<WPARAM>(GetDlgCtrlID()), index);
}

void CPagerowCtrl::ShowPage(int index) {
    if (!m_tabs[index].page) return;
    if (!Page(index)) CreatePage(index);
    CWnd* page = Page(index);
    if (!page) return;
    page->ShowWindow(SW_SHOW);
    page->EnableWindow();
    TellPage(index, WM_TAB_PAGESHOW);
}

void CPagerowCtrl::LeavePage(int index) {
    CWnd* page = Page(index);
    if (!page) return;
    page->ShowWindow(SW_HIDE);
    page->EnableWindow(FALSE);
    TellPage(index, WM_TAB_PAGEHIDE);
    m_tabs[index].page->Leave();
}

// What happens to the window

void CPagerowCtrl::OnLButtonDown(UINT, CPoint point) {
    const int hit = HitTest(point);
    if (hit == none) return;
    if (hit == m_current) return Tell(WM_TAB_RESELECT, hit);
    Choose(hit);
}

void CPagerowCtrl::OnKeyDown(UINT key) {
    if (key == VK_LEFT) Choose(m_current - 1);
    if (key == VK_RIGHT) Choose(m_current + 1);
}

LRESULT CPagerowCtrl::OnControlResize(WPARAM, LPARAM parentSize) {
    MoveByRatio(this, parentSize);
    Invalidate();
    return 1;
}
