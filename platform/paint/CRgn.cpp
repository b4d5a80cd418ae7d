/*
 * Builds regions from rectangles, rounded shapes, polygons or two other regions, and tests points
 * against them. Each successful creation puts a fresh object into m_hObject, so whoever shares the
 * former one keeps it unchanged. A combination with an unknown mode leaves the handle as it was.
 */
#include "platform/inside/paint/objects.h"
#include "platform/inside/paint/outlines.h"

#include <QPolygon>

namespace {

HGDIOBJ Holding(QRegion region) {
    auto object = std::make_shared<RegionObject>();
    object->region = std::move(region);
    return object;
}

}  // namespace

BOOL CRgn::CreateRectRgn(int left, int top, int right, int bottom) {
    // Edges may come in reverse: left 30 and right 10 give a width of -20, which normalized()
    // turns around.
    m_hObject = Holding(QRegion(QRect(left, top, right - left, bottom - top).normalized()));
    return TRUE;
}

BOOL CRgn::CreateRoundRectRgn(int left, int top, int right, int bottom, int ellipseWidth, int ellipseHeight) {
    m_hObject = Holding(RoundedRegion(QtRect({left, top, right, bottom}), QSize(ellipseWidth, ellipseHeight)));
    return TRUE;
}

BOOL CRgn::CreateEllipticRgn(int left, int top, int right, int bottom) {
    return CreateRoundRectRgn(left, top, right, bottom, right - left, bottom - top);
}

BOOL CRgn::CreatePolygonRgn(const POINT* points, int count) {
    QPolygon polygon;
    for (int i = 0; i < count; ++i) polygon << QPoint(points[i].x, points[i].y);
    m_hObject = Holding(QRegion(polygon));
    return TRUE;
}

BOOL CRgn::CombineRgn(const CRgn* first, const CRgn* second, int how) {
    // Both operands are copied out before the handle is replaced, so this region may be one of
    // them.
    const QRegion a = RegionOf(first), b = RegionOf(second);
    switch (how) {
        case RGN_AND: m_hObject = Holding(a & b); break;
        case RGN_OR: m_hObject = Holding(a | b); break;
        case RGN_XOR: m_hObject = Holding(a ^ b); break;
        case RGN_DIFF: m_hObject = Holding(a - b); break;
        case RGN_COPY: m_hObject = Holding(a); break;
        default: return FALSE;
    }
    return TRUE;
}

BOOL CRgn::PtInRegion(int x, int y) const {
    return RegionOf(this).contains(QPoint(x, y));
}
