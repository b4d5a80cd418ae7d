/*
 * Opens a device context on a bitmap, and on destruction copies the area back if wanted and
 * selects the former bitmap again. Without a bitmap it stays closed, and the destructor does
 * nothing.
 */
#include "drawing/CESMemDC.h"

CESMemDC::CESMemDC(CDC* target, CBitmap* bitmap, int width, int height, int copyBack)
    : CESMemDC(target, bitmap, CRect(0, 0, width, height), copyBack) {}

CESMemDC::CESMemDC(CDC* target, CBitmap* bitmap, const RECT& area, int copyBack)
    : m_target(target), m_area(area), m_copyBack(copyBack && target) {
    if (!bitmap || !bitmap->GetSafeHandle()) return;
    CreateCompatibleDC(target);
    m_old = SelectObject(bitmap);
}

CESMemDC::~CESMemDC() {
    if (!IsOpen()) return;
    // Has to come first, while the bitmap is still selected.
    if (m_copyBack) m_target->BitBlt(m_area.left, m_area.top, m_area.Width(), m_area.Height(), this, m_area.left, m_area.top);
    SelectObject(m_old);
}
