/*
 * Runs the one editor that can lie over a grid cell, either an edit or a combo. The cell is
 * remembered by the isEdited mark on its row and by m_position, so it is found again after rows
 * have moved; m_open tells which control is in use. StartEdit and OpenCombo first end what was
 * open, then check the cell, fill the control and call Open. EnterNext and EnterRow move the
 * grid's focus and open the cell they reach, and the owner hears of the steps through AskOwner.
 */
#include "grid/editing/CellEditor.h"

#include "common/formatting.h"
#include "controls/combo/Dropsel.h"
#include "grid/CGridworkCtrl.h"
#include "grid/painting/colours.h"

#include <utility>

namespace {

constexpr UINT editId = 13001, comboId = 13002;
constexpr int indent = 11, rightGap = 7;

}  // namespace

CellEditor::~CellEditor() {
    DestroyDropselCtrl(m_combo);
}

CellEditor::Kind CellEditor::KindOf(int row, int position) const {
    const CInfoColFormat* format = m_grid.data.columns.Shown(position);
    if (!format || !format->visible || !m_grid.IsEnabled(row, position)) return Kind::None;
    if (IsCombo(format->kind)) return Kind::Combo;
    // An editRow of -1 allows the edit in each row of the column, another value in that row only.
    return format->kind == CellKind::Edit && (format->editRow == -1 || format->editRow == row) ? Kind::Edit : Kind::None;
}

void CellEditor::Open(Kind kind, int row, int position) {
    // FindEdited returns the first marked row, so the old mark has to go before a new one is set.
    if (int former = m_grid.data.rows.FindEdited(); former != -1) m_grid.data.rows.Find(former)->isEdited = false;
    m_grid.data.rows.Find(row)->isEdited = true;
    m_position = position;
    m_open = kind;
    m_grid.RepaintAll();
}

// The keyboard comes back to the grid when it was in the editor.
void CellEditor::Hide(CWnd& window) {
    // Cleared before the focus moves: the edit reports its loss of focus, and an EndEdit called
    // during that returns at once. The row's mark and m_position stay, as OnComboSelect needs them
    // after the list has closed.
    m_open = Kind::None;
    m_grid.touch.edited = {};
    CWnd* focus = CWnd::GetFocus();
    if (focus && (focus == &window || window.IsChild(focus))) m_grid.CWnd::SetFocus();
    window.ShowWindow(SW_HIDE);
    m_grid.RepaintAll();
}

void CellEditor::StartEdit(int row, int position) {
    // Has to come first, while m_position and the marked row still name the cell whose text is to
    // be stored.
    End();
    CRect cell;
    if (KindOf(row, position) != Kind::Edit || !m_grid.layout.GetCellRect(row, position, cell)) return;
    if (!m_edit.m_hWnd && !m_edit.Create(WS_CHILD | WS_TABSTOP | ES_AUTOHSCROLL, CRect(0, 0, 10, 10), &m_grid, editId)) return;

    Prepare(*m_grid.data.columns.Shown(position));
    const CString text = TextToEdit(row, position);
    // Kept as the cell shows it, not in the form without commas, so that EndEdit(false) puts back
    // the same text.
    m_former = m_grid.GetCellData(row, m_grid.data.columns.ColumnAt(position));
    m_edit.SetWindowText(text);
    m_edit.SetEditColor(white, black, !text.IsEmpty());
    Open(Kind::Edit, row, position);
    m_edit.ShowWindow(SW_SHOW);
    m_edit.SetFocus();
    m_edit.SetSel(text.GetLength(), text.GetLength());
    m_grid.AskOwner(WM_GRID_EDITBEGIN, PackCell(row, position));
}

void CellEditor::Prepare(const CInfoColFormat& format) {
    const EditFormat& edit = format.edit;
    m_edit.SetPasswordChar(edit.password ? '*' : '\0');
    // One edit serves all columns, so the style is removed first and does not carry over from the
    // column edited before.
    m_edit.ModifyStyle(ES_UPPERCASE, edit.upperCase ? ES_UPPERCASE : 0);
    m_edit.SetMaskedFormat(edit.mask.m_mask);
    m_edit.SetFixedText(edit.mask.m_fixedText);
    if (!edit.IsMasked()) m_edit.SetLimitText(static_cast<UINT>(edit.limit));
    if (edit.number) m_edit.SetNumberUnit(edit.digits, edit.decimals);
    m_edit.SetFont(m_grid.GetDrawFont());
}

CString CellEditor::TextToEdit(int row, int position) const {
    CString text = m_grid.GetCellData(row, m_grid.data.columns.ColumnAt(position));
    if (m_grid.data.columns.Shown(position)->edit.number) RemoveCommas(text);
    return text;
}

CRect CellEditor::PlaceOfEdit(const CRect& cell) const {
    CClientDC dc(&m_grid);
    if (CFont* font = m_grid.GetDrawFont()) dc.SelectObject(font);
    const int height = dc.GetTextExtent("GetTextExtent").cy;
    // Centres one line of text: a cell from 20 to 39 and a height of 13 give 20 + 10 - 6 = 24.
    const int top = cell.top + (cell.bottom + 1 - cell.top) / 2 - height / 2;
    // In a column too narrow for both margins the width becomes 0 and not negative.
    return {cell.left + indent, top, std::max(cell.right - rightGap, cell.left + indent), top + height};
}

void CellEditor::EndEdit(bool store) {
    if (m_open != Kind::Edit) return;
    const int row = m_grid.data.rows.FindEdited();
    m_grid.ReplaceText(row, m_grid.data.columns.ColumnAt(m_position), store ? TypedText().Text() : m_former.Text());
    Hide(m_edit);
    // The edit is closed by now, so the owner may open another cell in answer. If the marked row
    // has been deleted, nobody is told.
    if (store && row != -1) m_grid.AskOwner(WM_GRID_EDITEND, PackCell(row, m_position));
}

CString CellEditor::TypedText() const {
    CString text = m_edit.GetWindowText();
    if (m_grid.data.columns.Shown(m_position)->edit.number && !text.IsEmpty()) {
        // Typed commas go first, so that the number is grouped afresh; an empty text is left
        // empty.
        RemoveCommas(text);
        FormatNumberText(text, 0);
    }
    return text;
}

void CellEditor::SetText(int row, int position, const char* text) {
    if (m_open != Kind::Edit || !m_grid.IsEnabled(row, position)) return;
    m_grid.ReplaceText(row, m_grid.data.columns.ColumnAt(position), text);
    // The text goes to the cell named by the caller; the open edit changes only when it lies over
    // that cell.
    if (position == m_position && m_grid.data.rows.Find(row)->isEdited) m_edit.SetWindowText(text);
}

void CellEditor::Follow() {
    if (m_open == Kind::None) return;
    CRect cell;
    const int row = m_grid.data.rows.FindEdited();
    // When the cell has no place any more, the edit closes and what was typed is stored.
    if (!m_grid.layout.GetCellRect(row, m_position, cell)) return End();
    if (m_open == Kind::Combo) return m_combo->MoveWindow(cell);
    m_grid.touch.edited = {-1, row, m_position};
    m_edit.MoveWindow(PlaceOfEdit(cell));
}

bool CellEditor::CreateCombo(const CRect& cell) {
    if (m_combo) return true;
    m_combo = CreateDropselCtrl(&m_grid, ComboList, "");
    if (!m_combo->Create("", "", WS_CHILD | WS_TABSTOP | WS_CLIPSIBLINGS, cell, &m_grid, comboId)) {
        // m_combo is null again after a failure, so the next call tries anew and does not take the
        // combo for ready.
        DestroyDropselCtrl(std::exchange(m_combo, nullptr));
        return false;
    }
    ComboSetEnableEdit(m_combo, 0);
    return true;
}

void CellEditor::OpenCombo(int row, int position) {
    End();
    CRect cell;
    if (KindOf(row, position) != Kind::Combo || !m_grid.layout.GetCellRect(row, position, cell) || !CreateCombo(cell)) return;
    m_font = m_grid.GetDrawFont(FALSE);
    m_boldFont = m_grid.GetDrawFont(TRUE);
    // The combo is given the addresses of these pointers, which is why they are members and not
    // locals.
    ComboSetParentFont(m_combo, &m_font, &m_boldFont);
    FillCombo(row, position);
    Open(Kind::Combo, row, position);
    m_combo->ShowWindow(SW_SHOW);
    m_combo->SetFocus();
}

void CellEditor::FillCombo(int row, int position) {
    ComboResetContent(m_combo);
    const CInfoColFormat& column = *m_grid.data.columns.Shown(position);
    for (const ComboItem& item : column.items) ComboAddString(m_combo, item.text.c_str(), item.code.c_str(), "");
    const CInfoBodyCol& cell = *m_grid.data.CellAt(row, position);
    // A negative result of ItemOf selects the first item.
    ComboSetCurSel(m_combo, std::max(column.ItemOf(cell.text, cell.Extras().code), 0));
}

void CellEditor::CloseCombo() {
    if (m_open == Kind::Combo) Hide(*m_combo);
}

// The list closes before it tells what was chosen.
void CellEditor::OnComboClosed() {
    CloseCombo();
    m_grid.AskOwner(WM_GRID_COMBOCLOSE, PackCell(m_grid.focus.row, m_grid.focus.column));
}

void CellEditor::OnComboSelect(const char* text) {
    const int row = m_grid.data.rows.FindEdited();
    // The list is closed already, yet the row is found, since Hide leaves its mark.
    if (row == -1 || !text) return;
    CString code;
    ComboGetCurHideData(m_combo, &code);
    m_grid.Choose(row, m_grid.data.columns.ColumnAt(m_position), {text, code.Text()});
    m_grid.RepaintAll();
    m_grid.AskOwner(WM_GRID_COMBOSELECT, PackCell(row, m_position));
}

void CellEditor::Enter(int row, int position) {
    End();
    // Without rows the clamp below would have an upper bound of -1, under its lower one. With 10
    // rows, row 12 becomes 9.
    if (m_grid.data.rows.Count() == 0) return;
    row = std::clamp(row, 0, m_grid.data.rows.Count() - 1);
    m_grid.SetFocusRow(row);
    m_grid.layout.RevealRow(row);
    m_grid.focus.column = position;
    m_grid.RepaintAll();
}

void CellEditor::OnKey(UINT key) {
    switch (key) {
        case VK_TAB: return EnterNext(IsKeyDown(VK_SHIFT) ? -1 : 1);
        case VK_UP: return EnterRow(m_grid.focus.row - 1);
        case VK_DOWN: return EnterRow(m_grid.focus.row + 1);
    }
}

void CellEditor::EnterNext(int step) {
    End();
    const int last = m_grid.data.columns.Count() - 1;
    int position = m_grid.focus.column;
    // A new row starts one step outside its edge, so that the first step lands on a column: with 4
    // columns, -1 leads to 0 going forward and 4 to 3 going back. Past the last or first row the
    // search ends and the focus stays.
    for (int row = m_grid.focus.row; m_grid.data.rows.Find(row); row += step, position = step > 0 ? -1 : last + 1) {
        for (position += step; position >= 0 && position <= last; position += step) {
            const Kind kind = KindOf(row, position);
            if (kind == Kind::None || (kind == Kind::Combo && !tabEntersCombos)) continue;
            // Reveals the row first, because StartEdit and OpenCombo give up when GetCellRect
            // finds no place for the cell.
            Enter(row, position);
            return kind == Kind::Edit ? StartEdit(row, position) : OpenCombo(row, position);
        }
    }
}

void CellEditor::EnterRow(int row) {
    End();
    // Checked here because Enter would clamp the row: going up from row 0 asks for -1 and must
    // leave the focus alone.
    if (!m_grid.data.rows.Find(row)) return;
    const int position = m_grid.focus.column;
    Enter(row, position);
    if (KindOf(row, position) == Kind::Edit) return StartEdit(row, position);
    // The focus has moved even if nothing opens; OpenCombo itself turns down a cell that is no
    // combo.
    if (tabEntersCombos) OpenCombo(row, position);
}
