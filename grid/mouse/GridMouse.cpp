#include "grid/mouse/GridMouse.h"

#include "grid/CGridworkCtrl.h"
#include "grid/painting/places.h"

#include <algorithm>
#include <utility>

void GridMouse::Press(CPoint point) {
    m_grid.editor.End();
    m_grid.FocusByMouse();
    m_pressPoint = point;
    if (m_grid.resizer.Begin(point.x)) {
        m_grid.SetCapture();
        return;
    }

    GridHit hit;
    if (!m_grid.layout.HitTest(point, hit)) return;
    m_grid.SetFocusFromHit(hit);
    m_grid.RepaintAll();
    if (hit.InHead()) PressHead(hit, point);
    if (hit.InBody()) PressBody(hit, point);
}

CellKind GridMouse::KindOf(const GridHit& cell) const {
    const int column = m_grid.data.columns.ColumnAt(cell.column);
    if (cell.InHead()) return m_grid.data.head.Find(cell.headRow, column)->kind;
    return cell.InBody() ? m_grid.data.columns.Find(column)->kind : CellKind::Text;
}

bool GridMouse::IsOnButton(const GridHit& cell, CPoint point) const {
    CRect rect;
    if (!m_grid.GetRect(cell, rect)) return false;
    switch (KindOf(cell)) {
        case CellKind::PushButton: return (cell.InHead() ? HeadButtonFace(rect) : rect).PtInRect(point);
        case CellKind::FlatButton: return (cell.InHead() ? HeadButtonFace(rect) : FlatButtonFace(rect)).PtInRect(point);
        case CellKind::Image: {
            const CInfoColFormat& format = *m_grid.data.columns.Shown(cell.column);
            return cell.InBody() && ImageArea(rect, {format.imageWidth, format.imageHeight}).PtInRect(point);
        }
        default: return false;
    }
}

void GridMouse::PressHead(const GridHit& head, CPoint point) {
    if (m_grid.mover.Begin(head)) return;
    const CellKind kind = KindOf(head);
    if (kind == CellKind::CheckBox) return ToggleHeadCheck(head);
    if (IsButton(kind)) return PressButton(head, point);
    const int column = m_grid.data.columns.ColumnAt(head.column);
    const bool sorts =
        m_grid.data.columns.Find(column)->sortable && !m_grid.data.head.Find(head.headRow, column)->JoinsColumns(column);
    if (sorts && m_grid.data.rows.Count() > 0) SortByHead(head);
}

void GridMouse::PressBody(const GridHit& cell, CPoint point) {
    if (IsButton(KindOf(cell))) return PressButton(cell, point);
    const bool isText = KindOf(cell) == CellKind::Text;
    if (!isText || !m_grid.dragger.StartRowDrag(m_pressPoint)) Act(cell);
}

void GridMouse::Act(const GridHit& cell) {
    switch (KindOf(cell)) {
        case CellKind::CheckBox: return ToggleBodyCheck(cell);
        case CellKind::Edit: return m_grid.editor.StartEdit(cell.row, cell.column);
        case CellKind::AskingCombo: m_grid.AskOwner(WM_GRID_COMBOOPEN, PackCell(cell.row, cell.column)); [[fallthrough]];
        case CellKind::Combo:
        case CellKind::OtherCombo: return m_grid.editor.OpenCombo(cell.row, cell.column);
        default: m_grid.TellOwner(WM_GRID_CELLCLICK, PackCell(cell.row, cell.column));
    }
}

void GridMouse::PressButton(const GridHit& cell, CPoint point) {
    if (!IsOnButton(cell, point)) return;
    Touch(m_grid.touch.pressed, cell);
    m_grid.TrackMouseLeave(&m_grid);
}

void GridMouse::ToggleHeadCheck(const GridHit& head) {
    CInfoHeadCell& box = *m_grid.data.HeadAt(head.headRow, head.column);
    box.check = box.check == 0;
    if (box.ticksAll) {
        m_grid.TickRows(head.column, box.check != 0);
        m_grid.RepaintAll();
    } else {
        m_grid.RedrawCell(head);
    }
    m_grid.AskOwner(WM_GRID_HEADCLICK, PackCell(head.headRow, head.column));
}

void GridMouse::ToggleBodyCheck(const GridHit& cell) {
    if (m_grid.data.columns.Shown(cell.column)->toggles && m_grid.IsEnabled(cell.row, cell.column)) {
        short& check = m_grid.data.CellAt(cell.row, cell.column)->check;
        check = check == 0;
        m_grid.RedrawCell(cell);
    }
    m_grid.AskOwner(WM_GRID_CELLCLICK, PackCell(cell.row, cell.column));
}

void GridMouse::SortByHead(const GridHit& head) {
    const int column = m_grid.data.columns.ColumnAt(head.column);
    const SortState state = m_grid.data.columns.Find(column)->sortState == Ascending ? Descending : Ascending;
    m_grid.SetSorted(column, state);
    m_grid.RepaintAll();
    m_grid.TellOwner(WM_GRID_SORTED, PackCell(state, head.column));
    m_grid.AskOwner(WM_GRID_HEADCLICK, PackCell(head.headRow, head.column));
}

void GridMouse::PressRight(CPoint point) {
    m_grid.editor.End();
    m_grid.FocusByMouse();
    GridHit hit;
    if (!m_grid.layout.HitTest(point, hit)) return;
    m_grid.SetFocusFromHit(hit);
    m_grid.RepaintAll();
    if (hit.InBody()) m_grid.AskOwner(WM_GRID_RCLICK, PackCell(hit.row, hit.column));
}

void GridMouse::DoubleClick(CPoint point) {
    m_grid.FocusByMouse();
    GridHit hit;
    if (!m_grid.layout.HitTest(point, hit)) return;
    m_grid.SetFocusFromHit(hit);

    const CellKind kind = KindOf(hit);
    if (IsButton(kind)) return PressButton(hit, point);
    if (hit.InHead()) {
        if (kind == CellKind::CheckBox) return ToggleHeadCheck(hit);
        return m_grid.TellOwner(WM_GRID_HEADDBLCLK, PackCell(hit.headRow, hit.column));
    }
    if (!hit.InBody()) return;
    if (kind == CellKind::CheckBox) return ToggleBodyCheck(hit);
    if (m_grid.data.columns.Shown(hit.column)->multiline) TellLine(hit, point);
    m_grid.TellOwner(WM_GRID_DBLCLK, PackCell(hit.row, hit.column));
}

void GridMouse::TellLine(const GridHit& cell, CPoint point) {
    CRect rect;
    if (!m_grid.GetRect(cell, rect)) return;
    const std::string& text = m_grid.data.CellAt(cell.row, cell.column)->text;
    int lines = 1 + static_cast<int>(std::count(text.begin(), text.end(), '\n'));
    GridLine told{cell.row, cell.column, 0, ""};
    int height = std::max(rect.Height() / lines, 1);
    told.line = std::clamp((point.y - rect.top) / height, 0, lines - 1);

    std::size_t begin = 0;
    for (int line = 0; line < told.line; ++line) begin = text.find('\n', begin) + 1;
    told.text = text.substr(begin, text.find('\n', begin) - begin);
    m_grid.AskOwner(WM_GRID_LINEDBLCLK, reinterpret_cast<LPARAM>(&told));
}

// Both the cell that is touched now and the one before look different.
void GridMouse::Touch(GridHit& touched, const GridHit& cell) {
    if (touched == cell) return;
    const GridHit former = std::exchange(touched, cell);
    m_grid.RedrawCell(former);
    m_grid.RedrawCell(cell);
}

void GridMouse::Move(UINT keys, CPoint point) {
    if (m_grid.mover.IsMoving()) return m_grid.mover.Move(point);
    if (m_grid.resizer.IsResizing()) return m_grid.resizer.Move(point.x);

    GridHit hit;
    m_grid.layout.HitTest(point, hit);
    GridTouch& touch = m_grid.touch;
    if (touch.pressed != GridHit() && touch.pressed != hit) Touch(touch.pressed, {});
    const bool hovers = KindOf(hit) != CellKind::PushButton && IsOnButton(hit, point);
    if (hovers) m_grid.TrackMouseLeave(&m_grid);
    Touch(touch.hovered, hovers ? hit : GridHit());
    m_tip.PointAt(hit.InBody() && !hovers ? hit : GridHit(), point);

    const bool isDragged = (keys & MK_LBUTTON) && !(keys & (MK_RBUTTON | MK_MBUTTON)) && point != m_pressPoint;
    if (isDragged && !m_grid.resizer.allowed) m_grid.dragger.StartCodeDrag(m_grid.focus.row);
}

void GridMouse::Release(CPoint point) {
    m_grid.resizer.End();
    m_grid.mover.End();
    if (CWnd::GetCapture() == &m_grid) ReleaseCapture();

    GridHit pressed = m_grid.touch.pressed, hit;
    if (pressed == GridHit()) return;
    Touch(m_grid.touch.pressed, {});
    if (!m_grid.layout.HitTest(point, hit) || hit != pressed) return;
    if (hit.InHead())
        m_grid.AskOwner(WM_GRID_HEADCLICK, PackCell(hit.headRow, hit.column));
    else
        m_grid.AskOwner(WM_GRID_CELLCLICK, PackCell(hit.row, hit.column));
}

void GridMouse::Leave() {
    m_grid.ForgetMouse();
    Touch(m_grid.touch.pressed, {});
    Touch(m_grid.touch.hovered, {});
    m_tip.PointAt({});
}
