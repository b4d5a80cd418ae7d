#pragma once

#include "drawing/holders.h"

#include <array>

// The pictures of a button: normal, down, hover, disabled.
class CMyImgSet {
public:
    // An empty name leaves its picture out.
    void LoadButtonImages(const char* normal, const char* down, const char* hover, const char* disabled);
    void ReleaseButtonImages() { m_images = {}; }
    CBitmap* operator[](std::size_t state) const { return m_images[state].get(); }

private:
    std::array<SharedBitmap, 4> m_images;
};
