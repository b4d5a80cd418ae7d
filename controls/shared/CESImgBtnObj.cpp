#include "controls/shared/CESImgBtnObj.h"

#include "controls/gdi/Paintkit.h"

namespace {

constexpr COLORREF Magenta = RGB(255, 0, 255);

}  // namespace

CESImgBtnObj::~CESImgBtnObj() {
    for (CBitmap* image : m_images) ESGDIDeleteBitmap(image);
}

void CESImgBtnObj::LoadImages(const char* normal, const char* pressed, const char* hover, const char* disabled) {
    const std::array names{normal, pressed, hover, disabled};
    for (std::size_t state = 0; state < names.size(); ++state) {
        if (!*names[state]) continue;
        ESGDIDeleteBitmap(m_images[state]);
        m_images[state] = ESGDIGetBitmap(names[state]);
    }
}

CSize CESImgBtnObj::GetSize() const {
    BITMAP size;
    return m_images[Normal] && m_images[Normal]->GetBitmap(&size) ? CSize(size.bmWidth, size.bmHeight) : CSize();
}

void CESImgBtnObj::Draw(CDC* dc, State state) const {
    BITMAP size;
    CBitmap* image = m_images[state];
    if (!image || !image->GetBitmap(&size)) return;

    CDC source;
    source.CreateCompatibleDC(dc);
    CBitmap* before = source.SelectObject(image);
    const CRect place =
        m_stretch ? m_rect
                  : CRect(CPoint(m_rect.left, m_rect.Height() / 2 - size.bmHeight / 2), CSize(size.bmWidth, size.bmHeight));
    dc->TransparentBlt(place.left, place.top, place.Width(), place.Height(), &source, 0, 0, size.bmWidth, size.bmHeight, Magenta);
    source.SelectObject(before);
}
