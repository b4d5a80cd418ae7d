#pragma once

#include "grid/layout/GridLayout.h"
#include "platform/controls/CToolTipCtrl.h"

class CGridworkCtrl;

// The tip of the cell under the pointer. A tip for the whole row serves each of its cells.
class CellTip {
public:
    explicit CellTip(CGridworkCtrl& grid) : m_grid(grid) {}
    ~CellTip();

    void PointAt(const GridHit& cell, CPoint pointer = {});
    void Relay(UINT message, WPARAM wParam, LPARAM lParam);

private:
    const std::string& GetCellTipText(const GridHit& cell) const;
    bool Open();

    CGridworkCtrl& m_grid;
    CToolTipCtrl m_tip;
    CFont* m_font = nullptr;
    GridHit m_cell;
};
