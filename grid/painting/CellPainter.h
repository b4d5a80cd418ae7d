#pragma once

#include "grid/painting/GridImages.h"
#include "grid/painting/GridLook.h"

// Draws what stands in a single cell, of the head or of the body.
class CellPainter {
public:
    CellPainter(CDC& dc, GridImages& images, const GridLook& look) : m_dc(dc), m_images(images), m_look(look) {}

    void Fill(const CRect& area, COLORREF colour);  // grey while the grid is disabled
    void DrawLine(int left, int top, int right, int bottom, COLORREF colour) {
        m_dc.FillSolidRect(CRect(left, top, right, bottom), colour);
    }
    void DrawText(const std::string& text, CRect area, UINT format, COLORREF colour);
    void DrawPushButton(const CRect& area, const std::string& text, UINT format, COLORREF colour, bool pressed);
    void DrawFlatButton(const CRect& face, const std::string& text, COLORREF colour, COLORREF around, bool hovered, bool pressed);
    void DrawCheckBox(const CRect& cell, int align, bool checked, bool enabled);
    void DrawImage(const CRect& cell, int index, int rowHeight);
    void DrawPicture(const CRect& cell, const std::string& file) { m_images.DrawCentred(m_dc, file, cell); }

private:
    void DrawCaption(const CRect& area, const std::string& text, UINT format, COLORREF colour, bool pressed);
    void RoundCorners(const CRect& face, COLORREF around, bool hovered);
    void DrawMark(CPoint place, int side, int shape);

    CDC& m_dc;
    GridImages& m_images;
    const GridLook& m_look;
};
