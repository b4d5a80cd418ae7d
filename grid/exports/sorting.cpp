/*
 * Sorts the body by a column, declares how a click on a column's head sorts, and searches the
 * texts of a column. The settings live in the column's CInfoColFormat, where type 0 means no
 * numeric comparison, while the control does the sorting.
 */
#include "grid/exports/grid.h"

int GRID(SetBodySort)(CWnd* grid, int col, int type, int descending) {
    CInfoColFormat* column = Of(grid).data.columns.Find(col);
    if (!column) return 0;
    column->sortable = true;
    column->sortNumeric = type != 0;
    Of(grid).SetSorted(col, descending ? Descending : Ascending);
    return 1;
}

int GRID(SetBodyReSort)(CWnd* grid) {
    return Of(grid).SortAgain();
}

void GRID(GetBodySortInfo)(CWnd* grid, int* col, int* state) {
    // sortColumn may name no column; the state is then Unsorted.
    const CInfoColFormat* column = Of(grid).data.columns.Find(Of(grid).sortColumn);
    *col = Of(grid).sortColumn;
    *state = column ? column->sortState : Unsorted;
}

int GRID(SetBodySortHeadClick)(CWnd* grid, int col, int type) {
    CInfoColFormat* column = Of(grid).data.columns.Find(col);
    if (!column) return 0;
    column->sortable = true;
    column->sortNumeric = type != 0;
    column->sortState = Unsorted;
    // Earlier sub-keys are dropped here, so SetBodySortHeadClickPushSub has to be called
    // afterwards, once for each sub-key in the wanted order.
    column->sortSubKeys.clear();
    return 1;
}

int GRID(SetBodySortHeadClickPushSub)(CWnd* grid, int col, int subCol, BYTE subType) {
    GridColumns& columns = Of(grid).data.columns;
    if (!columns.Find(col) || !columns.Find(subCol)) return 0;
    columns.Find(col)->sortSubKeys.push_back({subCol, subType != 0});
    return 1;
}

int GRID(FindBodyRow)(CWnd* grid, int col, const char* text, short length, short numeric, int fromRow) {
    return Of(grid).data.rows.FindLast(fromRow, col, TrimmedWhenOn(Of(grid), text, length), numeric != 0);
}

int GRID(FindBodyRowFirst)(CWnd* grid, int col, const char* text, short length, short numeric, int fromRow) {
    return Of(grid).data.rows.FindFirst(fromRow, col, TrimmedWhenOn(Of(grid), text, length), numeric != 0);
}
