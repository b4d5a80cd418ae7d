#include "uibase/drawing/transparent.h"

void DrawTransparentBitmap(CDC& dc, CBitmap* bitmap, const RECT& area, COLORREF transparent) {
    CDC picture;
    picture.CreateCompatibleDC(&dc);
    CBitmap* old = picture.SelectObject(bitmap);
    TransparentBlit(area.bottom - area.top, area.right - area.left, dc, area.left, area.top, picture, transparent);
    picture.SelectObject(old);
}

void TransparentBlit(int height, int width, CDC& dc, int x, int y, const CDC& source, COLORREF transparent) {
    dc.TransparentBlt(x, y, width, height, &source, 0, 0, width, height, transparent);
}
