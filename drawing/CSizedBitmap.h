#pragma once

#include "platform/paint/gdi.h"

// What a window paints into before it shows; made anew only when the size changes.
class CSizedBitmap : public CBitmap {
public:
    int EnsureSize(const CDC* dc, int width, int height);  // 0: could not be made
    bool HasChanged() const { return m_changed; }          // the last EnsureSize made a new one

private:
    int m_width = 0;
    int m_height = 0;
    bool m_changed = false;
};
