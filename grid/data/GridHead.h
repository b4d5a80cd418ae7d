#pragma once

#include "grid/data/CInfoHeadCell.h"

#include <vector>

// The head rows above the list.
class GridHead {
public:
    void Resize(int rows, int columns);
    int RowCount() const { return static_cast<int>(m_rows.size()); }

    CInfoHeadCell* Find(int row, int column);  // none outside
    const CInfoHeadCell* Find(int row, int column) const { return const_cast<GridHead*>(this)->Find(row, column); }
    std::vector<CInfoHeadCell>* FindRow(int row);

    void UntickAll();  // the boxes that tick all rows
    bool MergeCells(int row, int lastRow, int column, int lastColumn);

private:
    std::vector<std::vector<CInfoHeadCell>> m_rows;
};
