/*
 * Runs the callback with a painter on the context's picture, or not at all when there is no state
 * or no canvas opens.
 */
#include "platform/inside/paint/qtpainting.h"

#include "platform/inside/paint/DrawingState.h"

void PaintWithQt(CDC& dc, const RECT& area, const std::function<void(QPainter& painter)>& paint) {
    DrawingState* state = DrawingAccess::State(dc);
    if (!state) return;
    const auto canvas = state->Open(state->InPicture(area));
    if (!canvas) return;
    QPainter painter(&canvas->Picture());
    // Set before the shift, because the clip is in the picture's coordinates.
    painter.setClipRegion(state->clip & state->InPicture(area));
    painter.translate(state->Origin());
    paint(painter);
}
