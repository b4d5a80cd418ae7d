#include "grid/mouse/ColumnMover.h"

#include "drawing/gdi/Paintkit.h"
#include "grid/CGridworkCtrl.h"
#include "grid/painting/colours.h"

#include <utility>

bool ColumnMover::Begin(const GridHit& head) {
    if (!allowed || head.column < m_grid.layout.fixedColumns) return false;
    m_head = head;
    m_target = -1;
    return true;
}

void ColumnMover::ShowLabel() {
    CRect place;
    if (!m_grid.GetRect(m_head, place)) return;
    place = place & m_grid.GetClientRect();
    m_grid.ClientToScreen(place);
    const CInfoHeadCell& cell = *m_grid.data.HeadAt(m_head.headRow, m_head.column);
    m_label = std::make_unique<CESDragWnd>();
    m_label->Create(m_grid.GetDrawFont(), place, cell.text, cell.back == CLR_NONE ? ESGDIGetColor(HeadBack) : cell.back,
                    cell.fore == CLR_NONE ? ESGDIGetColor(CellText) : cell.fore);
}

ColumnMover::Gap ColumnMover::GapAt(int x) const {
    const GridColumns& columns = m_grid.data.columns;
    int offset = m_grid.layout.Offset();
    Gap gap{0, 0};
    int left = 0;
    for (int position = 0; position < columns.Count(); ++position) {
        int width = columns.Shown(position)->ShownWidth();
        if (width == 0) continue;
        bool behind = x + offset >= left + width / 2;
        gap = behind ? Gap{position + 1, left + width - offset} : Gap{position, left - offset};
        left += width;
        if (x + offset < left) break;
    }
    return gap;
}

void ColumnMover::Move(CPoint point) {
    if (CWnd::GetCapture() != &m_grid) m_grid.SetCapture();
    CPoint corner(point.x, 0);
    m_grid.ClientToScreen(corner);
    if (!m_label) ShowLabel();
    if (m_label) m_label->FollowTo(corner);

    const Gap gap = GapAt(point.x);
    const int fixedWidth = m_grid.data.columns.WidthBefore(m_grid.layout.fixedColumns);
    if (gap.position == m_head.column || gap.position == m_head.column + 1 || gap.x < fixedWidth ||
        gap.x > m_grid.ClientSize().cx) {
        m_arrows.reset();
        m_target = -1;
        return;
    }
    if (!m_arrows) {
        m_arrows = std::make_unique<CMyDivider>(red);
        m_arrows->Create(m_grid.layout.metrics.bodyRowHeight);
    }
    m_target = gap.position > m_head.column ? gap.position - 1 : gap.position;
    CPoint tip(gap.x, 0);
    m_grid.ClientToScreen(tip);
    m_arrows->MoveTo(tip.x, tip.y);
}

void ColumnMover::End() {
    if (!IsMoving()) return;
    m_label.reset();
    m_arrows.reset();
    const int position = std::exchange(m_head, {}).column;
    if (m_target >= 0) m_grid.data.columns.Move(position, m_target);
    m_grid.data.columns.PlaceColumns();
    m_grid.RepaintAll();
}
