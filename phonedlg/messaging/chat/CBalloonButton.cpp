#include "phonedlg/messaging/chat/CBalloonButton.h"

#include "common/pixels.h"
#include "drawing/holders.h"
#include "platform/system/paths.h"

#include <utility>

namespace {

constexpr COLORREF white = RGB(255, 255, 255), frame = RGB(33, 33, 33), hoveredFace = RGB(180, 190, 210),
                   hoveredFrame = RGB(10, 35, 105);
constexpr int width = 120, height = 100, thumbnailWidth = 90, thumbnailHeight = 75, top = 6;

}  // namespace

CSize CBalloonButton::Size() {
    return {Pixels(width), Pixels(height)};
}

void CBalloonButton::Draw(CDC& dc, CPoint corner, State state) const {
    const bool isLit = state != Normal;
    CRect box(corner, Size());
    if (state == Hovered) box.OffsetRect(-2, -2);
    dc.FillSolidRect(box, isLit ? hoveredFrame : frame);
    box.DeflateRect(2, 2);
    dc.FillSolidRect(box, isLit ? hoveredFace : white);
    DrawThumbnail(dc, box);
    const CString& path = m_picture.file.IsEmpty() ? m_picture.address : m_picture.file;
    CRect name(box.left + 2, box.top + Pixels(top + thumbnailHeight), box.right - 2, box.bottom);
    dc.SetTextColor(frame);
    dc.DrawText(FileNameOf(path), &name, DT_CENTER | DT_VCENTER | DT_SINGLELINE | DT_NOPREFIX | DT_END_ELLIPSIS);
}

void CBalloonButton::DrawThumbnail(CDC& dc, const CRect& box) const {
    const CSize room(Pixels(thumbnailWidth), Pixels(thumbnailHeight));
    if (!std::exchange(m_isRead, true) && !m_picture.file.IsEmpty()) m_thumbnail.LoadFile(m_picture.file, room);
    CRect place(CPoint(box.left + (box.Width() - room.cx) / 2, box.top + Pixels(top) - 2), room);
    BITMAP size;
    if (!m_thumbnail.GetBitmap(&size)) {
        dc.DrawText("이미지 보기", &place, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
        return;
    }
    CDC picture;
    picture.CreateCompatibleDC(&dc);
    const Selected selected(picture, &m_thumbnail);
    dc.BitBlt(place.left + (place.Width() - size.bmWidth) / 2, place.top + (place.Height() - size.bmHeight) / 2, size.bmWidth,
              size.bmHeight, &picture, 0, 0);
}
