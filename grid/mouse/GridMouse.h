#pragma once

#include "grid/mouse/CellTip.h"

// What the pointer does to the grid: focus, buttons, check boxes, sorting, tips, and the start of drags and of editing.
class GridMouse {
public:
    explicit GridMouse(CGridworkCtrl& grid) : m_grid(grid), m_tip(grid) {}

    void Press(CPoint point);
    void PressRight(CPoint point);
    void DoubleClick(CPoint point);
    void Move(UINT keys, CPoint point);
    void Release(CPoint point);
    void Leave();
    void Act(const GridHit& cell);  // as if it had been clicked
    void Relay(UINT message, WPARAM wParam, LPARAM lParam) { m_tip.Relay(message, wParam, lParam); }

private:
    CellKind KindOf(const GridHit& cell) const;
    bool IsOnButton(const GridHit& cell, CPoint point) const;
    void PressHead(const GridHit& head, CPoint point);
    void PressBody(const GridHit& cell, CPoint point);
    void PressButton(const GridHit& cell, CPoint point);
    void ToggleHeadCheck(const GridHit& head);
    void ToggleBodyCheck(const GridHit& cell);
    void SortByHead(const GridHit& head);
    void TellLine(const GridHit& cell, CPoint point);
    void Touch(GridHit& touched, const GridHit& cell);

    CGridworkCtrl& m_grid;
    CellTip m_tip;
    CPoint m_pressPoint;
};
