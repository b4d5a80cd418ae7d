/*
 * Copies pixels from the picture of one context into that of another. Every copy ends in Between,
 * which turns both rectangles into picture coordinates and opens a canvas on the target; the
 * function handed to it decides how pixels are combined. Without a source, a target, a source
 * picture or a canvas, nothing is drawn.
 */
#include "platform/inside/paint/DrawingState.h"
#include "platform/paint/CDC.h"

namespace {

// Copy(canvas, target, source picture, source area), when there is something to copy and a place for it.
template <class Copy>
void Between(DrawingState* source, const RECT& from, DrawingState* target, const RECT& to, Copy copy) {
    if (!source || !target) return;
    // The returned region isn't needed; the call has to come before place is read.
    source->Clip();
    // A reference of its own keeps the source picture alive while the target is opened and drawn
    // into.
    const std::shared_ptr<QImage> picture = source->place.picture;
    if (!picture) return;
    const QRect area = target->InPicture(to);
    if (const auto canvas = target->Open(area)) copy(*canvas, area, *picture, source->InPicture(from));
}

}  // namespace

void CDC::BitBlt(int x, int y, int width, int height, const CDC* source, int sourceX, int sourceY, DWORD operation) {
    // Equal sizes on both sides, so nothing is stretched.
    StretchBlt(x, y, width, height, source, sourceX, sourceY, width, height, operation);
}

void CDC::StretchBlt(int x, int y, int width, int height, const CDC* source, int sourceX, int sourceY, int sourceWidth,
                     int sourceHeight, DWORD operation) {
    Between(source ? source->m_state.get() : nullptr, CRect(CPoint(sourceX, sourceY), CSize(sourceWidth, sourceHeight)),
            m_state.get(), CRect(CPoint(x, y), CSize(width, height)),
            [=](const Canvas& canvas, const QRect& to, const QImage& picture, const QRect& from) {
                canvas.Copy(to, picture, from, operation);
            });
}

void CDC::TransparentBlt(int x, int y, int width, int height, const CDC* source, int sourceX, int sourceY, int sourceWidth,
                         int sourceHeight, COLORREF transparent) {
    Between(source ? source->m_state.get() : nullptr, CRect(CPoint(sourceX, sourceY), CSize(sourceWidth, sourceHeight)),
            m_state.get(), CRect(CPoint(x, y), CSize(width, height)),
            [=](const Canvas& canvas, const QRect& to, const QImage& picture, const QRect& from) {
                // Takes a colour where StretchBlt takes a raster operation; PixelOf converts it
                // from COLORREF first.
                canvas.CopyTransparent(to, picture, from, PixelOf(transparent));
            });
}
