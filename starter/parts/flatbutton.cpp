/*
 * Paints an owner-drawn button from its item state: blue with white text while pressed or hot,
 * otherwise white with black text.
 */
#include "starter/parts/flatbutton.h"

#include "common/palette.h"
#include "platform/controls/CMenu.h"
#include "platform/window/CWnd.h"

namespace {

constexpr COLORREF white = RGB(255, 255, 255), black = RGB(0, 0, 0);

}  // namespace

void DrawFlatButton(const DRAWITEMSTRUCT& item) {
    CDC& dc = *item.dc;
    CRect place = item.rcItem;
    const bool isActive = item.itemState & (ODS_SELECTED | ODS_HOTLIGHT);
    dc.FillSolidRect(place, isActive ? palette::blue : white);
    dc.Draw3dRect(place, palette::line, palette::line);
    dc.SetBkMode(TRANSPARENT);
    dc.SetTextColor(isActive ? white : black);
    dc.DrawText(::GetWindowText(item.hwndItem), &place, DT_CENTER | DT_VCENTER | DT_SINGLELINE | DT_NOPREFIX);
    // Shrunk after the text is drawn, so the focus rectangle lies inside the frame.
    place.DeflateRect(2, 2);
    if (item.itemState & ODS_FOCUS) dc.DrawFocusRect(place);
}
