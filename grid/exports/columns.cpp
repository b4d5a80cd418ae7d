/*
 * Describes the columns of the grid and how the body is laid out. Most calls look the column up
 * with Find and change its format, doing nothing when it is not there; the rest set limits and
 * switches in the layout, its row metrics, the mover or the resizer. Button and edit columns go
 * through MakeButton and MakeEdit, which overwrite earlier settings, so the order of calls on one
 * column counts. Setting the rates lays the columns out again at once.
 */
#include "grid/exports/grid.h"

namespace {

constexpr int mostAligns = 100;

CInfoColFormat* Find(CWnd* grid, int col) {
    return Of(grid).data.columns.Find(col);
}

// Sets the kind and throws away the alignments the column had, leaving centre alone. Gives null
// when there is no such column, which lets SetBodyCheckBoxType carry on with the result.
CInfoColFormat* MakeButton(CWnd* grid, int col, CellKind kind) {
    CInfoColFormat* column = Find(grid, col);
    if (!column) return nullptr;
    column->kind = kind;
    column->aligns = {1};
    return column;
}

// Replaces the edit format as a whole, so options left out by the caller fall back to their
// defaults instead of surviving from an earlier call.
int MakeEdit(CWnd* grid, int col, const EditFormat& edit) {
    CInfoColFormat* column = Find(grid, col);
    if (!column) return 0;
    column->kind = CellKind::Edit;
    column->edit = edit;
    return 1;
}

}  // namespace

void GRID(SetColumnRate)(CWnd* grid, std::span<const unsigned short> percent) {
    GridColumns& columns = Of(grid).data.columns;
    // Stops at the shorter of the two: with 5 columns and 3 rates, the last two columns keep the
    // rates they had.
    for (int col = 0; col < std::min(columns.Count(), static_cast<int>(percent.size())); ++col)
        columns.Find(col)->rate = percent[col];
    Of(grid).layout.LayoutColumns();
}

void GRID(GetColumnWidthRate)(CWnd* grid, CString* rates) {
    rates->Empty();
    // One pixel is left out when the grid is not of the fixed type: a client width of 201 counts
    // as 200, so a column 50 wide gives 25. At least 1 is kept because MulDiv gives -1 for a
    // divisor of 0.
    const int width = std::max(Of(grid).ClientSize().cx - !Of(grid).layout.metrics.fixed, 1);
    const GridColumns& columns = Of(grid).data.columns;
    for (int col = 0; col < columns.Count(); ++col) rates->AppendFormat("%d,", MulDiv(columns.Find(col)->width, 100, width));
}

int GRID(SetColumnVisible)(CWnd* grid, int col, int visible) {
    Of(grid).layout.SetColumnVisible(col, visible != 0);
    // Tells whether the column exists, not whether its visibility changed.
    return Find(grid, col) != nullptr;
}

int GRID(GetColumnVisible)(CWnd* grid, int col) {
    const CInfoColFormat* column = Find(grid, col);
    return column && column->visible;
}

int GRID(SetFixedColumn)(CWnd* grid, int count) {
    Of(grid).layout.fixedColumns = std::clamp(count, 0, Of(grid).data.columns.Count());
    return 1;
}

void GRID(SetColumnResize)(CWnd* grid, int allow) {
    Of(grid).resizer.allowed = allow != 0;
}

int GRID(SetColumnMove)(CWnd* grid, int allow) {
    Of(grid).mover.allowed = allow != 0;
    return 1;
}

int GRID(SetColumnOrderAry)(CWnd* grid, std::span<const int> order) {
    return Of(grid).mover.allowed && Of(grid).data.columns.SetOrder(order);
}

void GRID(SetBodyViewRowCount)(CWnd* grid, int rows) {
    RowMetrics& metrics = Of(grid).layout.metrics;
    // Both fields get the same bounded value, so setting them here keeps them in step.
    metrics.viewRows = metrics.rowsPerPage = std::clamp(rows, 0, RowMetrics::mostOnPage);
}

int GRID(GetBodyViewRowCount)(CWnd* grid) {
    return Of(grid).layout.metrics.Page();
}

void GRID(SetBodyUsed)(CWnd* grid, int used) {
    Of(grid).layout.metrics.bodyUsed = used != 0;
}

void GRID(SetGridFixedType)(CWnd* grid, int fixed) {
    Of(grid).layout.metrics.fixed = fixed != 0;
}

void GRID(SetGridFixedRowHeight)(CWnd* grid, int pixels) {
    Of(grid).layout.metrics.fixedRowHeight = std::clamp(pixels, 0, RowMetrics::highestRow);
}

int GRID(GetHeadRowCount)(CWnd* grid) {
    return Of(grid).data.head.RowCount();
}

void GRID(SetHeaderUsed)(CWnd* grid, int used) {
    Of(grid).layout.headUsed = used != 0;
}

// Formats

void GRID(SetBodyFormat)(CWnd* grid, int col, short top, short bottom, short left, short right) {
    if (CInfoColFormat* column = Find(grid, col)) column->borders = {top != 0, bottom != 0, left != 0, right != 0};
}

void GRID(SetBodyAlign)(CWnd* grid, int col, int index, int align) {
    CInfoColFormat* column = Find(grid, col);
    // The index is checked while it is still signed; after the cast a negative one would be a huge
    // number.
    if (column && index >= 0 && index < mostAligns) column->SetAlign(static_cast<std::size_t>(index), align);
}

void GRID(SetBodyColColor)(CWnd* grid, int col, COLORREF back) {
    if (CInfoColFormat* column = Find(grid, col)) column->back = back;
}

void GRID(SetBodyColMerge)(CWnd* grid, short bandLine, short col, short span, UINT format) {
    if (bandLine <= Of(grid).data.bands.Period()) Of(grid).data.columns.MergeInBand(bandLine, col, span, static_cast<int>(format));
}

int GRID(SetBodyCheckBoxType)(CWnd* grid, int col, int type) {
    CInfoColFormat* column = MakeButton(grid, col, CellKind::CheckBox);
    if (column) column->toggles = type == 0;
    return column != nullptr;
}

void GRID(SetBodyPushButton)(CWnd* grid, int col) {
    MakeButton(grid, col, CellKind::PushButton);
}

int GRID(SetBodyEditNormalFormat)(CWnd* grid, int col, int limit, int password, int upperCase) {
    return MakeEdit(grid, col, {.limit = std::max(limit, 0), .password = password != 0, .upperCase = upperCase != 0});
}

int GRID(SetBodyEditNumberFormat)(CWnd* grid, int col, int digits, int decimals) {
    return MakeEdit(grid, col, {.number = true, .digits = digits, .decimals = decimals});
}

int GRID(SetBodyEditFormatFixed)(CWnd* grid, int col, const char* mask) {
    return GRID(SetBodyEditFixedText)(grid, col, mask, "");
}

int GRID(SetBodyEditFixedText)(CWnd* grid, int col, const char* mask, const char* fixedText) {
    return MakeEdit(grid, col, {.mask = {.m_mask = CString(mask).Trim(), .m_fixedText = CString(fixedText).Trim()}});
}

int GRID(SetBodyComboBox)(CWnd* grid, int col, int kind) {
    CInfoColFormat* column = Find(grid, col);
    // The check comes before the store, so a number for another kind of cell leaves the column as
    // it was.
    if (!column || !IsCombo(static_cast<CellKind>(kind))) return 0;
    column->kind = static_cast<CellKind>(kind);
    return 1;
}

int GRID(SetBodyColEditRow)(CWnd* grid, int row, int col) {
    CInfoColFormat* column = Find(grid, col);
    // The row is kept without a check against the rows there are.
    if (column) column->editRow = row;
    return column != nullptr;
}

int GRID(SetBodyDivideFocus)(CWnd* grid, int fromCol, int toCol) {
    Of(grid).look.focusRanges.push_back({fromCol, toCol});
    return 1;
}
