/*
 * Works out where cells and columns lie in the window, keeps the scroll position and finds the
 * cell under a point. Unless heights are fixed, LayoutColumns and UpdateScrollBars call each
 * other, because widths decide on the bars and the bars change the space for the widths.
 * Rectangles rest on m_client, the size at the last CalcRowMetrics. Scrolling goes through
 * ScrollToRow and ScrollToOffset, which limit the position, move the bar and repaint. Columns and
 * bars are not laid out until Start was called and the window is open.
 */
#include "grid/layout/GridLayout.h"

#include "platform/window/CWnd.h"

#include <algorithm>
#include <utility>

void GridLayout::CalcRowMetrics(bool refit) {
    m_client = m_window.ClientSize();
    metrics.Measure(m_client.cy, ShownHeadRows(), m_window.FontHeight(), refit);
}

void GridLayout::LayoutColumns() {
    if (metrics.fixed) return LayoutColumnsFixed(false);
    if (!IsReady()) return;
    const int formerWidth = m_data.columns.VisibleWidth();
    const GridColumns::Fitted fitted = m_data.columns.Fit(m_window.ClientSize().cx - 1);
    if (fitted.filledUp) m_offset = 0;
    m_data.columns.PlaceColumns();
    UpdateScrollBars(true);
    // Keeps the same part of the columns in view: at offset 100, growing from 1000 to 1200 pixels
    // gives offset 120.
    if (m_offset > 0 && formerWidth > 0) ScrollToOffset(MulDiv(m_offset, fitted.width, formerWidth));
}

void GridLayout::LayoutColumnsFixed(bool recompute) {
    if (!IsReady()) return;
    const int width = m_window.ClientSize().cx;
    if (recompute && m_data.columns.FitFixed(width).filledUp) m_offset = 0;
    m_data.columns.PlaceColumns();
    // The same offset is passed on because ScrollToOffset limits it to the new width.
    if (m_offset > 0) ScrollToOffset(m_offset);
}

void GridLayout::UpdateScrollBars(bool relayout) {
    if (!IsReady()) return;
    if (metrics.fixed) return UpdateScrollBarsFixed();

    const int width = m_data.columns.VisibleWidth();
    const int shown = m_window.ClientSize().cx;
    m_horizontalEnd = shown < width ? width - 1 : 0;
    m_window.ShowScrollRange(SB_HORZ, m_horizontalEnd, shown);
    if (m_horizontalEnd == 0) m_offset = 0;

    const bool hadBar = m_verticalEnd > 0;
    const int rows = m_data.rows.Count();
    SetVerticalRange(rows > metrics.Page() ? rows - 1 : 0, metrics.Page());
    // A vertical bar that came or went changes the client width, so the columns are fitted again.
    // In the nested pass hadBar already has the new value, which ends the recursion as long as
    // rows and page stay the same.
    if (relayout && hadBar != (m_verticalEnd > 0)) LayoutColumns();
    CalcRowMetrics(false);
}

void GridLayout::UpdateScrollBarsFixed() {
    // Reckons with the whole window, so that the answer doesn't depend on the bars now shown.
    const CSize window = m_window.WindowSize();
    const int width = m_data.columns.VisibleWidth();
    const int height = window.cy - metrics.headHeight;
    const int rowHeight = std::max(metrics.bodyRowHeight, 1);
    const int rows = m_data.rows.Count();
    const int barWidth = GetSystemMetrics(SM_CXVSCROLL);
    const int barHeight = GetSystemMetrics(SM_CYHSCROLL);

    bool across = width > window.cx;
    const bool down = (across ? height - barHeight : height) / rowHeight < rows;
    // A vertical bar can make a horizontal one necessary. With bars of 17 pixels, a window 300
    // wide, 200 pixels for rows of 20 and 11 rows, only 10 fit; columns of 290 then exceed the
    // remaining 283, and the page shrinks to 183 / 20 = 9.
    if (down && width > window.cx - barWidth) across = true;

    m_horizontalEnd = across ? width : 0;
    if (!across) m_offset = 0;
    m_window.ShowScrollRange(SB_HORZ, m_horizontalEnd, down ? window.cx - barWidth : window.cx);
    metrics.rowsPerPage = std::max((across ? height - barHeight : height) / rowHeight, 0);
    SetVerticalRange(down ? rows - 1 : 0, metrics.rowsPerPage);
    CalcRowMetrics(false);
}

void GridLayout::SetVerticalRange(int last, int page) {
    m_verticalEnd = last;
    m_window.ShowScrollRange(SB_VERT, last, page);
    ScrollToRow(std::min(m_topRow, LastTopRow()));
}

int GridLayout::LastTopRow() const {
    return std::max(m_data.rows.Count() - metrics.Page(), 0);
}

void GridLayout::ScrollToRow(int row) {
    // Any existing row may become the top one, even if the page then isn't filled; SetTopRow is
    // stricter.
    const int former = std::exchange(m_topRow, std::clamp(row, 0, std::max(m_data.rows.Count() - 1, 0)));
    m_window.ShowScrollPosition(SB_VERT, m_topRow);
    if (m_topRow == former)
        m_window.RepaintAll();
    else
        ScrollLines(m_topRow - former);
}

// Lines of the same height move together; those that change their height are drawn again. The first line has no border above.
void GridLayout::ScrollLines(int up) {
    const int page = metrics.Page(), higher = std::clamp(metrics.HigherLines(), 0, page);
    for (const auto& [first, end] : {std::pair(0, higher), std::pair(higher, page)}) {
        if (first == end) continue;
        const RowMetrics::Span line = metrics.BodyLine(first);
        const CRect area(0, line.top, m_client.cx, metrics.BodyLine(end - 1).bottom);
        const int down = -up * (line.bottom - line.top);
        m_window.ScrollArea(area, down);
        if (first > 0) continue;
        // Moving down by 21 pixels repaints the top strip and the one 21 below, where the former
        // first line now needs its border. Moving up, both strips are the same.
        for (const int y : {line.top, line.top + std::max(down, 0)}) m_window.RepaintArea(CRect(0, y, m_client.cx, y + 1));
    }
}

void GridLayout::ScrollToOffset(int offset) {
    m_offset = std::clamp(offset, 0, std::max(m_data.columns.VisibleWidth() - m_window.ClientSize().cx, 0));
    m_window.ShowScrollPosition(SB_HORZ, m_offset);
    m_window.RepaintAll();
}

void GridLayout::SetTopRow(int row) {
    ScrollToRow(std::min(row, LastTopRow()));
}

void GridLayout::SetTopColumn(int column) {
    int offset = 0;
    // Adds up the columns' rates in percent of the client width, rounded: rate 15 of 333 pixels
    // gives 5045 / 100 = 50. Whether a column is shown doesn't matter.
    for (int c = 0; c < std::min(column, m_data.columns.Count()); ++c)
        offset += (m_data.columns.Find(c)->rate * m_client.cx + 50) / 100;
    ScrollToOffset(offset);
}

void GridLayout::RevealRow(int row) {
    if (row < m_topRow) ScrollToRow(row);
    if (row >= m_topRow + metrics.Page()) ScrollToRow(row - metrics.Page() + 1);
}

void GridLayout::SetColumnVisible(int column, bool visible) {
    GridColumns& columns = m_data.columns;
    CInfoColFormat* format = columns.Find(column);
    if (!format || format->visible == visible) return;

    const int right = columns.WidthBefore(columns.PositionOf(column)) + format->width;
    format->visible = visible;
    columns.PlaceColumns();
    UpdateScrollBars(true);
    if (m_offset == 0) return;
    const bool leftOfView = right <= m_offset;
    // If the column ends left of the view, the offset moves by its width and what is seen stays in
    // place.
    ScrollToOffset(leftOfView ? m_offset + (visible ? format->width : -format->width) : m_offset);
}

void GridLayout::KeepLastPageFull(int formerPage) {
    const int page = metrics.Page();
    // With 25 rows, top row 15 and a page grown from 10 to 12, the top row becomes 13 and the last
    // page is full again. Neither the bar nor the window is updated here.
    if (page != formerPage && m_topRow > 0 && m_topRow + page > m_data.rows.Count())
        m_topRow = std::max(m_topRow + formerPage - page, 0);
}

int GridLayout::VisibleRowsEnd() const {
    return std::min(m_data.rows.Count(), m_topRow + metrics.Page());
}

void GridLayout::Clamp(CRect& rect) const {
    // A cell wholly outside gets crossed edges, which contain no point; GetCellRect still returns
    // true for it.
    if (rect.left <= 0) rect.left = 1;
    if (rect.right >= m_client.cx) rect.right = m_client.cx - 1;
}

bool GridLayout::GetCellRect(int row, int column, CRect& rect) const {
    const GridColumns& columns = m_data.columns;
    const CInfoColFormat* format = columns.Shown(column);
    if (!metrics.bodyUsed || row < m_topRow || row >= VisibleRowsEnd() || !format || !format->visible) return false;
    const bool inMerge = m_data.bands.LineOf(row) == format->mergeLine;
    if (inMerge && format->merged) return false;

    const int data = columns.ColumnAt(column);
    const int span = inMerge && column >= fixedColumns ? std::max(format->mergeSpan, 1) : 1;
    const int width = columns.WidthOf(data, data + span - 1);
    const RowMetrics::Span line = metrics.BodyLine(row - m_topRow);
    const int left = LeftOf(column);
    rect = CRect(left, line.top, left + width, line.bottom);
    Clamp(rect);
    return true;
}

bool GridLayout::GetHeadCellRect(int headRow, int column, CRect& rect) const {
    rect.SetRectEmpty();
    const GridColumns& columns = m_data.columns;
    const CInfoColFormat* format = columns.Shown(column);
    const CInfoHeadCell* cell = m_data.HeadAt(headRow, column);
    if (!headUsed || !format || !format->visible || !cell || cell->merged) return false;

    const int data = columns.ColumnAt(column);
    const int width = columns.WidthOf(data, std::max(cell->lastColumn, data));
    const RowMetrics::Span span = metrics.HeadRow(headRow, std::max(cell->lastRow, headRow));
    const int left = LeftOf(column);
    rect = CRect(left, span.top, left + width, span.bottom);
    Clamp(rect);
    return true;
}

bool GridLayout::HitTest(CPoint point, GridHit& hit) const {
    if (!CRect({}, m_client).PtInRect(point)) return false;
    hit = point.y < metrics.headHeight ? HitHead(point) : HitBody(point);
    return true;
}

GridHit GridLayout::HitHead(CPoint point) const {
    GridHit hit;
    // Fixed columns are tried first, so they win over scrolled ones that lie beneath them.
    for (int column = 0; column < m_data.columns.Count(); ++column) {
        for (int headRow = 0; headRow < metrics.headRows; ++headRow) {
            CRect rect;
            if (GetHeadCellRect(headRow, column, rect) && rect.PtInRect(point)) return {headRow, -1, column};
        }
    }
    // No cell was hit, so only the row is given. Three rows of 33 pixels in a head of 100 would
    // make y = 99 row 3, hence the limit.
    hit.headRow = metrics.headRowHeight > 0 ? std::min(point.y / metrics.headRowHeight, metrics.headRows - 1) : -1;
    return hit;
}

GridHit GridLayout::HitBody(CPoint point) const {
    for (int row = m_topRow; row < VisibleRowsEnd(); ++row) {
        const RowMetrics::Span line = metrics.BodyLine(row - m_topRow);
        if (point.y < line.top || point.y >= line.bottom) continue;
        for (int column = 0; column < m_data.columns.Count(); ++column) {
            CRect rect;
            if (GetCellRect(row, column, rect) && rect.PtInRect(point)) return {-1, row, column};
        }
    }
    return {};
}

int GridLayout::BorderAt(int x) const {
    const GridColumns& columns = m_data.columns;
    const int fixedWidth = columns.WidthBefore(fixedColumns);
    for (int column = 0; column < columns.Count(); ++column) {
        const int right = LeftOf(column) + columns.Shown(column)->ShownWidth();
        const bool isSeen = columns.Shown(column)->visible && (column < fixedColumns || right > fixedWidth);
        if (isSeen && (x == right - 1 || x == right)) return column;
    }
    return -1;
}
