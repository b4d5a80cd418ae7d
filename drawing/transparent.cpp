/*
 * Copies a picture at its own size, never stretched, leaving out its MAGENTA pixels.
 */
#include "drawing/transparent.h"

#include <algorithm>

void DrawTransparentBitmap(CDC& dc, CBitmap* bitmap, const RECT& area) {
    BITMAP size;
    bitmap->GetBitmap(&size);
    CDC picture;
    picture.CreateCompatibleDC(&dc);
    CBitmap* old = picture.SelectObject(bitmap);
    // The smaller size wins: of a picture 20 wide, an area 15 wide shows the left 15. The height
    // comes before the width here.
    TransparentBlit(std::min(area.bottom - area.top, size.bmHeight), std::min(area.right - area.left, size.bmWidth), dc, area.left,
                    area.top, picture);
    picture.SelectObject(old);
}

void TransparentBlit(int height, int width, CDC& dc, int x, int y, const CDC& source) {
    dc.TransparentBlt(x, y, width, height, &source, 0, 0, width, height, MAGENTA);
}
