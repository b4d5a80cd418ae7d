/*
 * Works out which picture a context draws on and which part of it may change. AimAtBitmap and
 * AimAtWindow set the place and the clip; Open refreshes an outdated window place before it hands
 * out a Canvas.
 */
#include "platform/inside/paint/DrawingState.h"

const PenObject& DrawingState::Pen() const {
    static const PenObject black;
    return now.pen.object ? *now.pen.Get() : black;
}

const BrushObject& DrawingState::Brush() const {
    static const BrushObject white = [] {
        BrushObject brush;
        brush.brush.lbColor = RGB(255, 255, 255);
        return brush;
    }();
    return now.brush.object ? *now.brush.Get() : white;
}

void DrawingState::AimAtBitmap() {
    if (window) return;
    place = {};
    if (now.bitmap.object) {
        place.picture = now.bitmap.Get()->picture;
        place.clip = place.picture->rect();
    }
    UpdateClip();
}

void DrawingState::AimAtWindow() {
    place = PlaceToDraw(window, area);
    layout = layoutStamp;
    UpdateClip();
}

void DrawingState::UpdateClip() {
    clip = place.clip;
    // Both regions count from the context's 0,0, so they move by place.origin before they narrow
    // the clip.
    if (invalid) clip &= invalid->translated(place.origin);
    if (now.clip) clip &= now.clip->translated(place.origin);
}

const QRegion& DrawingState::Clip() {
    // A differing stamp means that the place was looked up under an earlier layout.
    if (window && layout != layoutStamp) AimAtWindow();
    return clip;
}

std::optional<Canvas> DrawingState::Open(const QRect& drawn) {
    Clip();
    if (!place.picture) return std::nullopt;
    const QRect seen = drawn & clip.boundingRect() & place.picture->rect();
    if (seen.isEmpty()) return std::nullopt;
    if (window) ShowDrawn(window, seen);
    return Canvas(*place.picture, clip, seen);
}
