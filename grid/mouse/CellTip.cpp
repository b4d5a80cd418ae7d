#include "grid/mouse/CellTip.h"

#include "drawing/gdi/Paintkit.h"
#include "grid/CGridworkCtrl.h"
#include "grid/painting/colours.h"

namespace {

constexpr int shownFor = 10'000, widestTip = 190;

}  // namespace

CellTip::~CellTip() {
    m_tip.DestroyWindow();
    ESGDIDeleteFont(m_font);
}

const std::string& CellTip::GetCellTipText(const GridHit& cell) const {
    static const std::string none;
    const CInfoBodyRow* row = m_grid.data.rows.Find(cell.row);
    if (!row) return none;
    if (row->wholeRowTooltip) return row->tooltip;
    const CInfoBodyCol* body = m_grid.data.CellAt(cell.row, cell.column);
    return body ? body->Extras().tooltip : none;
}

bool CellTip::Open() {
    if (m_tip.m_hWnd) return true;
    if (!m_tip.Create(&m_grid)) return false;
    m_font = ESGDIGetDefaultFont(m_grid.m_hWnd);
    m_tip.SetFont(m_font);
    m_tip.AddTool(&m_grid, "");
    m_tip.SetDelayTime(TTDT_AUTOPOP, shownFor);
    m_tip.SetMaxTipWidth(widestTip);
    m_tip.SetTipBkColor(white);
    return true;
}

void CellTip::PointAt(const GridHit& cell, CPoint pointer) {
    if (cell == m_cell) return;
    m_cell = cell;
    const std::string& text = GetCellTipText(cell);
    if (m_tip.m_hWnd) m_tip.Activate(FALSE);
    if (text.empty() || !Open()) return;
    m_tip.UpdateTipText(text.c_str(), &m_grid);
    m_tip.Activate(TRUE);
    Relay(WM_MOUSEMOVE, 0, MAKELPARAM(pointer.x, pointer.y));
}

void CellTip::Relay(UINT message, WPARAM wParam, LPARAM lParam) {
    if (!m_tip.m_hWnd) return;
    MSG relayed;
    relayed.hwnd = m_grid.m_hWnd;
    relayed.message = message;
    relayed.wParam = wParam;
    relayed.lParam = lParam;
    m_tip.RelayEvent(&relayed);
}
