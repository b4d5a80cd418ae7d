/*
 * Fills, formats and queries the cells of the head rows for callers that hold the grid only as a
 * window pointer. The control is reached through Of, which calls MayHaveChanged first, even for a
 * mere read. Texts other than the title are trimmed or formatted here and handed to the control's
 * SetHeadText; the functions with Auto in their name also redraw the cell when that succeeds.
 * Formats go straight into the CInfoHeadCell, and apart from the check state no redraw is asked
 * for here.
 */
#include "common/formatting.h"
#include "grid/exports/grid.h"

namespace {

CInfoHeadCell* Find(CWnd* grid, int headRow, int col) {
    return Of(grid).data.head.Find(headRow, col);
}

bool FormatField(const char* source, short width, int type, const char* suffix, CString& text) {
    // A null source gives false, so the callers leave the cell as it is; a null suffix counts as
    // an empty one.
    return source && FormatFieldValue(text, source, width, type, suffix ? suffix : "");
}

void SetAndRedraw(CWnd* grid, int headRow, int col, std::string_view text, COLORREF fore) {
    // RedrawCell wants the column's position, which can differ from its index; -1 for the row
    // marks a place in the head.
    if (Of(grid).SetHeadText(headRow, col, text, fore)) Of(grid).RedrawCell({headRow, -1, Of(grid).data.columns.PositionOf(col)});
}

}  // namespace

void GRID(SetTitleData)(CWnd* grid, int headRow, int col, const char* text) {
    // The text goes in whole and untrimmed, as -1 turns the length limit off.
    if (CInfoHeadCell* cell = Find(grid, headRow, col)) cell->text = FirstBytes(text, -1);
}

int GRID(SetHeadText)(CWnd* grid, int headRow, int col, const char* text, short length, COLORREF fore) {
    return Of(grid).SetHeadText(headRow, col, TrimmedWhenOn(Of(grid), text, length), fore);
}

int GRID(SetHeadNumber)(CWnd* grid, int headRow, int col, const char* text, short length, COLORREF fore) {
    // What is no number becomes an empty text, which is still passed on.
    return Of(grid).SetHeadText(headRow, col, WithThousands(Trimmed(FirstBytes(text, length))), fore);
}

void GRID(SetHeadAutoText)(CWnd* grid, int headRow, int col, const char* text, short length, COLORREF fore) {
    SetAndRedraw(grid, headRow, col, TrimmedWhenOn(Of(grid), text, length), fore);
}

void GRID(SetHeadAutoNumber)(CWnd* grid, int headRow, int col, const char* text, short length, COLORREF fore) {
    // Trims only when the grid says so, while SetHeadNumber trims in each case.
    SetAndRedraw(grid, headRow, col, WithThousands(TrimmedWhenOn(Of(grid), text, length)), fore);
}

void GRID(SetHeadData)(CWnd* grid, int headRow, int col, const char* source, short width, int type, COLORREF fore,
                       const char* suffix) {
    CString text;
    if (FormatField(source, width, type, suffix, text)) Of(grid).SetHeadText(headRow, col, text.Text(), fore);
}

void GRID(SetHeadAutoData)(CWnd* grid, int headRow, int col, const char* source, short width, int type, COLORREF fore,
                           const char* suffix) {
    CString text;
    if (FormatField(source, width, type, suffix, text)) SetAndRedraw(grid, headRow, col, text.Text(), fore);
}

void GRID(GetHeadData)(CWnd* grid, int headRow, int col, CString* text) {
    const CInfoHeadCell* cell = Find(grid, headRow, col);
    *text = cell ? cell->text : std::string();
}

void GRID(SetHeadFormat)(CWnd* grid, int headRow, int col, COLORREF back, int align, short top, short bottom, short left,
                         short right) {
    CInfoHeadCell* cell = Find(grid, headRow, col);
    if (!cell) return;
    cell->back = back;
    cell->align = align;
    cell->borders = {top != 0, bottom != 0, left != 0, right != 0};
}

void GRID(SetHeadAlign)(CWnd* grid, int headRow, int col, int align) {
    if (CInfoHeadCell* cell = Find(grid, headRow, col)) cell->align = align;
}

void GRID(SetHeadBackColor)(CWnd* grid, int headRow, int col, COLORREF back) {
    if (CInfoHeadCell* cell = Find(grid, headRow, col)) cell->back = back;
}

void GRID(SetHeadCellType)(CWnd* grid, int headRow, int col, int kind) {
    CInfoHeadCell* cell = Find(grid, headRow, col);
    if (!cell) return;
    cell->kind = static_cast<CellKind>(kind);
    // Buttons get alignment 1 whatever was set before, so another alignment has to be set after
    // the kind.
    if (cell->kind == CellKind::PushButton || cell->kind == CellKind::FlatButton) cell->align = 1;
}

void GRID(SetHeadTicksAll)(CWnd* grid, int headRow, int col) {
    GRID(SetHeadCellType)(grid, headRow, col, static_cast<int>(CellKind::CheckBox));
    // The cell is looked up again because SetHeadCellType reports nothing. That function leaves
    // ticksAll alone, so the flag outlives a later change of kind.
    if (CInfoHeadCell* cell = Find(grid, headRow, col)) cell->ticksAll = true;
}

void GRID(SetHeadPushButton)(CWnd* grid, int headRow, int col) {
    GRID(SetHeadCellType)(grid, headRow, col, static_cast<int>(CellKind::PushButton));
}

void GRID(SetHeadCheckBox)(CWnd* grid, int headRow, int col, short state) {
    CInfoHeadCell* cell = Find(grid, headRow, col);
    if (!cell) return;
    cell->check = state;
    Of(grid).RedrawCell({headRow, -1, Of(grid).data.columns.PositionOf(col)});
}

int GRID(GetHeadIsChecked)(CWnd* grid, int headRow, int col) {
    const CInfoHeadCell* cell = Find(grid, headRow, col);
    // 0 stands for a missing cell as well as for a state of 0.
    return cell ? cell->check : 0;
}

int GRID(SetHeadBitmap)(CWnd* grid, int headRow, int col, short image) {
    CInfoHeadCell* cell = Find(grid, headRow, col);
    if (cell) cell->image = image;
    return cell != nullptr;
}

int GRID(SetHeadFontBold)(CWnd* grid, int headRow, int col) {
    CInfoHeadCell* cell = Find(grid, headRow, col);
    if (cell) cell->bold = true;
    return cell != nullptr;
}

void GRID(SetHeadCellMultiline)(CWnd* grid, int headRow, int col, int multiline) {
    if (CInfoHeadCell* cell = Find(grid, headRow, col)) cell->multiline = multiline != 0;
}

int GRID(SetHeadCellMerge)(CWnd* grid, int headRow, int lastHeadRow, int col, int lastCol) {
    return Of(grid).data.head.MergeCells(headRow, lastHeadRow, col, lastCol);
}

int GRID(SetHeadFocusCell)(CWnd* grid, int headRow, int col) {
    // The focus moves only to a cell that exists; otherwise the former focus stays.
    if (!Find(grid, headRow, col)) return 0;
    Of(grid).focus.headRow = headRow;
    Of(grid).focus.column = col;
    return 1;
}
