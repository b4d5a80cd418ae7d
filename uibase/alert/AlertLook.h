#pragma once

#include "platform/geometry.h"

// The sizes that a user may choose for the pop-up, in pixels at 100 percent.
struct AlertLook {
    char size;  // as GetReceptionSize
    int width, height;
    int band;  // across the top: what happens, and at which line
    int picture;
    int namePoints;   // a long name gets smaller, then goes on in a second line
    int detailLines;  // company and memo
};
const AlertLook& AlertLookFor(char size);

namespace alertlook {

constexpr int margin = 14, gap = 6, buttonWidth = 74, buttonHeight = 28, closeSize = 20;

int Scaled(int pixels);  // for this screen
CRect Scaled(int left, int top, int width, int height);

}  // namespace alertlook
