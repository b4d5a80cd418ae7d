/*
 * Keeps one bitmap for as long as the wanted size stays the same and replaces it otherwise.
 */
#include "drawing/CSizedBitmap.h"

int CSizedBitmap::EnsureSize(const CDC* dc, int width, int height) {
    m_changed = false;
    if (width == m_width && height == m_height) return TRUE;
    DeleteObject();
    m_changed = CreateCompatibleBitmap(dc, width, height);
    // A failure leaves 0 by 0, so the next call with a real size tries again.
    m_width = m_changed ? width : 0;
    m_height = m_changed ? height : 0;
    return m_changed;
}
