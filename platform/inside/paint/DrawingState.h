#pragma once

#include "platform/inside/paint/Canvas.h"
#include "platform/inside/paint/FontFace.h"
#include "platform/inside/paint/objects.h"
#include "platform/inside/window/Surface.h"
#include "platform/paint/CDC.h"

#include <optional>
#include <vector>

// An object selected into a context, and what it stood for at that moment.
template <class Holder, class Object>
struct Selected {
    Holder* holder = nullptr;
    HGDIOBJ object;

    Holder* Select(Holder* next) {
        object = next ? next->GetSafeHandle() : nullptr;
        return std::exchange(holder, next);
    }
    const Object* Get() const { return static_cast<const Object*>(object.get()); }
};

// Where a context draws and with what (private to the layer).
struct DrawingState {
    // What SaveDC keeps.
    struct Attributes {
        Selected<CPen, PenObject> pen;
        Selected<CBrush, BrushObject> brush;
        Selected<CFont, FontObject> font;
        Selected<CBitmap, BitmapObject> bitmap;
        COLORREF textColour = RGB(0, 0, 0);
        COLORREF backColour = RGB(255, 255, 255);
        int backMode = OPAQUE;
        QPoint viewport;
        QPoint position;
        std::optional<QRegion> clip;  // from the context's 0,0
    };
    Attributes now;
    std::vector<Attributes> saved;

    HWND window = nullptr;  // none: a memory context, or the screen for measuring
    WindowArea area = WindowArea::Client;
    std::optional<QRegion> invalid;  // while painting: the part to paint, from the context's 0,0
    DrawingPlace place;
    unsigned layout = 0;
    QRegion clip;  // what may change of the picture

    const PenObject& Pen() const;
    const BrushObject& Brush() const;
    const FontFace& Face() const { return now.font.object ? *now.font.Get()->face : FontFace::System(); }

    void AimAtBitmap();
    void AimAtWindow();
    void UpdateClip();
    const QRegion& Clip();  // after windows have moved, too

    QPoint Origin() const { return place.origin + now.viewport; }  // of the caller's coordinates, in the picture
    QRect InPicture(const RECT& rect) const { return QtRect(rect).translated(Origin()); }

    // What to draw an area of the picture on; none when nothing of it can be seen.
    std::optional<Canvas> Open(const QRect& area);
};

// Lends the layer's other sources what a context holds.
struct DrawingAccess {
    static DrawingState* State(const CDC& dc) { return dc.m_state.get(); }
};
