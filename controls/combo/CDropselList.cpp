#include "controls/combo/CDropselList.h"

#include "drawing/holders.h"

#include <algorithm>

namespace {

constexpr int rowMargin = 1, frame = 1;
constexpr int tipTime = 10000;
constexpr COLORREF white = RGB(255, 255, 255), black = RGB(0, 0, 0);

COLORREF Lightened(COLORREF colour) {
    const auto lighten = [](int channel) { return channel + static_cast<int>(0.85 * (255 - channel)); };
    return RGB(lighten(GetRValue(colour)), lighten(GetGValue(colour)), lighten(GetBValue(colour)));
}

}  // namespace

const MessageTable& CDropselList::Table() {
    static const MessageTable table = MessageTable::After(CDropPopup::Table())
                                          .On(WM_PAINT, &CDropselList::OnPaint)
                                          .On(WM_MOUSEMOVE, &CDropselList::OnMouseMove)
                                          .On(WM_LBUTTONDOWN, &CDropselList::OnLButtonDown)
                                          .On(WM_VSCROLL, &CDropselList::OnVScroll);
    return table;
}

CDropselList::CDropselList(CWnd& control, const std::vector<ComboItem>& items, int visibleRows)
    : CDropPopup(control), m_items(items), m_visibleRows(std::max(1, visibleRows)) {}

BOOL CDropselList::Open(CFont* font, int width, int current) {
    m_font = font;
    m_itemHeight = LineHeight() + 2 * rowMargin;
    if (!Create(WS_BORDER | (Count() > m_visibleRows ? WS_VSCROLL : 0))) return FALSE;
    m_tip.Create(this, TTS_ALWAYSTIP);
    m_tip.AddTool(this, "");
    m_tip.SetDelayTime(TTDT_AUTOPOP, tipTime);

    SetScrollInfo(SB_VERT,
                  {.fMask = SIF_RANGE | SIF_PAGE, .nMax = std::max(0, Count() - 1), .nPage = static_cast<UINT>(m_visibleRows)});
    if (current >= 0 && current < Count()) {
        m_marked = current;
        ScrollTo(current);
    }
    const int rows = Count() > 0 ? std::min(Count(), m_visibleRows) : m_visibleRows;
    ShowBelow({width, rows * m_itemHeight + 2 * frame});
    return TRUE;
}

int CDropselList::LineHeight() const {
    CClientDC dc(&Control());
    const Selected selected(dc, m_font);
    return dc.GetTextMetrics().tmHeight;
}

void CDropselList::OnPaint() {
    CPaintDC dc(this);
    dc.FillSolidRect(GetClientRect(), white);
    Selected selected(dc, m_font);
    dc.SetTextColor(black);
    dc.SetBkMode(TRANSPARENT);
    for (int row = 0; row < m_visibleRows && m_top + row < Count(); ++row) DrawRow(dc, row);
}

void CDropselList::DrawRow(CDC& dc, int row) const {
    const int top = row * m_itemHeight, bottom = top + m_itemHeight - 1, right = GetClientRect().right;
    if (m_top + row == m_marked) {
        const COLORREF highlight = GetSysColor(COLOR_HIGHLIGHT);
        const CRect mark(2, top + 1, right - 2, bottom);
        dc.FillSolidRect(mark, Lightened(highlight));
        dc.Draw3dRect(mark, highlight, highlight);
    }
    CRect place(3, top + rowMargin, right - 4, bottom);
    dc.DrawText(m_items[m_top + row].text, &place, DT_NOPREFIX | DT_SINGLELINE | DT_VCENTER);
}

int CDropselList::HitItem(CPoint point) const {
    if (!GetClientRect().PtInRect(point)) return -1;
    const int row = std::max(0, static_cast<int>(point.y) - 1) / m_itemHeight;
    return row < m_visibleRows ? std::min(m_top + row, Count() - 1) : -1;
}

void CDropselList::Mark(int item) {
    m_marked = item;
    Invalidate(FALSE);
}

void CDropselList::ScrollTo(int top) {
    m_top = std::max(0, std::min(top, Count() - m_visibleRows));
    SetScrollPos(SB_VERT, m_top);
    Invalidate(FALSE);
}

void CDropselList::ChooseOrClose(int item) {
    item >= 0 && item < Count() ? Choose(item) : Close();
}

// Mouse

BOOL CDropselList::PreTranslateMessage(MSG* message) {
    m_tip.RelayEvent(message);
    return CDropPopup::PreTranslateMessage(message);
}

void CDropselList::OnMouseMove(UINT, CPoint point) {
    const int item = HitItem(point);
    if (item != m_marked) Mark(item);
    m_tip.UpdateTipText(item < 0 ? CString() : m_items[item].code2, this);
}

void CDropselList::OnLButtonDown(UINT, CPoint point) {
    ChooseOrClose(HitItem(point));
}

void CDropselList::OnVScroll(WPARAM how, LPARAM) {
    SCROLLINFO bar;
    switch (LOWORD(static_cast<LPARAM>(how))) {
        case SB_LINEUP: return ScrollTo(m_top - 1);
        case SB_LINEDOWN: return ScrollTo(m_top + 1);
        case SB_PAGEUP: return ScrollTo(m_top - m_visibleRows);
        case SB_PAGEDOWN: return ScrollTo(m_top + m_visibleRows);
        case SB_TOP: return ScrollTo(0);
        case SB_BOTTOM: return ScrollTo(Count());
        case SB_THUMBTRACK:
            if (GetScrollInfo(SB_VERT, bar, SIF_TRACKPOS)) ScrollTo(bar.nTrackPos);
            return;
    }
}

void CDropselList::OnWheel(int delta) {
    if (!IsKeyDown(VK_SHIFT) && !IsKeyDown(VK_CONTROL)) ScrollTo(m_top - delta / WHEEL_DELTA);
}

// Keys

bool CDropselList::OnKey(UINT key) {
    switch (key) {
        case VK_RETURN: ChooseOrClose(m_marked); return true;
        case VK_PRIOR:
        case VK_NEXT:
            ScrollTo(m_top + (key == VK_NEXT ? m_visibleRows : -m_visibleRows));
            Mark(m_top);
            return true;
        case VK_UP:
            if (m_marked > 0) Mark(m_marked - 1);
            if (m_marked >= 0 && m_marked < m_top) ScrollTo(m_marked);
            return true;
        case VK_DOWN:
            if (m_marked < Count() - 1) Mark(m_marked + 1);
            if (m_marked >= m_top + m_visibleRows) ScrollTo(m_marked - m_visibleRows + 1);
            return true;
        case VK_HOME:
        case VK_END:
            if (GetFocus() != &Control()) return false;  // they move the caret of a text that can be edited
            Mark(key == VK_HOME ? 0 : Count() - 1);
            ScrollTo(m_marked);
            return true;
    }
    return false;
}
