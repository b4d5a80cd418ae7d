/*
 * Adds, inserts and deletes body rows and keeps the hidden item, code and tooltip that belong to a
 * row as a whole. The adding functions append a row, fill its column 0 through the matching
 * SetBody function and return the new row's index; the inserting ones do the same at a given index
 * and return 1 or 0. Item functions look the row up first and answer 0 or an empty text when it
 * doesn't exist.
 */
#include "grid/exports/grid.h"

namespace {

#ifdef GRIDLITE
// As an unsigned size, -1 is the largest value there is, so no tip gets cut.
constexpr std::size_t longestRowTip = -1;
#else
constexpr std::size_t longestRowTip = 1000;
#endif

CInfoBodyRow* Find(CWnd* grid, int row) {
    return Of(grid).data.rows.Find(row);
}

void ColourRow(CWnd* grid, int row, COLORREF fore) {
    // The row must exist, as the result of Find isn't checked; callers come here straight after
    // adding or inserting it.
    for (CInfoBodyCol& cell : Find(grid, row)->cells) cell.fore = fore;
}

}  // namespace

int GRID(GetRowCount)(CWnd* grid) {
    return Of(grid).data.rows.Count();
}

int GRID(AddBodyText)(CWnd* grid, const char* text, short length, COLORREF fore) {
    const int row = Of(grid).AddRow(false);
    // Colours all cells of the row, since SetBodyText is only given column 0.
    ColourRow(grid, row, fore);
    GRID(SetBodyText)(grid, row, 0, text, length, fore);
    return row;
}

int GRID(AddBodyNumber)(CWnd* grid, const char* text, short length, COLORREF fore) {
    const int row = Of(grid).AddRow(false);
    ColourRow(grid, row, fore);
    GRID(SetBodyNumber)(grid, row, 0, text, length, fore);
    return row;
}

int GRID(AddBodyCheckBox)(CWnd* grid, short state, COLORREF fore) {
    const int row = Of(grid).AddRow(false);
    GRID(SetBodyCheckBox)(grid, row, 0, state, fore);
    return row;
}

int GRID(AddBodyFormatText)(CWnd* grid, const char* text, int length, COLORREF fore) {
    const int row = Of(grid).AddRow(false);
    GRID(SetBodyFormatText)(grid, row, 0, text, length, fore);
    return row;
}

int GRID(InsertBodyText)(CWnd* grid, int row, const char* text, short length, COLORREF fore) {
    // Leaving here on failure keeps ColourRow from a missing row and an existing row from being
    // overwritten.
    if (!Of(grid).InsertRow(row, false)) return 0;
    ColourRow(grid, row, fore);
    GRID(SetBodyText)(grid, row, 0, text, length, fore);
    return 1;
}

int GRID(InsertBodyNumber)(CWnd* grid, int row, const char* text, short length, COLORREF fore) {
    if (!Of(grid).InsertRow(row, false)) return 0;
    ColourRow(grid, row, fore);
    GRID(SetBodyNumber)(grid, row, 0, text, length, fore);
    return 1;
}

int GRID(InsertBodyCheckBox)(CWnd* grid, int row, short state, COLORREF fore) {
    // The check box is only set when the row went in. A result of 0 can therefore also mean that
    // the row is there but setting its cell failed.
    return Of(grid).InsertRow(row, false) && GRID(SetBodyCheckBox)(grid, row, 0, state, fore);
}

int GRID(InsertBodyFormatText)(CWnd* grid, int row, const char* text, int length, COLORREF fore) {
    return Of(grid).InsertRow(row, false) && GRID(SetBodyFormatText)(grid, row, 0, text, length, fore);
}

int GRID(DeleteItem)(CWnd* grid, int row, int count, int scroll) {
    return Of(grid).DeleteRows(row, count, scroll != 0);
}

int GRID(DeleteAllItem)(CWnd* grid) {
    Of(grid).DeleteAllRows();
    return 1;
}

int GRID(SetBodyGrid)(CWnd* grid, int rows) {
    Of(grid).DeleteAllRows();
    // A count of 0 or less leaves the grid without rows. The redraw waits until all rows are in.
    for (int row = 0; row < rows; ++row) Of(grid).AddRow(false);
    GRID(RedrawItems)(grid);
    return 1;
}

int GRID(BodyMoveNext)(CWnd* grid) {
    return Of(grid).MoveFocusRowDown();
}

int GRID(BodyMovePrev)(CWnd* grid) {
    return Of(grid).MoveFocusRowUp();
}

int GRID(SetBodyHideItem)(CWnd* grid, int row, const char* text) {
    CInfoBodyRow* found = Find(grid, row);
    if (found) found->hiddenItem = FirstBytes(text, -1);
    return found != nullptr;
}

void GRID(GetBodyHideItem)(CWnd* grid, int row, CString* text) {
    const CInfoBodyRow* found = Find(grid, row);
    *text = found ? found->hiddenItem : std::string();
}

int GRID(SetBodyCodeItem)(CWnd* grid, int row, const char* code, short type) {
    CInfoBodyRow* found = Find(grid, row);
    if (!found) return 0;
    found->codeItem = FirstBytes(code, -1);
    found->codeType = type;
    return 1;
}

void GRID(GetBodyCodeItem)(CWnd* grid, int row, CString* code) {
    const CInfoBodyRow* found = Find(grid, row);
    *code = found ? found->codeItem : std::string();
}

short GRID(GetBodyCodeType)(CWnd* grid, int row) {
    const CInfoBodyRow* found = Find(grid, row);
    return found ? found->codeType : short{0};
}

int GRID(SetBodyToolTip)(CWnd* grid, int row, const char* text) {
    CInfoBodyRow* found = Find(grid, row);
    if (!found) return 0;
    found->tooltip = TipText(text, longestRowTip);
    found->wholeRowTooltip = true;
    return 1;
}
