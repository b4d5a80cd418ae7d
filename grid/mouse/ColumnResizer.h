#pragma once

#include "platform/geometry.h"

class CGridworkCtrl;

// Dragging the border of a column.
class ColumnResizer {
public:
    explicit ColumnResizer(CGridworkCtrl& grid) : m_grid(grid) {}

    bool allowed = false;

    bool IsResizing() const { return m_position >= 0; }
    bool ShowsBorderCursor(CPoint point) const { return IsResizing() || BorderAt(point.x) >= 0; }
    bool Begin(int x);  // true when a border lies there
    void Move(int x);
    void End();

private:
    int BorderAt(int x) const;

    CGridworkCtrl& m_grid;
    int m_position = -1;
    int m_startX = 0;
    int m_x = 0;
};
