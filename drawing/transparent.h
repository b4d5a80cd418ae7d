#pragma once

#include "platform/paint/CDC.h"

constexpr COLORREF MAGENTA = RGB(255, 0, 255);  // what is transparent in every picture of the skin

// A whole picture, or what of it the area has room for, at the area's corner.
void DrawTransparentBitmap(CDC& dc, CBitmap* bitmap, const RECT& area);
void TransparentBlit(int height, int width, CDC& dc, int x, int y, const CDC& source);
