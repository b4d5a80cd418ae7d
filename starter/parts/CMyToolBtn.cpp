#include "starter/parts/CMyToolBtn.h"

#include "common/palette.h"
#include "common/pixels.h"
#include "drawing/transparent.h"
#include "platform/controls/CMenu.h"
#include "platform/paint/CDC.h"
#include "starter/parts/folders.h"

#include <algorithm>

namespace {

constexpr COLORREF face = 0x92725C, pointedFace = 0xE7CEC6, white = 0xFFFFFF;
constexpr int focusMargin = 3, captionGap = 6, captionMargin = 3;

}  // namespace

const MessageTable& CMyToolBtn::Messages() const {
    static const MessageTable table = MessageTable().On(WM_DRAWITEM | WM_REFLECT, &CMyToolBtn::OnDrawItem);
    return table;
}

void CMyToolBtn::SetImages(const char* normal, const char* down, const char* hover) {
    m_normal.file = normal;
    m_down.file = down;
    m_hover.file = hover;
    BITMAP size;
    if (ImageOf(m_normal).GetBitmap(&size)) SetWindowPos(nullptr, 0, 0, size.bmWidth, size.bmHeight, SWP_NOMOVE | SWP_NOZORDER);
}

CBitmap& CMyToolBtn::ImageOf(Look& look) {
    if (!look.image.GetSafeHandle()) look.image.LoadFile(ImageFile(look.file));
    return look.image;
}

void CMyToolBtn::ShowCaption(CFont& font) {
    m_captionFont = &font;
    CClientDC dc(this);
    dc.SelectObject(&font);
    const CSize text = dc.GetTextExtent(GetWindowText());
    m_pictureWidth = GetClientRect().Width();
    SetWindowPos(nullptr, 0, 0, m_pictureWidth + Pixels(captionGap) + text.cx + 2 * captionMargin,
                 std::max<int>(GetClientRect().Height(), text.cy + 2 * captionMargin), SWP_NOMOVE | SWP_NOZORDER);
}

void CMyToolBtn::OnDrawItem(WPARAM, LPARAM lParam) {
    const auto& item = *reinterpret_cast<const DRAWITEMSTRUCT*>(lParam);
    const bool isPointed = item.itemState & ODS_HOTLIGHT;
    CRect place = item.rcItem;
    CBitmap& image = ImageOf(item.itemState & ODS_SELECTED ? m_down : isPointed ? m_hover : m_normal);
    if (m_captionFont) return DrawWithCaption(item, image);
    if (image.GetSafeHandle()) {
        DrawTransparentBitmap(*item.dc, &image, place);
    } else {
        item.dc->FillSolidRect(place, isPointed ? pointedFace : face);
        item.dc->SetBkMode(TRANSPARENT);
        item.dc->SetTextColor(white);
        item.dc->DrawText(GetWindowText(), &place, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
    }
    if (!(item.itemState & ODS_FOCUS)) return;
    place.DeflateRect(focusMargin, focusMargin);
    item.dc->DrawFocusRect(place);
}

void CMyToolBtn::DrawWithCaption(const DRAWITEMSTRUCT& item, CBitmap& image) const {
    CDC& dc = *item.dc;
    CRect picture = item.rcItem, text = picture;
    dc.FillSolidRect(text, white);
    BITMAP size;
    if (image.GetBitmap(&size)) picture.top += (picture.Height() - size.bmHeight) / 2;
    DrawTransparentBitmap(dc, &image, picture);

    text.left += m_pictureWidth + Pixels(captionGap);
    dc.SelectObject(m_captionFont);
    dc.SetBkMode(TRANSPARENT);
    dc.SetTextColor(item.itemState & ODS_DISABLED ? GetSysColor(COLOR_GRAYTEXT) : palette::ink);
    dc.DrawText(GetWindowText(), &text, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
    if (item.itemState & ODS_FOCUS) dc.DrawFocusRect(text);
}
