#include "platform/controls/CImageList.h"

#include "platform/inside/controls/DragImage.h"

#include <algorithm>

namespace {

std::unique_ptr<DragImage> dragged;

}  // namespace

BOOL CImageList::Create(int width, int height) {
    DeleteImageList();
    m_size = {width, height};
    return width > 0 && height > 0;
}

void CImageList::DeleteImageList() {
    m_pictures.clear();
}

int CImageList::Add(const CBitmap* bitmap, COLORREF transparent) {
    BITMAP size;
    if (!bitmap || !bitmap->GetBitmap(&size) || m_size.cx <= 0) return -1;
    const int first = GetImageCount();
    CDC whole, part;
    whole.CreateCompatibleDC(nullptr);
    part.CreateCompatibleDC(nullptr);
    whole.SelectObject(const_cast<CBitmap*>(bitmap));
    for (int x = 0; x == 0 || x + m_size.cx <= size.bmWidth; x += m_size.cx) {
        const int width = std::min<int>(m_size.cx, size.bmWidth), height = std::min<int>(m_size.cy, size.bmHeight);
        auto picture = std::make_shared<CBitmap>();
        picture->CreateCompatibleBitmap(&whole, width, height);
        part.SelectObject(picture.get());
        part.BitBlt(0, 0, width, height, &whole, x, 0);
        m_pictures.push_back({std::move(picture), transparent});
    }
    return first;
}

void CImageList::Draw(CDC& dc, int image, POINT place) const {
    if (image < 0 || image >= GetImageCount()) return;
    const Picture& picture = m_pictures[image];
    BITMAP size;
    picture.bitmap->GetBitmap(&size);
    CDC source;
    source.CreateCompatibleDC(&dc);
    source.SelectObject(picture.bitmap.get());
    if (picture.transparent == CLR_NONE)
        dc.BitBlt(place.x, place.y, size.bmWidth, size.bmHeight, &source, 0, 0);
    else
        dc.TransparentBlt(place.x, place.y, size.bmWidth, size.bmHeight, &source, 0, 0, size.bmWidth, size.bmHeight,
                          picture.transparent);
}

BOOL CImageList::BeginDrag(int image, CPoint hotSpot) {
    if (image < 0 || image >= GetImageCount()) return FALSE;
    const Picture& picture = m_pictures[image];
    dragged = std::make_unique<DragImage>(picture.bitmap, picture.transparent, hotSpot);
    return TRUE;
}

BOOL CImageList::DragEnter(CWnd* lockWindow, CPoint place) {
    if (dragged) dragged->Enter(lockWindow, place);
    return dragged != nullptr;
}

BOOL CImageList::DragMove(CPoint place) {
    if (dragged) dragged->Move(place);
    return dragged != nullptr;
}

BOOL CImageList::DragShowNolock(BOOL show) {
    if (dragged) dragged->Show(show != FALSE);
    return dragged != nullptr;
}

BOOL CImageList::DragLeave(CWnd*) {
    return DragShowNolock(FALSE);
}

void CImageList::EndDrag() {
    dragged.reset();
}
