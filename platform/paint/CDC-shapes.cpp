/*
 * Draws lines, shapes and fills: coordinates get the context's origin added, a canvas is opened
 * for the area that will be touched, and the drawing happens there. Ellipses, polygon interiors
 * and region frames all become regions for FillRegion, which adds the origin itself and so must be
 * given logical ones. Polylines and polygon outlines are built from MoveTo and LineTo, which share
 * the current position in the state. If no canvas can be opened, nothing is drawn.
 */
#include "platform/inside/paint/DrawingState.h"
#include "platform/inside/paint/outlines.h"
#include "platform/paint/CDC.h"

#include <QPolygon>

namespace {

// The area a line can touch. Half the pen's width lies on either side, and one pixel more covers
// rounding and pens of width 0: a width of 3 gives a reach of 2.
QRect Between(QPoint a, QPoint b, int penWidth) {
    const int reach = penWidth / 2 + 1;
    return QRect(QPoint(std::min(a.x(), b.x()), std::min(a.y(), b.y())), QPoint(std::max(a.x(), b.x()), std::max(a.y(), b.y())))
        .adjusted(-reach, -reach, reach, reach);
}

// One canvas serves the bounding rectangle, but only the region's own parts are filled, so its
// gaps stay untouched.
void FillRegion(DrawingState& state, const QRegion& region, const BrushObject& brush) {
    const QRegion area = region.translated(state.Origin());
    if (const auto canvas = state.Open(area.boundingRect()))
        for (const QRect& part : area) canvas->Fill(part, brush, state.place.origin);
}

// The outline is drawn over the fill, as a border region filled with the pen's colour. A pen width
// of 0 counts as 1, and PS_NULL leaves only the fill; no other pen style makes a difference here.
void FillAndOutline(DrawingState& state, const QRegion& region) {
    FillRegion(state, region, state.Brush());
    const LOGPEN& pen = state.Pen().pen;
    if (pen.lopnStyle == PS_NULL) return;
    BrushObject ink;
    ink.brush.lbColor = pen.lopnColor;
    const int width = std::max(pen.lopnWidth.x, 1);
    FillRegion(state, BorderOf(region, width, width), ink);
}

}  // namespace

CPoint CDC::MoveTo(int x, int y) {
    if (!m_state) return {};
    // The position is kept without the origin, so a later change of the origin moves the start of
    // the next line too.
    const QPoint previous = std::exchange(m_state->now.position, QPoint(x, y));
    return {previous.x(), previous.y()};
}

void CDC::LineTo(int x, int y) {
    if (!m_state) return;
    // The position moves on even if nothing can be drawn. With the origin at (10, 10) and the
    // position at (0, 0), LineTo(5, 0) draws from (10, 10) to (15, 10).
    const QPoint from = std::exchange(m_state->now.position, QPoint(x, y)) + m_state->Origin(),
                 to = QPoint(x, y) + m_state->Origin();
    const PenObject& pen = m_state->Pen();
    if (const auto canvas = m_state->Open(Between(from, to, pen.pen.lopnWidth.x))) canvas->Line(from, to, pen, false);
}

void CDC::Polyline(const POINT* points, int count) {
    // LineTo moves the current position, so the old one is remembered and put back at the end. A
    // single point draws nothing.
    const CPoint position = count > 0 ? MoveTo(points[0]) : CPoint();
    for (int i = 1; i < count; ++i) LineTo(points[i]);
    if (count > 0) MoveTo(position);
}

void CDC::Polygon(const POINT* points, int count) {
    if (!m_state || count < 2) return;
    QPolygon polygon;
    for (int i = 0; i < count; ++i) polygon << QPoint(points[i].x, points[i].y);
    FillRegion(*m_state, QRegion(polygon), m_state->Brush());
    Polyline(points, count);
    // Polyline leaves the figure open: A, B, C gives A-B and B-C, and this adds C-A.
    const POINT closing[] = {points[count - 1], points[0]};
    Polyline(closing, 2);
}

void CDC::Rectangle(const RECT& rect) {
    if (!m_state) return;
    const QRect area = m_state->InPicture(rect);
    const auto canvas = m_state->Open(area);
    if (!canvas) return;
    canvas->Fill(area, m_state->Brush(), m_state->place.origin);
    const PenObject& pen = m_state->Pen();
    // The corners of a QRect are pixels inside it: an area 10 wide from 0 has its right side at 9.
    // The first corner is repeated to close the outline.
    const QPoint corners[] = {area.topLeft(), area.topRight(), area.bottomRight(), area.bottomLeft(), area.topLeft()};
    for (int i = 0; i < 4; ++i) canvas->Line(corners[i], corners[i + 1], pen, false);
}

void CDC::Ellipse(const RECT& rect) {
    // Corners as large as the whole rectangle meet in the middle of its sides, which makes an
    // ellipse.
    if (m_state) FillAndOutline(*m_state, RoundedRegion(QtRect(rect), QtRect(rect).size()));
}

void CDC::SetPixel(int x, int y, COLORREF colour) {
    FillSolidRect({x, y, x + 1, y + 1}, colour);
}

COLORREF CDC::GetPixel(int x, int y) const {
    if (!m_state) return CLR_NONE;
    const QPoint place = m_state->Origin() + QPoint(x, y);
    // The clip is tested first, so no pixel outside it is read.
    return m_state->Clip().contains(place) ? ColourOf(m_state->place.picture->pixel(place)) : CLR_NONE;
}

void CDC::FillRect(const RECT& rect, const CBrush* brush) {
    const auto* object = ObjectOf<BrushObject>(brush);
    if (!m_state || !object) return;
    const QRect area = m_state->InPicture(rect);
    if (const auto canvas = m_state->Open(area)) canvas->Fill(area, *object, m_state->place.origin);
}

void CDC::FillSolidRect(const RECT& rect, COLORREF colour) {
    if (!m_state) return;
    const QRect area = m_state->InPicture(rect);
    if (const auto canvas = m_state->Open(area)) canvas->Fill(area, PixelOf(colour));
}

void CDC::FrameRect(const RECT& rect, const CBrush* brush) {
    CRgn region;
    region.CreateRectRgn(rect.left, rect.top, rect.right, rect.bottom);
    FrameRgn(&region, brush, 1, 1);
}

void CDC::FillRgn(const CRgn* region, const CBrush* brush) {
    const auto* object = ObjectOf<BrushObject>(brush);
    if (m_state && object) FillRegion(*m_state, RegionOf(region), *object);
}

void CDC::FrameRgn(const CRgn* region, const CBrush* brush, int width, int height) {
    const auto* object = ObjectOf<BrushObject>(brush);
    if (m_state && object) FillRegion(*m_state, BorderOf(RegionOf(region), width, height), *object);
}

// The first two lines stop a pixel short, leaving the top right and bottom left corners to
// bottomRight. For {0, 0, 10, 10} topLeft covers 0 to 8 along the top and the left, and
// bottomRight the whole of column 9 and row 9.
void CDC::Draw3dRect(const RECT& rect, COLORREF topLeft, COLORREF bottomRight) {
    FillSolidRect({rect.left, rect.top, rect.right - 1, rect.top + 1}, topLeft);
    FillSolidRect({rect.left, rect.top, rect.left + 1, rect.bottom - 1}, topLeft);
    FillSolidRect({rect.right - 1, rect.top, rect.right, rect.bottom}, bottomRight);
    FillSolidRect({rect.left, rect.bottom - 1, rect.right, rect.bottom}, bottomRight);
}

void CDC::DrawFocusRect(const RECT& rect) {
    if (!m_state || CRect(rect).IsRectEmpty()) return;
    const QRect area = m_state->InPicture(rect);
    const auto canvas = m_state->Open(area);
    if (!canvas) return;
    // Each pixel of the frame must be inverted just once, since a second time would undo it; so
    // the strips don't overlap. For 4 x 3 they hold 4, 2, 3 and 1 pixels, together the 10 of the
    // frame. The conditions below keep a frame one pixel high or wide from being inverted twice.
    canvas->InvertDots(QRect(area.left(), area.top(), area.width(), 1));
    canvas->InvertDots(QRect(area.left(), area.top() + 1, 1, area.height() - 1));
    if (area.height() > 1) canvas->InvertDots(QRect(area.left() + 1, area.bottom(), area.width() - 1, 1));
    if (area.width() > 1) canvas->InvertDots(QRect(area.right(), area.top() + 1, 1, area.height() - 2));
}
