#include "phonedlg/messaging/CListImageCtrl.h"

#include "common/palette.h"
#include "common/pixels.h"
#include "drawing/holders.h"
#include "platform/system/paths.h"
#include "store/process.h"

namespace {

constexpr int side = 100, gap = 3;
constexpr COLORREF white = RGB(255, 255, 255), frame = RGB(192, 192, 192);

}  // namespace

const MessageTable& CListImageCtrl::Messages() const {
    static const MessageTable table = MessageTable().On(WM_PAINT, &CListImageCtrl::OnPaint);
    return table;
}

void CListImageCtrl::Show(const MessagePictures& pictures) {
    m_thumbnails.clear();
    for (const MessagePicture& picture : pictures) {
        Thumbnail& thumbnail = m_thumbnails.emplace_back();
        const CString& path = picture.file.IsEmpty() ? picture.address : picture.file;
        thumbnail.name = FileNameOf(path);
        thumbnail.picture.LoadFile(picture.file, {Pixels(side - 2), Pixels(side - 2)});
    }
    Invalidate();
}

void CListImageCtrl::OnPaint() {
    CPaintDC dc(this);
    const CRect area = GetClientRect();
    dc.FillSolidRect(area, white);
    dc.Draw3dRect(area, palette::line, palette::line);
    const SharedFont font(ESGDIGetNameFont(m_hWnd, GetDefaultFontName(), 8, FW_NORMAL));
    const Selected selected(dc, font.get());
    dc.SetBkMode(TRANSPARENT);
    dc.SetTextColor(palette::ink);
    int left = Pixels(gap);
    for (const Thumbnail& thumbnail : m_thumbnails) {
        Draw(dc, thumbnail, left);
        left += Pixels(side + gap);
    }
}

void CListImageCtrl::Draw(CDC& dc, const Thumbnail& thumbnail, int left) const {
    const CRect place(CPoint(left, Pixels(gap)), CSize(Pixels(side), Pixels(side)));
    dc.Draw3dRect(place, frame, frame);
    BITMAP size;
    CDC picture;
    picture.CreateCompatibleDC(&dc);
    CBitmap shown = thumbnail.picture;
    const bool isHere = shown.GetBitmap(&size) != 0;
    const Selected selected(picture, isHere ? &shown : nullptr);
    if (isHere)
        dc.BitBlt(place.left + (place.Width() - size.bmWidth) / 2, place.top + (place.Height() - size.bmHeight) / 2, size.bmWidth,
                  size.bmHeight, &picture, 0, 0);
    CRect name(place.left, place.bottom, place.right, GetClientRect().bottom);
    dc.DrawText(thumbnail.name, &name, DT_CENTER | DT_VCENTER | DT_SINGLELINE | DT_NOPREFIX | DT_END_ELLIPSIS);
}
