#pragma once

#include "grid/data/cells.h"

#include <string>

// One cell of a head row. The first cell of a merged area spans it; the others only point there.
struct CInfoHeadCell {
    CellKind kind = CellKind::Text;
    std::string text;
    COLORREF back = CLR_NONE;
    COLORREF fore = CLR_NONE;
    int align = 1;
    CellBorders borders{true, true, true, true};
    int image = 0;
    int check = 0;
    bool ticksAll = false;  // a click ticks the column's rows
    bool bold = false;
    bool multiline = false;

    int lastRow = -1;  // of the area it covers, -1: its own
    int lastColumn = -1;
    bool merged = false;  // covered by the cell below
    int mergeRow = 0;
    int mergeColumn = 0;

    bool JoinsColumns(int column) const { return lastColumn > column; }
};
