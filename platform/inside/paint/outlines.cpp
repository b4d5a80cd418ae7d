/*
 * Computes regions in whole pixels, from runs one pixel high or by shifting a region against
 * itself. QRegion::setRects relies on runs sorted downwards, then to the right, without overlap,
 * which is the order the loops make them in.
 */
#include "platform/inside/paint/outlines.h"

#include <algorithm>
#include <cmath>
#include <vector>

QRegion RoundedRegion(const QRect& area, QSize ellipse) {
    const double across = std::clamp(ellipse.width(), 0, std::max(area.width(), 0)) / 2.0;
    const double down = std::clamp(ellipse.height(), 0, std::max(area.height(), 0)) / 2.0;
    std::vector<QRect> rows;
    for (int row = 0; row < area.height(); ++row) {
        // Measured at the pixel's middle. For an 8 by 8 ellipse row 0 gives 0.5, a height of 0.875
        // and an inset of 4 * (1 - 0.484), rounded to 2.
        const double fromEdge = std::min(row, area.height() - 1 - row) + 0.5;
        const double height = fromEdge < down ? 1 - fromEdge / down : 0;
        const int inset = static_cast<int>(std::lround(across * (1 - std::sqrt(1 - height * height))));
        if (2 * inset < area.width()) rows.emplace_back(area.x() + inset, area.y() + row, area.width() - 2 * inset, 1);
    }
    QRegion region;
    region.setRects(rows.data(), static_cast<int>(rows.size()));
    return region;
}

// A pixel is inside if all four shifted copies cover it: a 10 by 10 square with 1 and 1 loses its
// inner 8 by 8.
QRegion BorderOf(const QRegion& region, int width, int height) {
    return region - (region.translated(width, 0) & region.translated(-width, 0) & region.translated(0, height) &
                     region.translated(0, -height));
}

QRegion ShapeOf(const QImage& picture, QRgb transparent) {
    std::vector<QRect> runs;
    for (int y = 0; y < picture.height(); ++y) {
        const auto* row = reinterpret_cast<const QRgb*>(picture.constScanLine(y));
        for (int x = 0; x < picture.width(); ++x) {
            // Alpha is masked out, so only the colour decides. Pixels must be 32 bits wide.
            if (((row[x] ^ transparent) & 0xFFFFFF) == 0) continue;
            const int start = x;
            while (x < picture.width() && ((row[x] ^ transparent) & 0xFFFFFF) != 0) ++x;
            runs.emplace_back(start, y, x - start, 1);
        }
    }
    QRegion shape;
    shape.setRects(runs.data(), static_cast<int>(runs.size()));
    return shape;
}
