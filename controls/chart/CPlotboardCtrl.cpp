#include "controls/chart/CPlotboardCtrl.h"

#include "common/formatting.h"
#include "common/pixels.h"
#include "controls/chart/Plotboard.h"

#include <utility>

namespace {

constexpr int points = 12, lineStep = 40;

}  // namespace

const MessageTable& CPlotboardCtrl::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_ERASEBKGND, &CPlotboardCtrl::OnEraseBackground)
                                          .On(WM_PAINT, &CPlotboardCtrl::OnPaint)
                                          .On(WM_SIZE, &CPlotboardCtrl::OnSize)
                                          .On(WM_SHOWWINDOW, &CPlotboardCtrl::OnShowWindow)
                                          .On(WM_HSCROLL, &CPlotboardCtrl::OnHScroll)
                                          .On(WM_MOUSEWHEEL, &CPlotboardCtrl::OnMouseWheel)
                                          .On(WM_MOUSEMOVE, &CPlotboardCtrl::OnMouseMove)
                                          .On(WM_MOUSELEAVE, &CPlotboardCtrl::OnMouseLeave)
                                          .On(WM_LBUTTONDOWN, &CPlotboardCtrl::OnLButtonDown)
                                          .On(WM_CONTROL_RESIZE, &CPlotboardCtrl::OnControlResize)
                                          .On(WM_CONTROL_REPAINT, &CPlotboardCtrl::OnControlRepaint);
    return table;
}

void CPlotboardCtrl::PreSubclassWindow() {
    SaveLayoutRatio(this, m_owner);
    SetControlFonts(this, points, "");
    ModifyStyle(0, WS_CLIPSIBLINGS);  // buttons may stand over it
    m_isShown = (GetStyle() & WS_VISIBLE) != 0;
    Arrange();
}

void CPlotboardCtrl::OnShowWindow(WPARAM isShown, LPARAM) {
    m_isShown = isShown != 0;
    Arrange();
}

void CPlotboardCtrl::SetData(const ChartData& data) {
    m_data = data;
    m_offset = 0;
    m_selected = -1;
    Arrange();
}

void CPlotboardCtrl::SetStyle(ChartStyle style) {
    if (std::exchange(m_style, style) != style) Arrange();
}

void CPlotboardCtrl::SetSeriesColour(int series, COLORREF colour) {
    if (series < 0 || series >= static_cast<int>(m_data.series.size())) return;
    m_data.series[series].colour = colour;
    if (m_hWnd) Invalidate();
}

// A hidden chart waits until it is shown.
void CPlotboardCtrl::Arrange() {
    if (!m_hWnd) return;
    TellValue(nullptr, {});
    m_layout = {};
    if (!m_isShown) return;
    {
        CClientDC dc(this);
        const Selected font(dc, GetDrawFont());
        const auto widthOf = [&](const CString& text) { return static_cast<int>(dc.GetTextExtent(text).cx); };
        m_layout = ChartLayout(m_data, m_style, GetClientRect().Size(), {widthOf, dc.GetTextMetrics().tmHeight});
    }
    m_offset = std::clamp(m_offset, 0, std::max(0, m_layout.contentWidth - m_layout.plot.Width()));
    Invalidate();
    // A bar that appears or goes changes the size, and so arranges anew.
    SetScrollInfo(SB_HORZ, {.fMask = SIF_ALL,
                            .nMax = std::max(0, m_layout.contentWidth - 1),
                            .nPage = static_cast<UINT>(m_layout.plot.Width()),
                            .nPos = m_offset});
}

// Scrolling

void CPlotboardCtrl::ScrollTo(int offset) {
    offset = std::clamp(offset, 0, std::max(0, m_layout.contentWidth - m_layout.plot.Width()));
    if (std::exchange(m_offset, offset) == offset) return;
    TellValue(nullptr, {});
    SetScrollPos(SB_HORZ, offset);
    Invalidate();
}

void CPlotboardCtrl::OnHScroll(int code, int) {
    SCROLLINFO info;
    switch (code) {
        case SB_LINELEFT: return ScrollTo(m_offset - Pixels(lineStep));
        case SB_LINERIGHT: return ScrollTo(m_offset + Pixels(lineStep));
        case SB_PAGELEFT: return ScrollTo(m_offset - m_layout.plot.Width());
        case SB_PAGERIGHT: return ScrollTo(m_offset + m_layout.plot.Width());
        case SB_LEFT: return ScrollTo(0);
        case SB_RIGHT: return ScrollTo(m_layout.contentWidth);
        case SB_THUMBTRACK:
            if (GetScrollInfo(SB_HORZ, info, SIF_TRACKPOS)) ScrollTo(info.nTrackPos);
    }
}

LRESULT CPlotboardCtrl::OnMouseWheel(WPARAM wParam, LPARAM) {
    const int delta = static_cast<short>(HIWORD(static_cast<LPARAM>(wParam)));
    ScrollTo(m_offset + (delta < 0 ? Pixels(lineStep) : -Pixels(lineStep)));
    return TRUE;
}

// The pointer

bool CPlotboardCtrl::IsInScrolledPart(CPoint point) const {
    return point.x >= m_layout.plot.left && point.x < m_layout.plot.right && point.y < m_layout.bottom;
}

const ChartLayout::Mark* CPlotboardCtrl::MarkAt(CPoint point) const {
    return IsInScrolledPart(point) ? m_layout.MarkAt({point.x + m_offset, point.y}) : nullptr;
}

void CPlotboardCtrl::TellValue(const ChartLayout::Mark* mark, CPoint point) {
    if (std::exchange(m_hovered, mark) == mark) return;
    if (m_tip.m_hWnd) m_tip.Activate(FALSE);
    if (!mark) return;
    if (!m_tip.m_hWnd) {
        m_tip.Create(this);
        m_tip.AddTool(this, "");
    }
    CString value(std::to_string(mark->value));
    FormatNumberText(value, FALSE);
    const CString& category = m_data.categories[mark->category];
    m_tip.UpdateTipText(m_data.series[mark->series].name + "\n" + category + ": " + value, this);
    m_tip.Activate(TRUE);
    const MSG moved{m_hWnd, WM_MOUSEMOVE, 0, MAKELPARAM(point.x, point.y), 0, GetCursorPos()};
    m_tip.RelayEvent(&moved);
}

void CPlotboardCtrl::OnMouseMove(UINT, CPoint point) {
    if (!IsTrackingMouse()) TrackMouseLeave(this);
    TellValue(MarkAt(point), point);
}

void CPlotboardCtrl::OnMouseLeave() {
    ForgetMouse();
    TellValue(nullptr, {});
}

void CPlotboardCtrl::OnLButtonDown(UINT, CPoint point) {
    const ChartLayout::Mark* mark = MarkAt(point);
    m_selected = mark ? mark->series : m_layout.SeriesAt(point);
    Invalidate();
    if (CWnd* parent = GetParent()) parent->SendMessage(WM_CHART_SELECT, static_cast<WPARAM>(GetDlgCtrlID()), m_selected);
}

LRESULT CPlotboardCtrl::OnControlResize(WPARAM, LPARAM parentSize) {
    MoveByRatio(this, parentSize);
    return 1;
}
