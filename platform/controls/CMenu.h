#pragma once

#include "platform/paint/CDC.h"

#include <memory>
#include <vector>

class CWnd;

constexpr UINT MF_STRING = 0x0000, MF_GRAYED = 0x0001, MF_DISABLED = 0x0002, MF_CHECKED = 0x0008, MF_POPUP = 0x0010,
               MF_OWNERDRAW = 0x0100, MF_SEPARATOR = 0x0800, MF_BYCOMMAND = 0x0000, MF_BYPOSITION = 0x0400;
constexpr UINT TPM_LEFTALIGN = 0x0000, TPM_RIGHTBUTTON = 0x0002, TPM_CENTERALIGN = 0x0004, TPM_RIGHTALIGN = 0x0008,
               TPM_BOTTOMALIGN = 0x0020, TPM_NONOTIFY = 0x0080, TPM_RETURNCMD = 0x0100;
constexpr UINT ODA_DRAWENTIRE = 1, ODA_SELECT = 2, ODA_FOCUS = 4;
constexpr UINT ODS_SELECTED = 0x01, ODS_GRAYED = 0x02, ODS_DISABLED = 0x04, ODS_CHECKED = 0x08, ODS_FOCUS = 0x10,
               ODS_HOTLIGHT = 0x40;
constexpr UINT ODT_MENU = 1, ODT_LISTBOX = 2, ODT_COMBOBOX = 3, ODT_BUTTON = 4, ODT_STATIC = 5;

struct DRAWITEMSTRUCT {
    UINT CtlType = 0;
    UINT CtlID = 0;
    UINT itemID = 0;
    UINT itemAction = 0;
    UINT itemState = 0;
    HWND hwndItem = nullptr;
    CDC* dc = nullptr;
    RECT rcItem;
    std::uintptr_t itemData = 0;
};
struct MEASUREITEMSTRUCT {
    UINT CtlType = 0;
    UINT CtlID = 0;
    UINT itemID = 0;
    UINT itemWidth = 0;
    UINT itemHeight = 0;
    std::uintptr_t itemData = 0;
};

// A popup menu. Items with MF_OWNERDRAW are measured and drawn by the virtual operations; their item data is the pointer passed as
// text.
class CMenu {
public:
    CMenu();
    virtual ~CMenu();
    BOOL CreatePopupMenu();
    BOOL DestroyMenu();
    BOOL AppendMenu(UINT flags, std::uintptr_t idOrSubMenu = 0, const char* text = nullptr);
    BOOL RemoveMenu(UINT position, UINT flags);
    int GetMenuItemCount() const;
    // With TPM_RETURNCMD the chosen command or 0, else TRUE and WM_COMMAND to the owner.
    int TrackPopupMenu(UINT flags, int x, int y, CWnd* owner);

    virtual void DrawItem(DRAWITEMSTRUCT* item);
    virtual void MeasureItem(MEASUREITEMSTRUCT* item);

private:
    struct Item;
    friend class MenuTracker;
    friend class MenuWindow;
    Item* Find(UINT item, UINT flags);
    std::vector<std::unique_ptr<Item>> m_items;
};
