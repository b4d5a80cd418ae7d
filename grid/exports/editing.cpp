/*
 * Opens cell editors and combo lists from the program and keeps the items of combo columns. The
 * focus calls move the editor to the cell through Enter and then start the edit or open the list
 * there. Choosing an item goes from ComboColumn, which accepts combo columns alone, through
 * SetItem to the control's Choose. Columns are given by shown place in the choosing calls, but by
 * number in the focus calls and those that fill or clear the list.
 */
#include "grid/exports/grid.h"

namespace {

// By the place where the column is shown.
const CInfoColFormat* ComboColumn(CWnd* grid, int position) {
    const CInfoColFormat* column = Of(grid).data.columns.Shown(position);
    return column && IsCombo(column->kind) ? column : nullptr;
}

// Turns the shown place into a column number, since the rows and Choose work with numbers. Gives 0
// when the row has no such cell.
int SetItem(CWnd* grid, int row, int position, const ComboItem& item) {
    const int col = Of(grid).data.columns.ColumnAt(position);
    if (!Of(grid).data.rows.Find(row, col)) return 0;
    Of(grid).Choose(row, col, item);
    return 1;
}

// Gives back the place it used. A column without a place, for which PositionOf is negative, ends
// up at place 0 instead of being refused.
int Enter(CWnd* grid, int row, int col) {
    const int position = std::max(Of(grid).data.columns.PositionOf(col), 0);
    Of(grid).editor.Enter(row, position);
    return position;
}

}  // namespace

int GRID(SetBobyEditFocus)(CWnd* grid, int row, int col) {
    const int position = Enter(grid, row, col);
    // The row is read back from the focus, not taken from the argument, so the edit starts where
    // Enter left the focus.
    Of(grid).editor.StartEdit(Of(grid).focus.row, position);
    return 1;
}

int GRID(SetBodyEditFocus)(CWnd* grid, int row, int col) {
    return GRID(SetBobyEditFocus)(grid, row, col);
}

int GRID(SetBodyComboFocus)(CWnd* grid, int row, int col) {
    const int position = Enter(grid, row, col);
    Of(grid).editor.OpenCombo(Of(grid).focus.row, position);
    return 1;
}

int GRID(SetBodyComboSel)(CWnd* grid, int row, int col, int index) {
    const CInfoColFormat* column = ComboColumn(grid, col);
    if (!column || index < 0 || index >= static_cast<int>(column->items.size())) return 0;
    return SetItem(grid, row, col, column->items[index]);
}

int GRID(SetBodyComboHideSelNoDraw)(CWnd* grid, int row, int col, const char* code) {
    const CInfoColFormat* column = ComboColumn(grid, col);
    if (!column || !code) return 0;
    // With the same code in the list twice, the first item is taken.
    for (const ComboItem& item : column->items)
        if (item.code == code) return SetItem(grid, row, col, item);
    return 0;
}

int GRID(SetBodyComboHideSel)(CWnd* grid, int row, int col, const char* code) {
    if (!GRID(SetBodyComboHideSelNoDraw)(grid, row, col, code)) return 0;
    Of(grid).RepaintAll();
    return 1;
}

void GRID(SetBodyComboResetContent)(CWnd* grid, int col) {
    if (CInfoColFormat* column = Of(grid).data.columns.Find(col)) column->items.clear();
    Of(grid).RepaintAll();
}

int GRID(AddBodyComboData)(CWnd* grid, int col, const char* text, const char* code) {
    CInfoColFormat* column = Of(grid).data.columns.Find(col);
    if (!column) return 0;
    column->items.push_back({std::string(FirstBytes(text, -1)), std::string(FirstBytes(code, -1))});
    return 1;
}

void GRID(GetBodyComboHideData)(CWnd* grid, int row, int col, CString* code) {
    code->Empty();
    const CInfoColFormat* column = ComboColumn(grid, col);
    const CInfoBodyCol* cell = Of(grid).data.CellAt(row, col);
    if (!column || !cell) return;
    // Both the cell's text and its stored code go into the search. A negative answer means no item
    // fits, and the caller's text stays empty.
    const int chosen = column->ItemOf(cell->text, cell->Extras().code);
    if (chosen >= 0) *code = column->items[chosen].code;
}
