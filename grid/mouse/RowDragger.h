#pragma once

#include "controls/shared/CESDropTarget.h"

#include <vector>

class CGridworkCtrl;

// The row's code item, for windows of this program that register for "ES_CF_DRAG_CODE".
struct CodeDragData {
    CString type;
    CString code;
    CString texts;  // of the drag columns, each behind a blank
    CWnd* grid = nullptr;
};

// Rows dragged out of the grid, and rows dropped on it.
class RowDragger {
public:
    explicit RowDragger(CGridworkCtrl& grid) : m_grid(grid) {}

    int labelColumn = -1;  // a press there starts a row drag
    int keyColumn = -1;
    std::vector<int> codeColumns;

    void Use(bool use);
    bool StartRowDrag(CPoint point);  // whether it ended with a drop
    bool StartCodeDrag(int row);

    void Drop(const COleDataObject& data, CPoint point);

private:
    CString ShownText(int row, int column) const;

    CGridworkCtrl& m_grid;
    CESDropTarget m_target;
    bool m_used = false;
};
