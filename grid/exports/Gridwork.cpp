/*
 * Makes and destroys the Gridwork control and adds calls beyond the shared set, among them flat
 * buttons, pictures, cell tooltips, row dragging and a copy to the clipboard. The setters reach
 * the control through Of and store values in its data, look, layout, editor or dragger. The plain
 * flags are stored without asking for a repaint, while the sorting call repaints at once.
 */
#include "grid/exports/grid.h"
#include "grid/exports/tabletext.h"
#include "platform/system/clipboard.h"

namespace {

constexpr std::size_t longestCellTip = 800;

CInfoColFormat* Find(CWnd* grid, int col) {
    return Of(grid).data.columns.Find(col);
}

}  // namespace

CWnd* CreateGridworkCtrl(CWnd* owner, int headRows, int columns) {
    return new CGridworkCtrl(owner, headRows, columns);
}

int DestroyGridworkCtrl(CWnd* grid) {
    delete grid;
    return 1;
}

void GridworkSetColumnLineSpaceType(CWnd* grid, int type) {
    Of(grid).look.shortLines = type != 0;
}

void GridworkSetGridFixedHeadHeight(CWnd* grid, int pixels) {
    Of(grid).layout.metrics.fixedHeadHeight = std::clamp(pixels, 0, RowMetrics::highestRow);
}

void GridworkSetHeadFlatButton(CWnd* grid, int headRow, int col) {
    GridworkSetHeadCellType(grid, headRow, col, static_cast<int>(CellKind::FlatButton));
}

void GridworkSetHeadRowBackColor(CWnd* grid, int headRow, COLORREF back) {
    // The head row is not checked here; SetHeadBackColor refuses a wrong one for each column in
    // turn.
    for (int col = 0; col < Of(grid).data.columns.Count(); ++col) GridworkSetHeadBackColor(grid, headRow, col, back);
}

void GridworkSetBodyColMultiline(CWnd* grid, int col, int multiline) {
    if (CInfoColFormat* column = Find(grid, col)) column->multiline = multiline != 0;
}

void GridworkSetBodyColAutoMultiline(CWnd* grid, int col, int multiline) {
    if (CInfoColFormat* column = Find(grid, col)) column->wraps = multiline != 0;
}

void GridworkSetBodyFlatButton(CWnd* grid, int col) {
    // The order matters: the push button call sets the centre alignment but also its own kind,
    // which the next line then replaces.
    GridworkSetBodyPushButton(grid, col);
    if (CInfoColFormat* column = Find(grid, col)) column->kind = CellKind::FlatButton;
}

void GridworkSetBodyImageFile(CWnd* grid, int col, const char* file) {
    CInfoColFormat* column = Find(grid, col);
    if (!column) return;
    // Upper case comes first so that the ending is found however it was written: "ok.bmp" becomes
    // "OK.BMP", then "OK". The size is asked of "OK_u.bmp", while the column keeps the bare "OK".
    CString name = CString(file).MakeUpper();
    name.Replace(".BMP", "");
    const CSize size = Of(grid).images.SizeOf((name + "_u.bmp").Text());
    column->kind = CellKind::Image;
    column->image = name.Text();
    column->imageWidth = size.cx;
    column->imageHeight = size.cy;
}

int GridworkSetBodyCellToolTip(CWnd* grid, int row, int col, const char* text) {
    CInfoBodyCol* cell = Of(grid).data.rows.Find(row, col);
    if (!cell) return 0;
    cell->OwnExtras().tooltip = TipText(text, longestCellTip);
    // The row is there, since its cell was found above. Its tooltip stops covering the whole row
    // now that a cell has its own.
    Of(grid).data.rows.Find(row)->wholeRowTooltip = false;
    return 1;
}

void GridworkSetGridEditText(CWnd* grid, int row, int col, const char* text) {
    Of(grid).editor.SetText(row, col, text ? text : "");
}

void GridworkSetUseComboTabKey(CWnd* grid, int use) {
    Of(grid).editor.tabEntersCombos = use != 0;
}

void GridworkSetDrawOuterLineType(CWnd* grid, int top, int bottom, int left, int right) {
    Of(grid).look.outerSides = {top != 0, bottom != 0, left != 0, right != 0};
}

void GridworkSetDrawBodyLastLine(CWnd* grid, int draw) {
    Of(grid).look.lastLine = draw != 0;
}

void GridworkSetSortHnadling(CWnd* grid, int col, int type, int) {
    // Any type but 0 is passed on as true, and the last argument is not read.
    Of(grid).SortRows(col, type != 0, false);
    Of(grid).RepaintAll();
}

void GridworkSetUseBodyDrag(CWnd* grid, int use) {
    Of(grid).dragger.Use(use != 0);
}

void GridworkSetDragColumnInof(CWnd* grid, int dragCol, int keyCol) {
    Of(grid).dragger.labelColumn = dragCol;
    Of(grid).dragger.keyColumn = keyCol;
}

int GridworkSetBodyDragColumn(CWnd* grid, int col) {
    if (!Find(grid, col)) return 0;
    // Columns pile up in the order of the calls, and one given twice is listed twice.
    Of(grid).dragger.codeColumns.push_back(col);
    return 1;
}

void GridworkSetDataToExcel(CWnd* grid) {
    SetClipboardText(TableText(Of(grid).data).c_str());
}
