/*
 * Defines the data behind drawing handles and the ways to reach it, and converts colours and
 * rectangles between the system's form and Qt's. The common base has a virtual destructor, so an
 * object can be deleted through it.
 */
#pragma once

#include "platform/paint/gdi.h"

#include <QImage>
#include <QRegion>

// What stands behind the handles of pens, brushes and the like (private to the layer).

struct GdiObject {
    virtual ~GdiObject() = default;
};

struct PenObject : GdiObject {
    LOGPEN pen;
};

struct BrushObject : GdiObject {
    LOGBRUSH brush;
    QImage pattern;
};

class FontFace;
struct FontObject : GdiObject {
    LOGFONT font;
    const FontFace* face = nullptr;
};

struct BitmapObject : GdiObject {
    std::shared_ptr<QImage> picture;
};

struct RegionObject : GdiObject {
    QRegion region;
};

// The cast isn't checked: Object must be the type that the holder was made with. The pointer is
// borrowed and lasts only as long as the object behind the handle.
template <class Object>
const Object* ObjectOf(const CGdiObject* holder) {
    return holder ? static_cast<const Object*>(holder->GetSafeHandle().get()) : nullptr;
}

// Null for a bitmap without contents.
inline const QImage* PictureOf(const CBitmap* bitmap) {
    const auto* object = ObjectOf<BitmapObject>(bitmap);
    return object ? object->picture.get() : nullptr;
}
// No region and an empty one look the same to the caller.
inline QRegion RegionOf(const CRgn* region) {
    const auto* object = ObjectOf<RegionObject>(region);
    return object ? object->region : QRegion();
}

// A region made of Qt's.
struct RegionHolder : CRgn {
    explicit RegionHolder(QRegion region) {
        auto object = std::make_shared<RegionObject>();
        object->region = std::move(region);
        m_hObject = std::move(object);
    }
};

// COLORREF has red in its lowest byte, QRgb has blue there: 0x0000FF becomes 0xFFFF0000, fully
// opaque.
constexpr QRgb PixelOf(COLORREF colour) {
    return qRgb(GetRValue(colour), GetGValue(colour), GetBValue(colour));
}
constexpr COLORREF ColourOf(QRgb pixel) {
    return RGB(qRed(pixel), qGreen(pixel), qBlue(pixel));
}
inline QRect QtRect(const RECT& rect) {
    return QRect(rect.left, rect.top, rect.right - rect.left, rect.bottom - rect.top);
}
// QRect's own right() and bottom() name the last pixel, one less than CRect needs.
inline CRect RectOf(const QRect& rect) {
    return CRect(rect.x(), rect.y(), rect.x() + rect.width(), rect.y() + rect.height());
}
