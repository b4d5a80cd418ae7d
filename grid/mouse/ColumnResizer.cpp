#include "grid/mouse/ColumnResizer.h"

#include "grid/CGridworkCtrl.h"

#include <utility>

namespace {

constexpr int narrowestColumn = 2;

}  // namespace

int ColumnResizer::BorderAt(int x) const {
    return allowed ? m_grid.layout.BorderAt(x) : -1;
}

bool ColumnResizer::Begin(int x) {
    m_position = BorderAt(x);
    m_startX = m_x = x;
    return IsResizing();
}

void ColumnResizer::Move(int x) {
    const CInfoColFormat* column = m_grid.data.columns.Shown(m_position);
    if (!column || m_startX - x > column->width - narrowestColumn) return;
    m_x = m_grid.touch.guide = x;
    m_grid.RepaintAll();
}

void ColumnResizer::End() {
    if (!IsResizing()) return;
    const int wider = m_x - m_startX;
    CInfoColFormat* column = m_grid.data.columns.Shown(std::exchange(m_position, -1));
    m_grid.touch.guide = -1;
    if (column) m_grid.WidenColumn(*column, wider);
}
