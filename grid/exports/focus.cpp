/*
 * Reads and moves the scroll position and the focus, and turns points into rows and cells into
 * rectangles. The layout does the geometry, while the focus itself belongs to the control.
 */
#include "grid/exports/grid.h"

int GRID(GetBodyTopRow)(CWnd* grid) {
    return Of(grid).layout.TopRow();
}

int GRID(SetBodyTopRow)(CWnd* grid, int row) {
    row = std::max(row, 0);
    // Row 0 passes even in an empty grid, so a caller can go to the top before rows exist.
    if (row > 0 && row >= Of(grid).data.rows.Count()) return 0;
    Of(grid).focus.row = row;
    Of(grid).layout.SetTopRow(row);
    return 1;
}

int GRID(SetBodyTopCol)(CWnd* grid, int col) {
    Of(grid).layout.SetTopColumn(col);
    return 1;
}

int GRID(GetBodyFocusRow)(CWnd* grid) {
    return Of(grid).data.rows.Count() > 0 ? Of(grid).focus.row : -1;
}

int GRID(SetBodyFocusRow)(CWnd* grid, int row) {
    // -1 is let through to SetFocusRow besides the existing rows.
    if (row < -1 || row >= Of(grid).data.rows.Count()) return 0;
    Of(grid).SetFocusRow(row);
    return 1;
}

int GRID(GetBodyFocusColumn)(CWnd* grid) {
    return Of(grid).FocusColumn();
}

void GRID(SetSelChangeEvent)(CWnd* grid, int post) {
    Of(grid).tellsFocusRow = post != 0;
}

int GRID(GetPointToBodyRow)(CWnd* grid, int x, int y) {
    GridHit hit;
    Of(grid).layout.HitTest({x, y}, hit);
    return hit.row;
}

int GRID(GetBodyCellRect)(CWnd* grid, int row, int position, RECT* rect) {
    CRect cell;
    if (!Of(grid).layout.GetCellRect(row, position, cell)) return 0;
    *rect = cell;
    return 1;
}
