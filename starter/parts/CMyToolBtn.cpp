#include "starter/parts/CMyToolBtn.h"

#include "drawing/transparent.h"
#include "platform/controls/CMenu.h"
#include "platform/paint/CDC.h"
#include "starter/parts/folders.h"

namespace {

constexpr COLORREF face = 0x92725C, pointedFace = 0xE7CEC6, ink = 0xFFFFFF;
constexpr int focusMargin = 3;

}  // namespace

const MessageTable& CMyToolBtn::Messages() const {
    static const MessageTable table = MessageTable()
                                          .On(WM_DRAWITEM | WM_REFLECT, &CMyToolBtn::OnDrawItem)
                                          .On(WM_MOUSEMOVE, &CMyToolBtn::OnMouseMove)
                                          .On(WM_MOUSELEAVE, &CMyToolBtn::OnMouseLeave);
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

void CMyToolBtn::OnMouseMove() {
    if (!m_isPointed) {
        m_isPointed = TrackMouseEvent(TME_LEAVE);
        Invalidate(FALSE);
    }
    Default();
}

void CMyToolBtn::OnMouseLeave() {
    m_isPointed = false;
    Invalidate(FALSE);
    Default();
}

void CMyToolBtn::OnDrawItem(WPARAM, LPARAM lParam) {
    const auto& item = *reinterpret_cast<const DRAWITEMSTRUCT*>(lParam);
    CRect place = item.rcItem;
    CBitmap& image = ImageOf(item.itemState & ODS_SELECTED ? m_down : m_isPointed ? m_hover : m_normal);
    if (image.GetSafeHandle()) {
        DrawTransparentBitmap(*item.dc, &image, place);
    } else {
        item.dc->FillSolidRect(place, m_isPointed ? pointedFace : face);
        item.dc->SetBkMode(TRANSPARENT);
        item.dc->SetTextColor(ink);
        item.dc->DrawText(GetWindowText(), &place, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
    }
    if (!(item.itemState & ODS_FOCUS)) return;
    place.DeflateRect(focusMargin, focusMargin);
    item.dc->DrawFocusRect(place);
}
