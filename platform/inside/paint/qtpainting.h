#pragma once

#include "platform/paint/CDC.h"

#include <QPainter>

#include <functional>

// Lets Qt draw into a context (private to the layer): in the context's own coordinates, clipped as it is.
void PaintWithQt(CDC& dc, const RECT& area, const std::function<void(QPainter& painter)>& paint);
