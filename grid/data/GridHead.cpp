/*
 * Stores the head cells row by row and merges rectangles of them, where the top left cell records
 * the extent and the others point back to it.
 */
#include "grid/data/GridHead.h"

#include <algorithm>

// Cells that remain keep their content; a negative count is taken as 0.
void GridHead::Resize(int rows, int columns) {
    m_rows.resize(static_cast<std::size_t>(std::max(rows, 0)));
    for (auto& row : m_rows) row.resize(static_cast<std::size_t>(std::max(columns, 0)));
}

std::vector<CInfoHeadCell>* GridHead::FindRow(int row) {
    return row >= 0 && row < RowCount() ? &m_rows[row] : nullptr;
}

CInfoHeadCell* GridHead::Find(int row, int column) {
    auto* cells = FindRow(row);
    return cells && column >= 0 && column < static_cast<int>(cells->size()) ? &(*cells)[column] : nullptr;
}

void GridHead::UntickAll() {
    for (auto& row : m_rows)
        for (CInfoHeadCell& cell : row)
            if (cell.ticksAll) cell.check = 0;
}

bool GridHead::MergeCells(int row, int lastRow, int column, int lastColumn) {
    CInfoHeadCell* first = Find(row, column);
    // Resize gives the rows one length, so when both corners exist, each cell between them does
    // too and the loops can dereference Find.
    if (!first || lastRow < row || lastColumn < column || !Find(lastRow, lastColumn)) return false;

    // A later, smaller merge does not shrink the area: a cell that reaches column 4 still does
    // after a merge up to column 2.
    first->lastRow = std::max(first->lastRow, lastRow);
    first->lastColumn = std::max(first->lastColumn, lastColumn);
    for (int r = row; r <= lastRow; ++r) {
        for (int c = column; c <= lastColumn; ++c) {
            if (r == row && c == column) continue;
            CInfoHeadCell& covered = *Find(r, c);
            covered.merged = true;
            covered.mergeRow = row;
            covered.mergeColumn = column;
        }
    }
    return true;
}
