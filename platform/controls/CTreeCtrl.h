#pragma once

#include "platform/window/CWnd.h"

#include <functional>
#include <memory>

class CEdit;
class CImageList;

// An item's number: never used twice, at most 31 bits.
using HTREEITEM = struct TreeItemNumber*;
inline const HTREEITEM TVI_ROOT = reinterpret_cast<HTREEITEM>(0xFFFF0000), TVI_FIRST = reinterpret_cast<HTREEITEM>(0xFFFF0001),
                       TVI_LAST = reinterpret_cast<HTREEITEM>(0xFFFF0002), TVI_SORT = reinterpret_cast<HTREEITEM>(0xFFFF0003);

constexpr DWORD TVS_HASBUTTONS = 0x01, TVS_HASLINES = 0x02, TVS_LINESATROOT = 0x04, TVS_EDITLABELS = 0x08,
                TVS_DISABLEDRAGDROP = 0x10, TVS_SHOWSELALWAYS = 0x20, TVS_CHECKBOXES = 0x100;

constexpr UINT TVIF_TEXT = 0x01, TVIF_IMAGE = 0x02, TVIF_PARAM = 0x04, TVIF_STATE = 0x08, TVIF_HANDLE = 0x10,
               TVIF_SELECTEDIMAGE = 0x20, TVIF_CHILDREN = 0x40;
constexpr UINT TVIS_SELECTED = 0x02, TVIS_CUT = 0x04, TVIS_DROPHILITED = 0x08, TVIS_BOLD = 0x10, TVIS_EXPANDED = 0x20,
               TVIS_EXPANDEDONCE = 0x40, TVIS_STATEIMAGEMASK = 0xF000;
constexpr UINT INDEXTOSTATEIMAGEMASK(UINT index) {
    return index << 12;  // check boxes: 1 is clear, 2 is checked
}

// What the owner tells when the item is shown (TVN_GETDISPINFO).
inline const char* const LPSTR_TEXTCALLBACK = reinterpret_cast<const char*>(-1);
constexpr int I_IMAGECALLBACK = -1, I_CHILDRENCALLBACK = -1;

struct TVITEM {
    UINT mask = 0;
    HTREEITEM hItem = nullptr;
    UINT state = 0;
    UINT stateMask = 0;
    const char* pszText = nullptr;  // read: the tree's own, until the item changes
    int iImage = 0;
    int iSelectedImage = 0;
    int cChildren = 0;  // 1: has a button, even without children yet
    LPARAM lParam = 0;
};
struct TVINSERTSTRUCT {
    HTREEITEM hParent = TVI_ROOT;
    HTREEITEM hInsertAfter = TVI_LAST;
    TVITEM item;
};
struct TVHITTESTINFO {
    POINT pt;
    UINT flags = 0;
    HTREEITEM hItem = nullptr;
};
struct TVITEMRECT {
    HTREEITEM hItem = nullptr;
    RECT rect;
};
struct TVSORTCB {
    HTREEITEM hParent = TVI_ROOT;
    std::function<int(LPARAM first, LPARAM second, LPARAM data)> lpfnCompare;
    LPARAM lParam = 0;
};

constexpr UINT TVGN_ROOT = 0, TVGN_NEXT = 1, TVGN_PREVIOUS = 2, TVGN_PARENT = 3, TVGN_CHILD = 4, TVGN_FIRSTVISIBLE = 5,
               TVGN_NEXTVISIBLE = 6, TVGN_PREVIOUSVISIBLE = 7, TVGN_DROPHILITE = 8, TVGN_CARET = 9;
constexpr UINT TVE_COLLAPSE = 1, TVE_EXPAND = 2, TVE_TOGGLE = 3, TVE_COLLAPSERESET = 0x8000;
constexpr UINT TVHT_NOWHERE = 0x01, TVHT_ONITEMICON = 0x02, TVHT_ONITEMLABEL = 0x04, TVHT_ONITEMINDENT = 0x08,
               TVHT_ONITEMBUTTON = 0x10, TVHT_ONITEMRIGHT = 0x20, TVHT_ONITEMSTATEICON = 0x40, TVHT_ONITEM = 0x46,
               TVHT_ABOVE = 0x100, TVHT_BELOW = 0x200, TVHT_TORIGHT = 0x400, TVHT_TOLEFT = 0x800;
constexpr int TVSIL_NORMAL = 0, TVSIL_STATE = 2;

// wParam and lParam; windows are HWND, image lists CImageList*.
constexpr UINT TVM_INSERTITEM = 0x1100;   // -, const TVINSERTSTRUCT*
constexpr UINT TVM_DELETEITEM = 0x1101;   // -, item or TVI_ROOT
constexpr UINT TVM_EXPAND = 0x1102;       // TVE_..., item
constexpr UINT TVM_GETITEMRECT = 0x1104;  // whether of the text alone, TVITEMRECT*
constexpr UINT TVM_GETCOUNT = 0x1105;
constexpr UINT TVM_GETINDENT = 0x1106;
constexpr UINT TVM_SETINDENT = 0x1107;     // pixels
constexpr UINT TVM_GETIMAGELIST = 0x1108;  // TVSIL_...
constexpr UINT TVM_SETIMAGELIST = 0x1109;  // TVSIL_..., list; the list before
constexpr UINT TVM_GETNEXTITEM = 0x110A;   // TVGN_..., item
constexpr UINT TVM_SELECTITEM = 0x110B;    // TVGN_CARET, TVGN_DROPHILITE or TVGN_FIRSTVISIBLE, item
constexpr UINT TVM_GETITEM = 0x110C;       // -, TVITEM*
constexpr UINT TVM_SETITEM = 0x110D;       // -, const TVITEM*
constexpr UINT TVM_EDITLABEL = 0x110E;     // -, item; the edit window
constexpr UINT TVM_GETEDITCONTROL = 0x110F;
constexpr UINT TVM_GETVISIBLECOUNT = 0x1110;  // how many fit
constexpr UINT TVM_HITTEST = 0x1111;          // -, TVHITTESTINFO*
constexpr UINT TVM_CREATEDRAGIMAGE = 0x1112;  // -, item; a list that the caller deletes
constexpr UINT TVM_SORTCHILDREN = 0x1113;     // -, item
constexpr UINT TVM_ENSUREVISIBLE = 0x1114;    // -, item
constexpr UINT TVM_SORTCHILDRENCB = 0x1115;   // -, const TVSORTCB*
constexpr UINT TVM_ENDEDITLABELNOW = 0x1116;  // whether to drop the change
constexpr UINT TVM_SETTOOLTIPS = 0x1118;      // window; the one before
constexpr UINT TVM_GETTOOLTIPS = 0x1119;
constexpr UINT TVM_SETINSERTMARK = 0x111A;  // whether after it, item; none: no mark
constexpr UINT TVM_SETITEMHEIGHT = 0x111B;  // pixels, -1: as the font and the images need it
constexpr UINT TVM_GETITEMHEIGHT = 0x111C;
constexpr UINT TVM_SETBKCOLOR = 0x111D;    // -, colour; CLR_NONE: the system's; the one before
constexpr UINT TVM_SETTEXTCOLOR = 0x111E;  // -, colour; CLR_NONE: the system's; the one before
constexpr UINT TVM_GETBKCOLOR = 0x111F;
constexpr UINT TVM_GETTEXTCOLOR = 0x1120;
constexpr UINT TVM_SETINSERTMARKCOLOR = 0x1125;  // -, colour
constexpr UINT TVM_GETINSERTMARKCOLOR = 0x1126;

// Notifications; the answer other than 0 that matters is named.
constexpr int TVN_SELCHANGING = -401;     // NMTREEVIEW; keeps the selection
constexpr int TVN_SELCHANGED = -402;      // NMTREEVIEW
constexpr int TVN_GETDISPINFO = -403;     // NMTVDISPINFO
constexpr int TVN_SETDISPINFO = -404;     // NMTVDISPINFO: the user has changed what the owner tells
constexpr int TVN_ITEMEXPANDING = -405;   // NMTREEVIEW; leaves the item as it is
constexpr int TVN_ITEMEXPANDED = -406;    // NMTREEVIEW
constexpr int TVN_BEGINDRAG = -407;       // NMTREEVIEW
constexpr int TVN_BEGINRDRAG = -408;      // NMTREEVIEW
constexpr int TVN_DELETEITEM = -409;      // NMTREEVIEW, itemOld
constexpr int TVN_BEGINLABELEDIT = -410;  // NMTVDISPINFO; no edit
constexpr int TVN_ENDLABELEDIT = -411;    // NMTVDISPINFO, without a text when given up; takes the new label
constexpr int TVN_KEYDOWN = -412;         // NMTVKEYDOWN; not used to search

constexpr UINT TVC_UNKNOWN = 0, TVC_BYMOUSE = 1, TVC_BYKEYBOARD = 2;

struct NMTREEVIEW : NMHDR {
    UINT action = 0;  // TVC_... or TVE_...
    TVITEM itemOld;
    TVITEM itemNew;
    POINT ptDrag;
};
struct NMTVDISPINFO : NMHDR {
    TVITEM item;
};
struct NMTVKEYDOWN : NMHDR {
    WORD wVKey = 0;
};

// Items under one another, to open and close. A click (NM_CLICK, NM_DBLCLK, NM_RCLICK) or NM_RETURN that the owner answers with
// other than 0 has no further effect.
class CTreeCtrl : public CWnd {  // "SysTreeView32"
public:
    BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id);

    HTREEITEM InsertItem(const TVINSERTSTRUCT& item);
    HTREEITEM InsertItem(const char* text, HTREEITEM parent = TVI_ROOT, HTREEITEM after = TVI_LAST);
    BOOL DeleteItem(HTREEITEM item);
    BOOL DeleteAllItems();
    BOOL GetItem(TVITEM& item) const;
    BOOL SetItem(const TVITEM& item);
    CString GetItemText(HTREEITEM item) const;
    LPARAM GetItemData(HTREEITEM item) const;
    HTREEITEM GetNextItem(HTREEITEM item, UINT which) const;
    HTREEITEM GetParentItem(HTREEITEM item) const { return GetNextItem(item, TVGN_PARENT); }
    HTREEITEM GetChildItem(HTREEITEM item) const { return GetNextItem(item, TVGN_CHILD); }
    HTREEITEM GetNextSiblingItem(HTREEITEM item) const { return GetNextItem(item, TVGN_NEXT); }
    HTREEITEM GetRootItem() const { return GetNextItem(nullptr, TVGN_ROOT); }
    HTREEITEM GetSelectedItem() const { return GetNextItem(nullptr, TVGN_CARET); }

    BOOL Select(HTREEITEM item, UINT how);
    BOOL SelectItem(HTREEITEM item) { return Select(item, TVGN_CARET); }
    BOOL SelectDropTarget(HTREEITEM item) { return Select(item, TVGN_DROPHILITE); }
    BOOL Expand(HTREEITEM item, UINT how);
    BOOL EnsureVisible(HTREEITEM item);
    HTREEITEM HitTest(CPoint point, UINT* flags = nullptr) const;
    BOOL GetItemRect(HTREEITEM item, RECT& rect, BOOL textOnly) const;

    CEdit* EditLabel(HTREEITEM item);
    CImageList* SetImageList(CImageList* images, int kind = TVSIL_NORMAL);
    std::unique_ptr<CImageList> CreateDragImage(HTREEITEM item);
};
