/*
 * Puts a real grid with known contents into a window for tests and records what the grid reports
 * to it. The constructor creates the parent, then the grid, fills it and shows it; WindowProc adds
 * each report to m_told, and Take hands them over. With GRIDLITE defined the grid is a Gridlite
 * control, otherwise a Gridwork one.
 */
#include "tests/grid/GridOwner.h"

#include "platform/paint/CDC.h"

#include <gtest/gtest.h>

#include <utility>

// Lets gtest print a Told when a comparison fails. The stream goes back to decimal for the two
// halves.
std::ostream& operator<<(std::ostream& out, const Told& told) {
    return out << std::hex << "0x" << told.message << std::dec << "(" << told.first << ", " << told.second << ")";
}

GridOwner::GridOwner() {
    CreateEx(0, "", "", WS_POPUP, CRect(100, 100, 600, 500), nullptr);
#ifdef GRIDLITE
    m_grid = CreateGridliteCtrl(this, 1, columns);
#else
    m_grid = CreateGridworkCtrl(this, 1, columns);
#endif
    m_grid->Create("", "", WS_CHILD | WS_VISIBLE | WS_TABSTOP, CRect(20, 20, 420, 250), this, gridId);
    GRID(SetControlFont)(m_grid, 9, "");
    GRID(SetBodyViewRowCount)(m_grid, 10);
    GRID(SetColumnRate)(m_grid, std::vector<unsigned short>(columns, 100 / columns));
    GRID(StartGridCtrl)(m_grid);
    for (int row = 0; row < rows; ++row) {
        // Adds the row and fills column 0, so the loop below starts at 1. Row 3 reads "3", "3.1",
        // "3.2", "3.3".
        GRID(AddBodyText)(m_grid, CString::Formatted("%d", row), -1, 0);
        for (int col = 1; col < columns; ++col) GRID(SetBodyText)(m_grid, row, col, CString::Formatted("%d.%d", row, col), -1, 0);
    }
    GRID(RedrawItems)(m_grid);
    ShowWindow(SW_SHOW);
    SetActiveWindow();
    DeliverAll();
}

// The grid goes first, since destroying the parent window would take its child along.
GridOwner::~GridOwner() {
#ifdef GRIDLITE
    DestroyGridliteCtrl(m_grid);
#else
    DestroyGridworkCtrl(m_grid);
#endif
    DestroyWindow();
}

// Delivers what is still waiting first, so that no report slips into the next call, then leaves
// m_told empty.
std::vector<Told> GridOwner::Take() {
    DeliverAll();
    return std::exchange(m_told, {});
}

std::string GridOwner::Text(int row, int col) const {
    CString text;
    GRID(GetItemData)(m_grid, row, col, &text);
    return text.Text();
}

std::string GridOwner::Column(int col, int count) const {
    std::string texts;
    for (int row = 0; row < count; ++row) texts += (row ? " " : "") + Text(row, col);
    return texts;
}

COLORREF GridOwner::Pixel(int x, int y) {
    // Paints what is still due; otherwise GetPixel could read the picture from before the last
    // change.
    m_grid->UpdateWindow();
    return CClientDC(m_grid).GetPixel(x, y);
}

CPoint GridOwner::CellCentre(int row, int position) const {
    CRect cell;
    EXPECT_TRUE(GRID(GetBodyCellRect)(m_grid, row, position, &cell));
    return cell.CenterPoint();
}

CPoint GridOwner::HeadCentre(int position) const {
    // Takes x from the top visible row, whose cells are in view however far the grid is scrolled.
    return {CellCentre(GRID(GetBodyTopRow)(m_grid), position).x, 8};
}

LRESULT GridOwner::WindowProc(UINT message, WPARAM wParam, LPARAM lParam) {
    if (message >= WM_GRID_CELLCLICK && message <= WM_GRID_ROWDROP) {
        EXPECT_EQ(wParam, static_cast<WPARAM>(gridId));
        // This message brings a pointer to a GridLine; the line in it is what can be split into
        // row and column.
        if (message == WM_GRID_LINEDBLCLK) lParam = reinterpret_cast<const GridLine*>(lParam)->line;
        m_told.push_back({message, RowOfCell(lParam), ColumnOfCell(lParam)});
    }
    return CWnd::WindowProc(message, wParam, lParam);
}
