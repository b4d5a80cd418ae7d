#pragma once

#include "grid/CGridworkBase.h"
#include "grid/painting/CellPainter.h"

// What the mouse and the editors do to the picture.
struct GridTouch {
    GridHit pressed;  // a button cell held down
    GridHit hovered;
    GridHit edited;           // under the in-cell edit
    bool byKeyboard = false;  // it has the focus and shows where the keys lead
    int guide = -1;           // where the border of a column is being dragged to
};

// Draws the part of a grid that lies in the device context's clip. Lines are drawn after the cells that they separate.
class GridPainter {
public:
    struct Fonts {
        CFont* normal;
        CFont* bold;
    };
    GridPainter(CDC& dc, const CGridworkBase& grid, const GridLook& look, const GridTouch& touch, GridImages& images, Fonts fonts);

    void DrawGrid(const CRect& window);

private:
    void DrawBodyRows(int from, int to);
    void DrawBodyCell(const CRect& cell, int row, int position);
    void DrawBodyLines(const CRect& cell, int row, int position);
    void DrawTextCell(const CRect& cell, int row, int position);
    void DrawEditFrame(const CRect& cell, const CInfoColFormat& format);
    void DrawFocus(const CRect& window);
    void DrawEmptyText(CRect area);
    void DrawLastLine(const CRect& window);
    void DrawHeadCells(int from, int to);
    void DrawHeadCell(const CRect& cell, int headRow, int position);
    void DrawHeadText(const CRect& cell, const CInfoHeadCell& head, COLORREF fore);
    void DrawLines(const CRect& cell, CellBorders borders, COLORREF colour, bool bold, bool canBeShort);
    void DrawOuterFrame(const CRect& window);

    COLORREF BackOf(int row, int position) const;
    COLORREF HeadBackOf(const CInfoHeadCell& head) const;
    COLORREF ForeOf(const CInfoBodyCol& cell) const;
    bool HasFocusRange(int column) const;

    CDC& m_dc;
    const CGridworkBase& m_grid;
    const GridLook& m_look;
    const GridTouch& m_touch;
    Fonts m_fonts;
    CellPainter m_painter;
    COLORREF m_bands[2];
    COLORREF m_headBack;
};
