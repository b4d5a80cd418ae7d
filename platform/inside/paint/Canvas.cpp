/*
 * Changes the pixels of a picture within a clip: fills, lines, and copies with or without
 * stretching. Fills go through ForEachPart, which cuts an area down to the allowed rectangles, and
 * Line is built from fills. Copy and CopyTransparent choose how a source and a target pixel
 * combine, and Transfer walks over the pixels. A source with an alpha channel is blended by
 * QPainter instead when the operation is SRCCOPY.
 */
#include "platform/inside/paint/Canvas.h"

#include "platform/inside/paint/objects.h"
#include "platform/paint/CDC.h"

#include <QPainter>

#include <algorithm>
#include <vector>

namespace {

constexpr QRgb opaque = 0xFF000000;

template <class Change>
void ChangePixels(const Canvas& canvas, const QRect& area, Change change) {
    // bits() detaches a shared image, so the address is taken once, before a pixel is written.
    const PixelRows rows(canvas.Picture());
    canvas.ForEachPart(area, [&](const QRect& part) {
        for (int y = part.top(); y <= part.bottom(); ++y)
            for (int x = part.left(); x <= part.right(); ++x) change(rows[y][x], x, y);
    });
}

int Wrap(int value, int size) {
    // The remainder keeps the sign of value: -3 with size 8 leaves -3, which becomes 5.
    const int rest = value % size;
    return rest < 0 ? rest + size : rest;
}

// Drawn and skipped pixels, in turn.
struct Dashes {
    int drawn, skipped;
};
Dashes DashesOf(UINT style) {
    // Other styles get {1, 0}: step % 1 is 0, so no step is skipped.
    return style == PS_DASH ? Dashes{18, 6} : style == PS_DOT ? Dashes{3, 3} : Dashes{1, 0};
}

// Leaves out what lies outside the source; the target shrinks with it.
void KeepInside(QRect& target, QRect& from, const QRect& source) {
    const QRect inside = from & source;
    if (inside == from) return;
    // Keeps the scale: a source from -10, 20 wide, onto a target at 100, 40 wide, loses 10
    // columns, and the target becomes 120 to 140.
    const auto across = [&](int x) { return target.x() + (x - from.x()) * target.width() / from.width(); };
    const auto down = [&](int y) { return target.y() + (y - from.y()) * target.height() / from.height(); };
    const QPoint corner(across(inside.x()), down(inside.y()));
    const QPoint end(across(inside.x() + inside.width()), down(inside.y() + inside.height()));
    target = QRect(corner, QSize(end.x() - corner.x(), end.y() - corner.y()));
    from = inside;
}

}  // namespace

void Canvas::Fill(const QRect& area, QRgb colour) const {
    const PixelRows rows(m_picture);
    ForEachPart(area, [&](const QRect& part) {
        for (int y = part.top(); y <= part.bottom(); ++y) std::fill_n(rows[y] + part.left(), part.width(), colour | opaque);
    });
}

void Canvas::Fill(const QRect& area, const BrushObject& brush, QPoint patternOrigin) const {
    if (brush.brush.lbStyle == BS_NULL) return;
    if (brush.pattern.isNull()) return Fill(area, PixelOf(brush.brush.lbColor));
    const QImage& pattern = brush.pattern;
    ChangePixels(*this, area, [&](QRgb& pixel, int x, int y) {
        const auto* row = reinterpret_cast<const QRgb*>(pattern.constScanLine(Wrap(y - patternOrigin.y(), pattern.height())));
        pixel = row[Wrap(x - patternOrigin.x(), pattern.width())] | opaque;
    });
}

void Canvas::InvertDots(const QRect& area) const {
    ChangePixels(*this, area, [](QRgb& pixel, int x, int y) {
        // Only the colour bits flip, so a second call restores the picture.
        if ((x + y) & 1) pixel ^= ~opaque;
    });
}

void Canvas::Line(QPoint from, QPoint to, const PenObject& pen, bool lastPoint) const {
    if (pen.pen.lopnStyle == PS_NULL) return;
    const QRgb colour = PixelOf(pen.pen.lopnColor);
    const int width = std::max(pen.pen.lopnWidth.x, 1);
    const int dx = to.x() - from.x(), dy = to.y() - from.y();
    const int steps = std::max(std::abs(dx), std::abs(dy));
    // A pen wider than a pixel is a square drawn along the line, its last point included.
    const int last = lastPoint || width > 1 ? steps : steps - 1;
    // A thin line from a point to itself without its last point draws nothing.
    if (last < 0) return;
    const auto at = [&](int step) {
        const auto along = [&](int distance) {
            // Rounds to the nearest pixel, halves away from zero: distance 3 at step 5 of 10 is
            // (30 + 10) / 20 = 2, and -3 gives -2.
            return steps ? (2 * distance * step + (distance < 0 ? -steps : steps)) / (2 * steps) : 0;
        };
        return QPoint(from.x() + along(dx) - width / 2, from.y() + along(dy) - width / 2);
    };
    const bool solid = pen.pen.lopnStyle == PS_SOLID;
    if (solid && (dx == 0 || dy == 0)) {
        // An upright or level line is one rectangle spanning both end squares.
        const QRect ends = QRect(at(0), QSize(width, width)) | QRect(at(last), QSize(width, width));
        return Fill(ends, colour);
    }
    const Dashes dashes = DashesOf(pen.pen.lopnStyle);
    for (int step = 0; step <= last; ++step)
        if (step % (dashes.drawn + dashes.skipped) < dashes.drawn) Fill(QRect(at(step), QSize(width, width)), colour);
}

template <class Combine>
void Canvas::Transfer(QRect target, const QImage& source, QRect from, Combine combine) const {
    // KeepInside divides by the source's size, so empty or negative sizes leave here; the second
    // test catches a source part wholly outside its picture.
    if (target.isEmpty() || from.isEmpty()) return;
    KeepInside(target, from, source.rect());
    if (target.isEmpty() || from.isEmpty()) return;
    // Within one picture, writing could overtake reading, so the source part is copied out first.
    if (&source == &m_picture) return Transfer(target, source.copy(from), QRect(QPoint(), from.size()), combine);

    const PixelRows rows(m_picture);
    const bool stretched = target.size() != from.size();
    std::vector<int> columns;
    // 4 columns stretched to 8 read 0, 0, 1, 1, 2, 2, 3, 3.
    if (stretched)
        for (int x = 0; x < target.width(); ++x) columns.push_back(from.x() + x * from.width() / target.width());
    ForEachPart(target, [&](const QRect& part) {
        // The clip may cut off the target's left; the source must skip as many pixels to stay
        // aligned.
        const int skipped = part.x() - target.x();
        for (int y = part.top(); y <= part.bottom(); ++y) {
            const int sourceY = from.y() + (y - target.y()) * from.height() / target.height();
            const auto* read = reinterpret_cast<const QRgb*>(source.constScanLine(sourceY));
            QRgb* write = rows[y] + part.x();
            if (stretched) {
                const int* column = columns.data() + skipped;
                for (int x = 0; x < part.width(); ++x) write[x] = combine(write[x], read[column[x]]);
            } else {
                read += from.x() + skipped;
                for (int x = 0; x < part.width(); ++x) write[x] = combine(write[x], read[x]);
            }
        }
    });
}

void Canvas::Copy(QRect target, const QImage& source, QRect from, DWORD operation) const {
    if (operation == SRCCOPY && source.hasAlphaChannel()) {
        QPainter painter(&m_picture);
        painter.setClipRegion(m_clip & m_bounds);
        painter.drawImage(target, source, from);
        return;
    }
    // Inverting or XORing opaque pixels clears their alpha, so it is set again. An operation not
    // listed here leaves the picture as it is.
    switch (operation) {
        case SRCCOPY: return Transfer(target, source, from, [](QRgb, QRgb s) { return s; });
        case NOTSRCCOPY: return Transfer(target, source, from, [](QRgb, QRgb s) { return ~s | opaque; });
        case SRCAND: return Transfer(target, source, from, [](QRgb d, QRgb s) { return (d & s) | opaque; });
        case SRCPAINT: return Transfer(target, source, from, [](QRgb d, QRgb s) { return d | s | opaque; });
        case SRCINVERT: return Transfer(target, source, from, [](QRgb d, QRgb s) { return (d ^ s) | opaque; });
    }
}

void Canvas::CopyTransparent(QRect target, const QImage& source, QRect from, QRgb transparent) const {
    if (source.hasAlphaChannel()) return Copy(target, source, from, SRCCOPY);
    // Alpha is set on both sides so that only the colours are compared.
    const QRgb key = transparent | opaque;
    Transfer(target, source, from, [key](QRgb d, QRgb s) { return (s | opaque) == key ? d : s | opaque; });
}
