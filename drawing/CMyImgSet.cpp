/*
 * Fills the four picture slots from the shared bitmaps; each new picture is got before the slot's
 * old one is given back.
 */
#include "drawing/CMyImgSet.h"

void CMyImgSet::LoadButtonImages(const char* normal, const char* down, const char* hover, const char* disabled) {
    const char* names[] = {normal, down, hover, disabled};
    for (std::size_t state = 0; state < m_images.size(); ++state)
        m_images[state].reset(*names[state] ? ESGDIGetBitmap(names[state]) : nullptr);
}
