#include "common/CMyPopup.h"

#include "platform/window/CWnd.h"

namespace {

struct Look {
    COLORREF background;
    COLORREF text;
    int lift;  // of the text
};
constexpr Look plain{0xE4E4E4, 0x000000, 0}, selected{0xFFFFFF, 0xC5130C, 1};
constexpr COLORREF grey = 0x808080, white = 0xFFFFFF, black = 0x000000;
constexpr int roomBesideText = 30;
constexpr UINT lineFormat = DT_SINGLELINE | DT_VCENTER | DT_NOCLIP;

const CInfoMenuData& DataOf(std::uintptr_t itemData) {
    return *reinterpret_cast<const CInfoMenuData*>(itemData);
}

void DrawSeparator(CDC& dc, const CRect& place) {
    const int middle = place.CenterPoint().y;
    dc.FillSolidRect(place, plain.background);
    dc.Draw3dRect(CRect(place.left, middle - 1, place.right, middle + 1), grey, white);
}

// The mark stands in a square before the text.
void DrawTexts(CDC& dc, const CInfoMenuData& item, const CRect& place, const Look& look) {
    dc.FillSolidRect(place, look.background);
    dc.SetBkMode(TRANSPARENT);
    dc.SetTextColor(look.text);
    CRect text = place;
    text.bottom -= look.lift;
    if (item.marked) dc.DrawText("☞", &text, lineFormat);
    text.left += place.Height() - 2;
    dc.DrawText(item.text, &text, lineFormat);
    if (item.flags & MF_POPUP) dc.DrawText("▶", &text, DT_SINGLELINE | DT_VCENTER | DT_RIGHT);
}

}  // namespace

CMyPopup::CMyPopup() = default;

CMyPopup::~CMyPopup() {
    DestroyMenu();
}

void CMyPopup::CreatePopup() {
    DestroyMenu();
    CreatePopupMenu();
}

void CMyPopup::AppendItem(const char* text, UINT id, bool marked) {
    Append(std::make_unique<CInfoMenuData>(CInfoMenuData{.text = text, .id = id, .marked = marked, .subMenu = {}}));
}

void CMyPopup::AppendSeparator() {
    Append(std::make_unique<CInfoMenuData>(CInfoMenuData{.text = {}, .flags = MF_OWNERDRAW | MF_SEPARATOR, .subMenu = {}}));
}

void CMyPopup::AppendSubMenu(const char* text, std::unique_ptr<CMyPopup> subMenu) {
    Append(std::make_unique<CInfoMenuData>(
        CInfoMenuData{.text = text, .flags = MF_OWNERDRAW | MF_POPUP, .subMenu = std::move(subMenu)}));
}

void CMyPopup::Append(std::unique_ptr<CInfoMenuData> item) {
    const auto target = item->subMenu ? reinterpret_cast<std::uintptr_t>(static_cast<CMenu*>(item->subMenu.get())) : item->id;
    AppendMenu(item->flags, target, reinterpret_cast<const char*>(item.get()));
    m_items.push_back(std::move(item));
}

int CMyPopup::TrackPopup(int x, int y, CWnd* owner, UINT flags) {
    return TrackPopupMenu(flags | TPM_RETURNCMD | TPM_NONOTIFY, x, y, owner);
}

void CMyPopup::DestroyMenu() {
    CMenu::DestroyMenu();
    m_items.clear();
}

void CMyPopup::DrawItem(DRAWITEMSTRUCT* item) {
    if (!(item->itemAction & (ODA_DRAWENTIRE | ODA_SELECT))) return;
    const CInfoMenuData& data = DataOf(item->itemData);
    if (data.flags & MF_SEPARATOR) {
        DrawSeparator(*item->dc, item->rcItem);
    } else if (item->itemState & ODS_SELECTED) {
        DrawTexts(*item->dc, data, item->rcItem, selected);
        item->dc->Draw3dRect(item->rcItem, white, black);
    } else {
        DrawTexts(*item->dc, data, item->rcItem, plain);
    }
}

void CMyPopup::MeasureItem(MEASUREITEMSTRUCT* item) {
    const CInfoMenuData& data = DataOf(item->itemData);
    const int height = GetSystemMetrics(SM_CYMENU);
    if (data.flags & MF_SEPARATOR) {
        item->itemWidth = 0;
        item->itemHeight = static_cast<UINT>(height / 2);
        return;
    }
    const CClientDC screen(nullptr);
    item->itemWidth = static_cast<UINT>(screen.GetTextExtent(data.text).cx + roomBesideText);
    item->itemHeight = static_cast<UINT>(height);
}
