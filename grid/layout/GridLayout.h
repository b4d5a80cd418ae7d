#pragma once

#include "grid/data/GridData.h"
#include "grid/layout/GridWindow.h"
#include "grid/layout/RowMetrics.h"

// A place in the grid; what was not hit is -1. The column is a position.
struct GridHit {
    int headRow = -1;
    int row = -1;
    int column = -1;

    bool operator==(const GridHit&) const = default;
    bool InHead() const { return headRow >= 0 && column >= 0; }
    bool InBody() const { return row >= 0 && column >= 0; }
};

// Where everything of the grid lies in its window, and which part of it is seen. Columns are positions where nothing else is said.
class GridLayout {
public:
    GridLayout(GridData& data, GridWindow& window) : m_data(data), m_window(window) {}

    RowMetrics metrics;
    bool headUsed = true;
    int fixedColumns = 0;  // on the left, not scrolled sideways

    void Start() { m_started = true; }
    void CalcRowMetrics(bool refit);
    void LayoutColumns();
    void LayoutColumnsFixed(bool recompute);
    void UpdateScrollBars(bool relayout);

    CSize Client() const { return m_client; }
    int TopRow() const { return m_topRow; }
    int Offset() const { return m_offset; }  // how far the columns are scrolled to the left
    int LastTopRow() const;
    void ScrollToRow(int row);  // as the top row; repaints
    void ScrollToOffset(int offset);
    void SetTopRow(int row);        // no further than to a full last page
    void SetTopColumn(int column);  // by its index
    void RevealRow(int row);
    void SetColumnVisible(int column, bool visible);  // by its index
    void KeepLastPageFull(int formerPage);

    int VisibleRowsEnd() const;  // behind the page's last row
    bool GetCellRect(int row, int column, CRect& rect) const;
    bool GetHeadCellRect(int headRow, int column, CRect& rect) const;
    bool HitTest(CPoint point, GridHit& hit) const;  // false outside the window
    int BorderAt(int x) const;                       // the column whose right border lies at x, or just right of it; -1 none

private:
    bool IsReady() const { return m_started && m_window.IsOpen(); }
    void UpdateScrollBarsFixed();
    void SetVerticalRange(int last, int page);
    void ScrollLines(int up);
    int ShownHeadRows() const { return headUsed ? m_data.head.RowCount() : 0; }
    int LeftOf(int column) const { return m_data.columns.LeftOf(column) - (column >= fixedColumns ? m_offset : 0); }
    void Clamp(CRect& rect) const;
    GridHit HitHead(CPoint point) const;
    GridHit HitBody(CPoint point) const;

    GridData& m_data;
    GridWindow& m_window;
    CSize m_client;
    bool m_started = false;
    int m_topRow = 0;
    int m_offset = 0;
    int m_verticalEnd = 0;
    int m_horizontalEnd = 0;
};
