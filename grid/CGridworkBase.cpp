/*
 * Keeps the grid's rows, columns and texts in step with the focus, the scroll position and the
 * sorting that depend on them. Adding or deleting rows changes the data, corrects the focus where
 * rows shift and then has layout update the scroll bars, which single additions and deletions
 * leave out while drawStopped is set. SetFocusRow can post a change of the focus row to the owner.
 * Columns are given by index for texts and sorting, but by shown position for ticking and
 * enabling.
 */
#include "grid/CGridworkBase.h"

namespace {

constexpr std::size_t mostStars = 50;

}  // namespace

CGridworkBase::CGridworkBase(int headRows, int columns, COLORREF textColour) : layout(data, *this), m_textColour(textColour) {
    SetColumnCount(headRows, columns);
}

// The columns come first, as head and rows take their count from them. The sort column and the
// focus column are forgotten because they belong to the former set; the focus row stays.
void CGridworkBase::SetColumnCount(int headRows, int columns) {
    data.columns.Reset(columns);
    data.head.Resize(headRows, data.columns.Count());
    data.rows.SetColumnCount(data.columns.Count(), m_textColour);
    layout.fixedColumns = std::min(layout.fixedColumns, data.columns.Count());
    sortColumn = -1;
    focus.column = -1;
}

int CGridworkBase::AddRow(bool relayout) {
    data.rows.Insert(data.rows.Count(), data.columns.Count(), m_textColour);
    if (relayout && !drawStopped) layout.UpdateScrollBars(true);
    return data.rows.Count() - 1;
}

bool CGridworkBase::InsertRow(int row, bool relayout) {
    const int rows = data.rows.Count();
    if (row < 0 || row > rows) return false;
    if (row == rows) return AddRow(relayout) >= 0;

    if (row == 0 && rows > data.bands.Period() - 1) data.bands.RowCame();
    data.rows.Insert(row, data.columns.Count(), m_textColour);
    // The focus stays with its content: a row inserted at 2 takes a focus on 3 to 4, while 1 or
    // none (-1) stays as it is.
    if (focus.row >= row) SetFocusRow(focus.row + 1);
    if (relayout && !drawStopped) layout.UpdateScrollBars(true);
    return true;
}

bool CGridworkBase::DeleteRows(int row, int count, bool scroll) {
    const int rows = data.rows.Count();
    if (row < 0 || row >= rows || count < 1) return false;
    // Cut to the rows that exist: of 10 rows, 5 from row 8 become 2.
    count = std::min(count, rows - row);

    data.rows.Delete(row, count);
    if (data.rows.Count() == 0) {
        focus = {};
        data.bands.Restart();
        data.head.UntickAll();
    } else {
        if (row == 0) data.bands.RowWent();
        // With 3 rows deleted from row 2, a focus on 6 goes to 3, one on 3 is lost without a
        // message to the owner, and one on 1 stays.
        if (focus.row >= row + count)
            SetFocusRow(focus.row - count);
        else if (focus.row >= row)
            focus.row = focus.formerRow = -1;
    }
    ScrollAfterDeleting(row, count, scroll);
    return true;
}

void CGridworkBase::ScrollAfterDeleting(int row, int count, bool scroll) {
    const int rows = data.rows.Count();
    int top = layout.TopRow();
    const int page = layout.metrics.Page();
    if (layout.metrics.fixed) {
        // With a page of 10 and top row 10, going from 20 rows to 19 would leave the last page
        // short, so the top row becomes 9.
        if (row < top || rows < top + page) --top;
    } else if (scroll || rows < page) {
        top -= count;
    }
    layout.ScrollToRow(top);
    if (drawStopped) return;
    layout.UpdateScrollBars(true);
    RepaintAll();
}

void CGridworkBase::DeleteAllRows() {
    data.rows.Clear();
    data.bands.Restart();
    data.head.UntickAll();
    focus = {};
    layout.ScrollToRow(0);
    layout.UpdateScrollBars(true);
    RepaintAll();
}

// The move takes the cells' own backgrounds along, so they are swapped back to stay where they
// were. Comparing through Extras first spares cells without extras the allocation in OwnExtras.
// Both callers see to it that the row exists and is next to the focus row.
void CGridworkBase::ExchangeFocusRow(int row) {
    data.rows.Move(focus.row, row);
    for (int column = 0; column < data.columns.Count(); ++column) {
        CInfoBodyCol& moved = *data.rows.Find(row, column);
        CInfoBodyCol& other = *data.rows.Find(focus.row, column);
        if (moved.Extras().back != other.Extras().back) std::swap(moved.OwnExtras().back, other.OwnExtras().back);
    }
    SetFocusRow(row);
}

bool CGridworkBase::MoveFocusRowDown() {
    if (focus.row < 0 || focus.row >= data.rows.Count() - 1) return false;
    ExchangeFocusRow(focus.row + 1);
    // The focus has moved on by now: with page 10, top row 0 and focus 10, 10 - 10 >= 0 holds and
    // the grid scrolls by one row.
    if (focus.row - layout.metrics.Page() >= layout.TopRow()) layout.ScrollToRow(layout.TopRow() + 1);
    RepaintAll();
    return true;
}

bool CGridworkBase::MoveFocusRowUp() {
    if (focus.row < 1 || focus.row >= data.rows.Count()) return false;
    if (layout.TopRow() == focus.row) layout.ScrollToRow(focus.row - 1);
    ExchangeFocusRow(focus.row - 1);
    RepaintAll();
    return true;
}

// formerRow is noted at each call, but the owner hears only of a real row that differs from the
// one before.
void CGridworkBase::SetFocusRow(int row) {
    focus.formerRow = focus.row;
    focus.row = row;
    if (tellsFocusRow && row != -1 && row != focus.formerRow) TellOwner(WM_GRID_FOCUSROW, PackCell(row, focus.column));
}

void CGridworkBase::SetFocusFromHit(const GridHit& hit) {
    focus.headRow = hit.headRow;
    SetFocusRow(hit.row);
    focus.column = hit.column;
}

bool CGridworkBase::SetHeadText(int headRow, int column, std::string_view text, COLORREF fore) {
    CInfoHeadCell* cell = data.head.Find(headRow, column);
    if (!cell || (cell->text == text && cell->fore == fore)) return false;
    cell->text = text;
    cell->fore = fore;
    return true;
}

bool CGridworkBase::SetCellText(int row, int column, std::string_view text, COLORREF fore, short check) {
    CInfoBodyCol* cell = data.rows.Find(row, column);
    if (!cell) return false;
    const CInfoColFormat& format = *data.columns.Find(column);
    // Image cells store nothing here and still report true. Check boxes take colour and check
    // without the comparison below, so they report true as well.
    if (format.kind == CellKind::Image) return true;
    if (format.kind != CellKind::CheckBox) {
        if (GetCellData(row, column) == text && cell->fore == fore && cell->check == check) return false;
        if (format.edit.password) {
            cell->OwnExtras().data = text;
            // The real text lies in the extras and the cell shows stars: 60 characters give 50 of
            // them.
            cell->text.assign(std::min(text.size(), mostStars), '*');
        } else {
            cell->text = text;
        }
    }
    cell->fore = fore;
    cell->check = check;
    return true;
}

void CGridworkBase::ReplaceText(int row, int column, std::string_view text) {
    if (const CInfoBodyCol* cell = data.rows.Find(row, column)) SetCellText(row, column, text, cell->fore, cell->check);
}

void CGridworkBase::Choose(int row, int column, const ComboItem& item) {
    CInfoBodyCol* cell = data.rows.Find(row, column);
    if (!cell) return;
    ReplaceText(row, column, item.text);
    cell->OwnExtras().code = item.code;
}

// Returns a reference into the cell, or to a shared empty string if there is no such cell; it must
// not be kept beyond a change of the cell or its row.
const std::string& CGridworkBase::GetCellData(int row, int column) const {
    static const std::string none;
    const CInfoBodyCol* cell = data.rows.Find(row, column);
    if (!cell) return none;
    return data.columns.Find(column)->edit.password ? cell->Extras().data : cell->text;
}

// Rows that are equal in the column are ordered by its sub keys in turn. The sortState marks are
// left alone; SetSorted sets them.
void CGridworkBase::SortRows(int column, bool numeric, bool descending) {
    const CInfoColFormat* format = data.columns.Find(column);
    if (!format) return;
    sortColumn = column;
    std::vector<SortKey> keys{{column, numeric}};
    keys.insert(keys.end(), format->sortSubKeys.begin(), format->sortSubKeys.end());
    data.rows.Sort(keys, descending);
}

void CGridworkBase::SetSorted(int column, SortState state) {
    CInfoColFormat* format = data.columns.Find(column);
    if (!format) return;
    // The former mark goes before the new one is set, so sorting the same column again keeps its
    // mark.
    if (CInfoColFormat* former = data.columns.Find(sortColumn)) former->sortState = Unsorted;
    format->sortState = state;
    SortRows(column, format->sortNumeric, state == Descending);
}

bool CGridworkBase::SortAgain() {
    const CInfoColFormat* format = data.columns.Find(sortColumn);
    if (!format || !format->sortable) return false;
    SortRows(sortColumn, format->sortNumeric, format->sortState == Descending);
    return true;
}

bool CGridworkBase::IsActive(int column) const {
    const CInfoColFormat* format = data.columns.Shown(column);
    return format && format->visible && format->kind != CellKind::Text;
}

void CGridworkBase::TickRows(int column, bool on) {
    for (int row = 0; row < data.rows.Count(); ++row)
        if (IsEnabled(row, column)) data.CellAt(row, column)->check = on;
}

bool CGridworkBase::IsEnabled(int row, int column) const {
    const CInfoBodyCol* cell = data.CellAt(row, column);
    return cell && cell->Extras().enabled;
}
