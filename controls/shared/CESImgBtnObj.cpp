#include "controls/shared/CESImgBtnObj.h"

#include "common/letterscale.h"
#include "drawing/transparent.h"

namespace {

CSize SizeOf(const CBitmap* picture) {
    BITMAP size;
    return picture && picture->GetBitmap(&size) ? CSize(size.bmWidth, size.bmHeight) : CSize();
}

}  // namespace

void CESImgBtnObj::LoadImages(const CWnd& control, const char* normal, const char* pressed, const char* hover,
                              const char* disabled) {
    const auto file = [&](const char* name) { return *name ? ImageBesideLetters(control, name) : CString(); };
    m_images.LoadButtonImages(file(normal), file(pressed), file(hover), file(disabled));
}

CSize CESImgBtnObj::GetSize() const {
    return SizeOf(m_images[Normal]);
}

void CESImgBtnObj::Draw(CDC& dc, State state) const {
    CBitmap* picture = m_images[state];
    if (!picture) return;
    const CSize size = SizeOf(picture);
    const CRect place = m_stretch ? m_rect : CRect(CPoint(m_rect.left, m_rect.Height() / 2 - size.cy / 2), size);

    CDC source;
    source.CreateCompatibleDC(&dc);
    Selected selected(source, picture);
    dc.TransparentBlt(place.left, place.top, place.Width(), place.Height(), &source, 0, 0, size.cx, size.cy, MAGENTA);
}
