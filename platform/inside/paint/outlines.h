#pragma once

#include <QImage>
#include <QRegion>

// Shapes in whole pixels (private to the layer).

// A rectangle whose corners are quarters of an ellipse; an ellipse, when that fills it.
QRegion RoundedRegion(const QRect& area, QSize ellipse);

// The outermost pixels of a region.
QRegion BorderOf(const QRegion& region, int width, int height);

// What a picture shows besides its transparent colour.
QRegion ShapeOf(const QImage& picture, QRgb transparent);
