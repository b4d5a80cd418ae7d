/*
 * Reads and writes single body cells by row and column. The text setters first prepare their text,
 * by trimming, number formatting or the column's mask, and then hand it to SetCell or
 * SetAndRedrawCell, which refuse a cell that is not there. Pictures, colours and the enabled flag
 * go straight into the cell that Find returns. The Auto calls and SetBodyRedrawCell ask for a
 * repaint of the cell when something changed; the other setters leave that to the caller.
 */
#include "grid/exports/grid.h"

namespace {

CInfoBodyCol* Find(CWnd* grid, int row, int col) {
    return Of(grid).data.rows.Find(row, col);
}

}  // namespace

int GRID(SetBodyText)(CWnd* grid, int row, int col, const char* text, short length, COLORREF fore) {
    return SetCell(Of(grid), row, col, TrimmedWhenOn(Of(grid), text, length), fore);
}

int GRID(SetBodyNumber)(CWnd* grid, int row, int col, const char* text, short length, COLORREF fore) {
    // Trims whatever trimsTexts says, so blanks never reach the number formatting from here.
    return SetCell(Of(grid), row, col, WithThousands(Trimmed(FirstBytes(text, length))), fore);
}

int GRID(SetBodyAutoText)(CWnd* grid, int row, int col, const char* text, short length, COLORREF fore) {
    return SetAndRedrawCell(Of(grid), row, col, TrimmedWhenOn(Of(grid), text, length), fore);
}

int GRID(SetBodyRedrawCell)(CWnd* grid, int row, int col, const char* text, short length, COLORREF fore) {
    return GRID(SetBodyAutoText)(grid, row, col, text, length, fore);
}

int GRID(SetBodyAutoNumber)(CWnd* grid, int row, int col, const char* text, short length, COLORREF fore) {
    return SetAndRedrawCell(Of(grid), row, col, WithThousands(TrimmedWhenOn(Of(grid), text, length)), fore);
}

int GRID(SetBodyFormatText)(CWnd* grid, int row, int col, const char* text, int, COLORREF fore) {
    return SetCell(Of(grid), row, col, Masked(Of(grid), col, FirstBytes(text, -1)), fore);
}

void GRID(GetBodyFormatText)(CWnd* grid, int row, int col, CString* text) {
    text->Empty();
    const CInfoBodyCol* cell = Find(grid, row, col);
    if (!cell) return;
    // Relies on a found cell having its column, so the column is not checked for null.
    const EditFormat& edit = Of(grid).data.columns.Find(col)->edit;
    *text = !edit.IsMasked() ? CString(cell->text) : edit.mask.Remove(cell->text, true, false);
}

void GRID(GetItemData)(CWnd* grid, int row, int col, CString* text) {
    *text = Of(grid).GetCellData(row, col);
}

int GRID(SetBodyCheckBox)(CWnd* grid, int row, int col, short state, COLORREF fore) {
    // The check box state travels with an empty text, which replaces what the cell said before.
    return SetCell(Of(grid), row, col, {}, fore, state);
}

int GRID(GetBodyIsChecked)(CWnd* grid, int row, int position) {
    const CInfoBodyCol* cell = Find(grid, row, Of(grid).data.columns.ColumnAt(position));
    return cell ? cell->check : 0;
}

int GRID(SetBodyBitmap)(CWnd* grid, int row, int col, short image) {
    CInfoBodyCol* cell = Find(grid, row, col);
    if (cell) cell->image = image;
    return cell != nullptr;
}

int GRID(SetBodyAutoBitmap)(CWnd* grid, int row, int col, short image) {
    CInfoBodyCol* cell = Find(grid, row, col);
    // An unchanged picture leaves early and saves the repaint.
    if (!cell || cell->image == image) return 0;
    cell->image = image;
    // RedrawCell takes the place where the column is shown, so the column number is converted
    // first.
    Of(grid).RedrawCell({-1, row, Of(grid).data.columns.PositionOf(col)});
    return 1;
}

short GRID(GetBodyBitmapIdx)(CWnd* grid, int row, int col) {
    const CInfoBodyCol* cell = Find(grid, row, col);
    return cell ? cell->image : short{0};
}

int GRID(SetBodyCellBackColor)(CWnd* grid, int row, int col, COLORREF back) {
    CInfoBodyCol* cell = Find(grid, row, col);
    if (cell) cell->OwnExtras().back = back;
    return cell != nullptr;
}

int GRID(SetBodyCellBackAndForeColor)(CWnd* grid, int row, int col, COLORREF back, COLORREF fore) {
    CInfoBodyCol* cell = Find(grid, row, col);
    if (!cell) return 0;
    cell->OwnExtras().back = back;
    cell->fore = fore;
    return 1;
}

int GRID(SetBodyForeColorIndex)(CWnd* grid, int row, int col, int colourRow) {
    CInfoBodyCol* cell = Find(grid, row, col);
    if (!cell) return 0;
    cell->OwnExtras().colourRow = colourRow;
    return colourRow;
}

void GRID(SetBodyCellEnable)(CWnd* grid, int row, int col, int enable) {
    if (CInfoBodyCol* cell = Find(grid, row, col)) cell->OwnExtras().enabled = enable != 0;
}

void GRID(BodyDataNoTrim)(CWnd* grid, int trim) {
    // The flag is read by TrimmedWhenOn as each text comes in. Any value but 0 turns trimming on,
    // whatever the name suggests.
    Of(grid).trimsTexts = trim != 0;
}
