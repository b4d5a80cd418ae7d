#include "grid/mouse/RowDragger.h"

#include "grid/CGridworkCtrl.h"
#include "platform/system/dialogs.h"

#include <algorithm>

namespace {

constexpr int startDistance = 5;

}  // namespace

void RowDragger::Use(bool use) {
    m_used = use;
    if (!use) return;
    if (!m_target.Register(&m_grid)) MessageBox(m_grid.m_hWnd, "Ole Register Drop Target Failed");
    m_target.SetDropControl(&m_grid);
}

bool RowDragger::StartRowDrag(CPoint point) {
    int row = m_grid.focus.row;
    if (!m_used || !m_grid.data.rows.Find(row) || labelColumn < 0 || labelColumn != m_grid.FocusColumn() || keyColumn < 0)
        return false;
    COleDataObject data;
    data.Offer(IsKeyDown(VK_CONTROL) ? CF_ROWDRAG_COPY : CF_ROWDRAG,
               RowDragData{m_grid.GetCellData(row, keyColumn), m_grid.GetCellData(row, labelColumn), &m_grid});
    m_grid.ClientToScreen(point);
    CRect start(point, CSize());
    start.InflateRect(startDistance, startDistance);
    return DoDragDrop(m_grid, data, DROPEFFECT_MOVE, &start) != DROPEFFECT_NONE;
}

CString RowDragger::ShownText(int row, int column) const {
    const CInfoBodyCol* cell = m_grid.data.rows.Find(row, column);
    return cell ? cell->text : std::string();
}

bool RowDragger::StartCodeDrag(int row) {
    const CInfoBodyRow* dragged = m_grid.data.rows.Find(row);
    if (!dragged || std::find(codeColumns.begin(), codeColumns.end(), m_grid.FocusColumn()) == codeColumns.end()) return false;
    CodeDragData code{CString::Formatted("%d", dragged->codeType), dragged->codeItem, "", &m_grid};
    for (int column : codeColumns) code.texts += " " + ShownText(row, column);
    COleDataObject data;
    data.Offer(RegisterClipboardFormat("ES_CF_DRAG_CODE"), code);
    DoDragDrop(m_grid, data, DROPEFFECT_COPY | DROPEFFECT_MOVE);
    return true;
}

// The dragged row is the one with the focus.
void RowDragger::Drop(const COleDataObject& data, CPoint point) {
    const auto* dragged = data.Read<RowDragData>(CF_ROWDRAG);
    if (!dragged) dragged = data.Read<RowDragData>(CF_ROWDRAG_COPY);
    if (!dragged || dragged->grid != &m_grid) return;
    GridHit hit;
    const int source = m_grid.focus.row;
    if (!m_grid.layout.HitTest(point, hit) || !hit.InBody() || !m_grid.data.rows.Find(source) || source == hit.row) return;
    if (m_grid.data.columns.Find(keyColumn) && m_grid.AskOwner(WM_GRID_ROWDROP, PackCell(source, hit.row))) return;
    m_grid.data.rows.Move(source, hit.row);
    m_grid.RepaintAll();
}
