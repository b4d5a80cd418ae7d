#pragma once

#include "platform/types.h"

#include <QImage>
#include <QRegion>

struct PenObject;
struct BrushObject;

// The rows of a picture, reached without a check for each.
struct PixelRows {
    explicit PixelRows(QImage& picture) : bits(reinterpret_cast<QRgb*>(picture.bits())), stride(picture.bytesPerLine() / 4) {}
    QRgb* operator[](int y) const { return bits + y * stride; }
    QRgb* bits;
    qsizetype stride;
};

// A picture and the part of it that may change (private to the layer). All places are pixels of the picture.
class Canvas {
public:
    Canvas(QImage& picture, const QRegion& clip, const QRect& bounds) : m_picture(picture), m_clip(clip), m_bounds(bounds) {}

    QImage& Picture() const { return m_picture; }

    // Use(QRect) for each part of the area that may change.
    template <class Use>
    void ForEachPart(const QRect& area, Use use) const {
        const QRect wanted = area & m_bounds;
        if (wanted.isEmpty()) return;
        for (const QRect& allowed : m_clip) {
            const QRect part = allowed & wanted;
            if (!part.isEmpty()) use(part);
        }
    }

    void Fill(const QRect& area, QRgb colour) const;
    void Fill(const QRect& area, const BrushObject& brush, QPoint patternOrigin) const;
    void InvertDots(const QRect& area) const;                                       // every other pixel
    void Line(QPoint from, QPoint to, const PenObject& pen, bool lastPoint) const;  // straight, in pixels

    // Stretched where the sizes differ; pixels of the transparent colour are left out.
    void Copy(QRect target, const QImage& source, QRect from, DWORD operation) const;
    void CopyTransparent(QRect target, const QImage& source, QRect from, QRgb transparent) const;

private:
    template <class Combine>
    void Transfer(QRect target, const QImage& source, QRect from, Combine combine) const;

    QImage& m_picture;
    const QRegion& m_clip;
    QRect m_bounds;
};
