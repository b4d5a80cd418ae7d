/*
 * Turns measures of the design into pixels of this screen, for layouts and fonts.
 */
#pragma once

#include "common/screen.h"
#include "platform/geometry.h"
#include "platform/paint/gdi.h"
#include "platform/window/CWnd.h"

// Places and sizes that are measured at 100 percent, on this screen.
inline int Pixels(int atFullSize) {
    return MulDiv(atFullSize, GetScreenDpiPercent(), 100);
}

inline CRect PixelRect(int left, int top, int width, int height) {
    // The edges are scaled, not the width, so neighbours still meet: at 125 percent 10 to 20
    // becomes 13 to 25, and the next one starts at 25.
    return {Pixels(left), Pixels(top), Pixels(left + width), Pixels(top + height)};
}

inline void CreateBoldFont(CFont& font, int points) {
    LOGFONT look;
    // Negative asks for the height of the letters without the line's extra space: 9 points at 96
    // dpi give -12.
    look.lfHeight = -MulDiv(points, GetScreenDpi(), 72);
    look.lfWeight = FW_SEMIBOLD;
    font.CreateFontIndirect(look);
}
