#pragma once

#include "platform/paint/gdi.h"

#include <cstring>

// Fonts are the same when everything about them is.
struct FontKey : LOGFONT {
    explicit FontKey(const LOGFONT& font) : LOGFONT(font) {}

    bool operator==(const FontKey& other) const {
        return std::memcmp(this, &other, offsetof(LOGFONT, lfFaceName)) == 0 &&
               std::strncmp(lfFaceName, other.lfFaceName, LF_FACESIZE) == 0;
    }
};
