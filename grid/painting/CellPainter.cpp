#include "grid/painting/CellPainter.h"

#include "common/pixels.h"
#include "drawing/gdi/Paintkit.h"
#include "grid/painting/colours.h"
#include "grid/painting/places.h"

namespace {

constexpr int dotImage = 30;
constexpr int firstSortMark = 5, lastSortMark = 7, sortMarkSide = 5, dotRadius = 3;

COLORREF Darker(COLORREF colour) {
    constexpr int step = 11;
    return RGB(GetRValue(colour) - step, GetGValue(colour) - step, GetBValue(colour) - step);
}

// An arrow or a triangle whose tip points up; x and y in the mark's own box.
std::vector<POINT> Arrow(int width, int height) {
    const int middle = width / 2, shoulder = (height + 1) / 2, stem = std::max(width / 5, 1);
    return {{0, shoulder},
            {middle, 0},
            {width, shoulder},
            {middle + stem, shoulder},
            {middle + stem, height},
            {middle - stem, height},
            {middle - stem, shoulder}};
}

std::vector<POINT> Triangle(int width, int height) {
    return {{0, height}, {width / 2, 0}, {width, height}};
}

std::vector<POINT> Turned(std::vector<POINT> points, int height) {
    for (POINT& point : points) point.y = height - point.y;
    return points;
}

struct Mark {
    std::vector<POINT> points;
    COLORREF colour;
};

Mark MarkOf(int shape, int side) {
    const int width = side + side % 2;
    switch (shape) {
        case 1: return {Arrow(width, side), red};
        case 2: return {Triangle(width, side), red};
        case 3: return {Turned(Triangle(width, side), side), blue};
        case 4: return {Turned(Arrow(width, side), side), blue};
        case 5: return {Turned(Triangle(width, side - 2), side - 2), black};
        case 6: return {Triangle(width, side - 2), red};
        case 7: return {Turned(Triangle(width, side - 2), side - 2), red};
    }
    return {};
}

// What shapes are drawn with, as long as it lives.
class ShapeColour {
public:
    ShapeColour(CDC& dc, COLORREF colour) : m_dc(dc), m_pen(PS_SOLID, 1, colour), m_brush(colour) {
        m_formerPen = dc.SelectObject(&m_pen);
        m_formerBrush = dc.SelectObject(&m_brush);
    }
    ~ShapeColour() {
        m_dc.SelectObject(m_formerPen);
        m_dc.SelectObject(m_formerBrush);
    }

private:
    CDC& m_dc;
    CPen m_pen;
    CBrush m_brush;
    CPen* m_formerPen;
    CBrush* m_formerBrush;
};

}  // namespace

void CellPainter::Fill(const CRect& area, COLORREF colour) {
    m_dc.FillSolidRect(area, m_look.enabled || colour == m_look.focus ? colour : disabledCell);
}

void CellPainter::DrawText(const std::string& text, CRect area, UINT format, COLORREF colour) {
    if (text.empty()) return;
    m_dc.SetTextColor(colour);
    m_dc.DrawText(text, &area, format | DT_NOPREFIX);
}

void CellPainter::DrawPushButton(const CRect& area, const std::string& text, UINT format, COLORREF colour, bool pressed) {
    CRect inner = area;
    inner.DeflateRect(1, 1);
    if (m_look.enabled) {
        m_dc.FillSolidRect(area, ESGDIGetColor(ButtonBack));
        m_dc.Draw3dRect(area, ESGDIGetColor(ButtonOuterLight), ESGDIGetColor(ButtonOuterDark));
        const COLORREF light = ESGDIGetColor(ButtonInnerLight), dark = ESGDIGetColor(ButtonInnerDark);
        m_dc.Draw3dRect(inner, pressed ? dark : light, pressed ? light : dark);
    } else {
        m_dc.FillSolidRect(area, ESGDIGetColor(DisabledBack));
        m_dc.Draw3dRect(area, ESGDIGetColor(DisabledOuter), ESGDIGetColor(DisabledOuter));
        m_dc.Draw3dRect(inner, ESGDIGetColor(DisabledInnerLight), ESGDIGetColor(DisabledInnerDark));
    }
    DrawCaption(area, text, format, colour, pressed);
}

void CellPainter::DrawCaption(const CRect& area, const std::string& text, UINT format, COLORREF colour, bool pressed) {
    if (text.empty()) return;
    CRect measured(area.left, area.top, area.left, area.top);
    m_dc.DrawText(text, &measured, format | DT_CALCRECT);
    CRect place(area.left + 1, area.top, area.right - 2, area.top + measured.Height());
    place.OffsetRect(0, (area.Height() - measured.Height() + 3) / 2 - 1 + pressed);
    if (m_look.enabled) return DrawText(text, place, format, colour);

    CRect shadow = place;
    shadow.OffsetRect(1, 1);
    DrawText(text, shadow, format, ESGDIGetColor(DisabledShadow));
    DrawText(text, place, format, ESGDIGetColor(DisabledText));
}

void CellPainter::DrawFlatButton(const CRect& face, const std::string& text, COLORREF colour, COLORREF around, bool hovered,
                                 bool pressed) {
    m_dc.FillSolidRect(face, hovered ? flatButtonHover : white);
    DrawLine(face.left + 2, face.top, face.right - 2, face.top + 1, flatButtonEdge);
    DrawLine(face.left, face.top + 2, face.left + 1, face.bottom - 2, flatButtonEdge);
    DrawLine(face.right - 1, face.top + 3, face.right, face.bottom - 2, flatButtonEdge);
    DrawLine(face.left + 2, face.bottom - 1, face.right - 2, face.bottom, flatButtonEdge);
    RoundCorners(face, around, hovered);
    DrawCaption(face, text, DT_CENTER | DT_VCENTER | DT_SINGLELINE, hovered ? white : colour, pressed);
}

void CellPainter::RoundCorners(const CRect& face, COLORREF around, bool hovered) {
    const int corner = Pixels(3);
    const std::string state = hovered ? "_over.bmp" : "_default.bmp";
    m_images.Draw(m_dc, "flatbtn_lt" + state, face.TopLeft());
    m_images.Draw(m_dc, "flatbtn_rt" + state, {face.right - corner, face.top});
    m_images.Draw(m_dc, "flatbtn_rb" + state, {face.right - corner, face.bottom - corner});
    m_images.Draw(m_dc, "flatbtn_lb" + state, {face.left, face.bottom - corner});

    const int right = face.right - 1, bottom = face.bottom - 1;
    for (CPoint tip : {face.TopLeft(), CPoint(right, face.top), CPoint(face.left, bottom), CPoint(right, bottom)}) {
        m_dc.SetPixel(tip.x, tip.y, around);
        m_dc.SetPixel(tip.x + (tip.x == right ? -1 : 1), tip.y, Darker(around));
        m_dc.SetPixel(tip.x, tip.y + (tip.y == bottom ? -1 : 1), Darker(around));
    }
}

void CellPainter::DrawCheckBox(const CRect& cell, int align, bool checked, bool enabled) {
    const char* file =
        enabled ? (checked ? "check_chk.bmp" : "check_unchk.bmp") : (checked ? "check_dis_chk.bmp" : "check_dis_unchk.bmp");
    m_images.Draw(m_dc, file, CheckBoxArea(cell, align, m_images.SizeOf(file).cy).TopLeft() + CPoint(1, 0));
}

void CellPainter::DrawImage(const CRect& cell, int index, int rowHeight) {
    if (const char* file = CellImageFile(index)) return m_images.DrawCentred(m_dc, file, cell);
    if (index == dotImage) {
        const CPoint centre = cell.CenterPoint();
        const ShapeColour drawn(m_dc, blue);
        const int radius = Pixels(dotRadius);
        m_dc.Ellipse(CRect(centre.x - radius, centre.y - radius, centre.x + radius + 1, centre.y + radius + 1));
        return;
    }
    int side = std::max(m_dc.GetTextMetrics().tmHeight - 5, 0);
    side += side % 2;
    if (index < firstSortMark) return DrawMark({cell.left + 2, cell.top + (rowHeight - side) / 2}, side, index);
    if (index > lastSortMark) return;
    side = std::min(side, Pixels(sortMarkSide));
    DrawMark({cell.right - side - 4, cell.bottom - side - 2}, side, index);
}

void CellPainter::DrawMark(CPoint place, int side, int shape) {
    Mark mark = MarkOf(shape, side);
    if (mark.points.empty()) return;
    for (POINT& point : mark.points) point = place + point;
    const ShapeColour drawn(m_dc, mark.colour);
    m_dc.Polygon(mark.points.data(), static_cast<int>(mark.points.size()));
}
