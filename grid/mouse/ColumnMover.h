#pragma once

#include "grid/layout/GridLayout.h"
#include "grid/mouse/CESDragWnd.h"
#include "grid/mouse/CMyDivider.h"

#include <memory>

class CGridworkCtrl;

// Dragging a head cell to another place. A picture of it follows the pointer, and arrows show where it would go.
class ColumnMover {
public:
    explicit ColumnMover(CGridworkCtrl& grid) : m_grid(grid) {}

    bool allowed = false;

    bool IsMoving() const { return m_head.InHead(); }
    bool Begin(const GridHit& head);
    void Move(CPoint point);
    void End();

private:
    void ShowLabel();

    // Between which columns the pointer is: the position that follows, and the border's place in the window.
    struct Gap {
        int position;
        int x;
    };
    Gap GapAt(int x) const;

    CGridworkCtrl& m_grid;
    std::unique_ptr<CESDragWnd> m_label;
    std::unique_ptr<CMyDivider> m_arrows;
    GridHit m_head;  // the one that is dragged
    int m_target = -1;
};
