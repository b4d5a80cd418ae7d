#pragma once

#include "grid/data/cells.h"

#include <string>
#include <vector>

// The grid's own colours and lines; see also CInfoColFormat and GridBands.
struct GridLook {
    COLORREF back = 0xFFFFFF;
    COLORREF line = 0;
    COLORREF fixedLine = 0x808080;  // around the head's push buttons
    COLORREF focus = 0;
    COLORREF outerLine = 0;

    std::string emptyText;  // while there are no rows

    bool enabled = true;
    bool drawsFocus = true;
    bool drawsOuterLine = true;
    CellBorders outerSides{true, true, true, true};
    bool lastLine = false;    // under the last row
    bool shortLines = false;  // between columns
    int boldEvery = 0;        // so many rows have a thick line below

    struct Range {
        int from;
        int to;
    };
    std::vector<Range> focusRanges;  // the focus colour stays within the one that has the focus; none: the whole row

    void TakeTableColours();
};
