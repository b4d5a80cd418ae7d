/*
 * Holds a grid's head, columns, rows and colour bands together and finds cells by shown position:
 * ColumnAt turns it into the column number under which cells are stored, and its -1 for a position
 * outside makes Find return null.
 */
#pragma once

#include "grid/data/GridBands.h"
#include "grid/data/GridColumns.h"
#include "grid/data/GridHead.h"
#include "grid/data/GridRows.h"

// Everything a grid shows.
struct GridData {
    GridHead head;
    GridColumns columns;
    GridRows rows;
    GridBands bands;

    // What is shown at a position; none outside.
    CInfoBodyCol* CellAt(int row, int position) { return rows.Find(row, columns.ColumnAt(position)); }
    const CInfoBodyCol* CellAt(int row, int position) const { return rows.Find(row, columns.ColumnAt(position)); }
    CInfoHeadCell* HeadAt(int headRow, int position) { return head.Find(headRow, columns.ColumnAt(position)); }
    const CInfoHeadCell* HeadAt(int headRow, int position) const { return head.Find(headRow, columns.ColumnAt(position)); }
};
