/*
 * Finds the pop-up's measures by their letter and scales pixels to the screen.
 */
#include "uibase/alert/AlertLook.h"

#include "common/screen.h"

#include <algorithm>

const AlertLook& AlertLookFor(char size) {
    static constexpr AlertLook looks[] = {
        {'L', 342, 206, 36, 48, 15, 3},
        {'M', 342, 152, 32, 48, 12, 0},
        {'S', 342, 130, 28, 0, 10, 0},
    };
    // An unknown letter gets the first look, 'L'.
    const auto* found = std::ranges::find(looks, size, &AlertLook::size);
    return found == std::end(looks) ? looks[0] : *found;
}

namespace alertlook {

int Scaled(int pixels) {
    // Fractions are cut off: 15 at 125 percent gives 18.
    return pixels * GetScreenDpiPercent() / 100;
}

CRect Scaled(int left, int top, int width, int height) {
    // Scales the edges, not the width, so that rectangles which touch at 100 percent still touch
    // at others.
    return {Scaled(left), Scaled(top), Scaled(left + width), Scaled(top + height)};
}

}  // namespace alertlook
