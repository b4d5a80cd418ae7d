#pragma once

#include "platform/text/CString.h"
#include "platform/window/MessageTable.h"

// What a grid tells its owner: wParam is the grid's control id, lParam a cell (see GridCell) where nothing else is said.
// A cell's column is the place where it is shown, which equals its column index as long as no column was moved.
constexpr UINT WM_GRID_CELLCLICK = 0x8582;
constexpr UINT WM_GRID_SCROLLEND = 0x8583;  // the user has come to the last page; lParam 0
constexpr UINT WM_GRID_HEADDBLCLK = 0x8584;
constexpr UINT WM_GRID_DBLCLK = 0x8585;
constexpr UINT WM_GRID_FOCUSROW = 0x8586;
constexpr UINT WM_GRID_SORTED = 0x8587;  // SortState and column
constexpr UINT WM_GRID_HEADCLICK = 0x8588;
constexpr UINT WM_GRID_COMBOSELECT = 0x8589;
constexpr UINT WM_GRID_EDITEND = 0x858A;  // the text is stored; not when Escape has given it up
constexpr UINT WM_GRID_RCLICK = 0x858B;
constexpr UINT WM_GRID_COMBOCLOSE = 0x858C;
constexpr UINT WM_GRID_COMBOOPEN = 0x858D;
constexpr UINT WM_GRID_EDITBEGIN = 0x858E;
constexpr UINT WM_GRID_LINEDBLCLK = 0x858F;  // a GridLine
constexpr UINT WM_GRID_ROWDROP = 0x8590;     // from row, to row; anything but 0: the row stays

struct GridCell {
    int row;
    int column;
};

struct GridLine {
    int row;
    int column;
    int line;
    CString text;
};

enum SortState { Unsorted = 5, Ascending = 6, Descending = 7 };

constexpr GridCell CellOf(LPARAM lParam) {
    return {RowOfCell(lParam), ColumnOfCell(lParam)};
}

PELTA_HANDLER((GridCell), void, (window.*method)(CellOf(lParam)); return 0)
PELTA_HANDLER((const GridLine&), void, (window.*method)(*reinterpret_cast<const GridLine*>(lParam)); return 0)
