#pragma once

#include "controls/shared/notifications.h"
#include "platform/controls/CTreeCtrl.h"
#include "platform/export.h"

// A tree in the system's own look, with a menu of its own, items to be moved and rows of grids to be dropped on them.
// The control comes without a window: it gets one by subclassing a dialog item or by Create.

// Sent to the control's owner, wParam its id. What the tree notifies: lParam the NMHDR*; the owner's answer is the tree's.
constexpr UINT WM_TREE_CLICK = 0x9850;
constexpr UINT WM_TREE_DBLCLK = 0x9851;
constexpr UINT WM_TREE_KILLFOCUS = 0x9852;
constexpr UINT WM_TREE_OUTOFMEMORY = 0x9853;
constexpr UINT WM_TREE_RCLICK = 0x9854;  // this and the next only after TreeUseRButton
constexpr UINT WM_TREE_RDBLCLK = 0x9855;
constexpr UINT WM_TREE_RETURN = 0x9856;
constexpr UINT WM_TREE_SETFOCUS = 0x9857;
constexpr UINT WM_TREE_BEGINRDRAG = 0x985A;
constexpr UINT WM_TREE_DELETEITEM = 0x985B;
constexpr UINT WM_TREE_ENDLABELEDIT = 0x985C;
constexpr UINT WM_TREE_GETDISPINFO = 0x985D;
constexpr UINT WM_TREE_ITEMEXPANDED = 0x985E;
constexpr UINT WM_TREE_ITEMEXPANDING = 0x985F;
constexpr UINT WM_TREE_KEYDOWN = 0x9860;
constexpr UINT WM_TREE_SELCHANGED = 0x9861;
constexpr UINT WM_TREE_SELCHANGING = 0x9862;
constexpr UINT WM_TREE_SETDISPINFO = 0x9863;
// What the control itself tells.
constexpr UINT WM_TREE_DROP = 0x9864;         // TreeDropInfo_st*
constexpr UINT WM_TREE_ITEMMOVE = 0x9865;     // TreeDropInfo_st*: created and item; before the drop, for each item that moves
constexpr UINT WM_TREE_MENUCOMMAND = 0x9866;  // PopupMenu_st*; other than 0: the item's text may be edited now

struct TreeDropInfo_st {
    int value = 0;  // dropped from outside: the text as a number
    HTREEITEM created = nullptr;
    HTREEITEM item = nullptr;    // moved: the item in its old place, at the drop in its new one; from outside: the selected item
    HTREEITEM target = nullptr;  // what it was dropped on
    HTREEITEM parent = nullptr;  // of the moved item
    CString text;                // dropped from outside
};
struct PopupMenu_st {
    int showWithoutItem = 0;  // also offered beside the items
    int command = 0;
    CString text;
    HTREEITEM item = nullptr;  // under the pointer, or chosen when a key opened the menu
};
PELTA_HANDLER((const TreeDropInfo_st&), void, (window.*method)(*reinterpret_cast<const TreeDropInfo_st*>(lParam)); return 0)
PELTA_HANDLER((const PopupMenu_st&), LRESULT, return (window.*method)(*reinterpret_cast<const PopupMenu_st*>(lParam)))

PELTA_EXPORT CWnd* CreateBranchviewCtrl(CWnd* owner);
PELTA_EXPORT int DestroyBranchviewCtrl(CWnd* ctrl);

// Looks
PELTA_EXPORT void TreeSetControlFont(CWnd* ctrl, int points, const char* face);  // "": the user's default face
PELTA_EXPORT void TreeSetParentFont(CWnd* ctrl, CFont** normal, CFont** bold);
PELTA_EXPORT int TreeSetFontBold(CWnd* ctrl, int bold);
PELTA_EXPORT int TreeSetUseTreeBorder(CWnd* ctrl, int border);
PELTA_EXPORT int TreeSetModify(CWnd* ctrl, DWORD remove, DWORD add, UINT flags);  // TVS_...
PELTA_EXPORT COLORREF TreeGetBkColor(CWnd* ctrl);
PELTA_EXPORT COLORREF TreeSetBkColor(CWnd* ctrl, COLORREF colour);  // until the control is painted again, as the text's
PELTA_EXPORT COLORREF TreeGetTextColor(CWnd* ctrl);
PELTA_EXPORT COLORREF TreeSetTextColor(CWnd* ctrl, COLORREF colour);
PELTA_EXPORT COLORREF TreeGetInsertMarkColor(CWnd* ctrl);
PELTA_EXPORT COLORREF TreeSetInsertMaskColor(CWnd* ctrl, COLORREF colour);
PELTA_EXPORT short TreeGetItemHeight(CWnd* ctrl);
PELTA_EXPORT short TreeSetItemHeight(CWnd* ctrl, short height);
PELTA_EXPORT UINT TreeGetIndent(CWnd* ctrl);
PELTA_EXPORT int TreeSetIndent(CWnd* ctrl, UINT indent);
PELTA_EXPORT CWnd* TreeGetToolTips(CWnd* ctrl);
PELTA_EXPORT CWnd* TreeSetTooltips(CWnd* ctrl, CWnd* tooltip);

// Images of the items: files of the image folder, made into one list, or a list of the caller's.
PELTA_EXPORT void TreeAddBitmapFile(CWnd* ctrl, const char* fileName);
PELTA_EXPORT CImageList* TreeCreateImageListCtrl(CWnd* ctrl);  // the list before
PELTA_EXPORT int TreeClearBitmap(CWnd* ctrl);
PELTA_EXPORT int TreeSetUseImageListMask(CWnd* ctrl, int mask);
PELTA_EXPORT CImageList* TreeGetImageList(CWnd* ctrl, int kind);  // TVSIL_...
PELTA_EXPORT CImageList* TreeSetImageList(CWnd* ctrl, CImageList* list, int kind);

// What the user may do
PELTA_EXPORT int TreeUseRButton(CWnd* ctrl, int use);  // the owner hears of right clicks, in place of the menu
PELTA_EXPORT void TreeInsertPopupMenu(CWnd* ctrl, int command, const char* text, int showWithoutItem);
PELTA_EXPORT void TreeRemovePopupMenuList(CWnd* ctrl);
PELTA_EXPORT int TreeSetEditLabel(CWnd* ctrl, int allow);  // after a menu command that the owner has accepted
PELTA_EXPORT int TreeSetUseDrag(CWnd* ctrl, int enable, int allowRootDrag);

// Items
PELTA_EXPORT HTREEITEM TreeInsertItemA(CWnd* ctrl, TVINSERTSTRUCT* insert);
PELTA_EXPORT HTREEITEM TreeInsertItemB(CWnd* ctrl, const char* text, HTREEITEM parent, HTREEITEM after);
PELTA_EXPORT HTREEITEM TreeInsertItemC(CWnd* ctrl, const char* text, int image, int selectedImage, HTREEITEM parent,
                                       HTREEITEM after);
PELTA_EXPORT HTREEITEM TreeInsertItemD(CWnd* ctrl, UINT mask, const char* text, int image, int selectedImage, UINT state,
                                       UINT stateMask, LPARAM data, HTREEITEM parent, HTREEITEM after);
PELTA_EXPORT int TreeDeleteItem(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT int TreeDeleteAllItems(CWnd* ctrl);
PELTA_EXPORT int TreeGetItem(CWnd* ctrl, TVITEM* item);
PELTA_EXPORT int TreeSetItemA(CWnd* ctrl, TVITEM* item);
PELTA_EXPORT int TreeSetItemB(CWnd* ctrl, HTREEITEM item, UINT mask, const char* text, int image, int selectedImage, UINT state,
                              UINT stateMask, LPARAM data);
PELTA_EXPORT UINT TreeGetItemState(CWnd* ctrl, HTREEITEM item, UINT stateMask);
PELTA_EXPORT int TreeSetItemState(CWnd* ctrl, HTREEITEM item, UINT state, UINT stateMask);
PELTA_EXPORT int TreeGetItemImage(CWnd* ctrl, HTREEITEM item, int* image, int* selectedImage);
PELTA_EXPORT int TreeSetItemImage(CWnd* ctrl, HTREEITEM item, int image, int selectedImage);
PELTA_EXPORT void TreeGetItemText(CWnd* ctrl, HTREEITEM item, CString* out);
PELTA_EXPORT void TreeGetItemCaption(CWnd* ctrl, HTREEITEM item, CString* out);
PELTA_EXPORT int TreeSetItemText(CWnd* ctrl, HTREEITEM item, const char* text);
PELTA_EXPORT LPARAM TreeGetItemData(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT int TreeSetItemData(CWnd* ctrl, HTREEITEM item, LPARAM data);
PELTA_EXPORT int TreeGetCheck(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT int TreeSetCheck(CWnd* ctrl, HTREEITEM item, int check);
PELTA_EXPORT int TreeItemHasChildren(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT int TreeSortChildren(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT int TreeSortChildrenCB(CWnd* ctrl, TVSORTCB* sort);

// From item to item
PELTA_EXPORT int TreeGetCount(CWnd* ctrl);
PELTA_EXPORT int TreeGetVisibleCount(CWnd* ctrl);
PELTA_EXPORT HTREEITEM TreeGetNextItem(CWnd* ctrl, HTREEITEM item, UINT code);  // TVGN_...
PELTA_EXPORT HTREEITEM TreeGetRootItem(CWnd* ctrl);
PELTA_EXPORT HTREEITEM TreeGetParentItem(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT HTREEITEM TreeGetChildItem(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT HTREEITEM TreeGetNextSiblingItem(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT HTREEITEM TreeGetPrevSiblingItem(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT HTREEITEM TreeGetFirstVisibleItem(CWnd* ctrl);
PELTA_EXPORT HTREEITEM TreeGetNextVisibleItem(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT HTREEITEM TreeGetPrevVisibleItem(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT HTREEITEM TreeGetSelectedItem(CWnd* ctrl);
PELTA_EXPORT HTREEITEM TreeGetDropHilightItem(CWnd* ctrl);

// What the tree shows; points are its client area's.
PELTA_EXPORT int TreeExpand(CWnd* ctrl, HTREEITEM item, UINT code);  // TVE_...
PELTA_EXPORT int TreeSelect(CWnd* ctrl, HTREEITEM item, UINT code);  // TVGN_...
PELTA_EXPORT int TreeSelectItem(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT int TreeSelectDropTarget(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT int TreeSelectSetFirstVisible(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT int TreeEnsureVisible(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT int TreeGetItemRect(CWnd* ctrl, HTREEITEM item, RECT* rect, int textOnly);
PELTA_EXPORT HTREEITEM TreeHitTestA(CWnd* ctrl, int x, int y, UINT* flags);
PELTA_EXPORT HTREEITEM TreeHitTestB(CWnd* ctrl, TVHITTESTINFO* info);
PELTA_EXPORT CWnd* TreeEditLabel(CWnd* ctrl, HTREEITEM item);
PELTA_EXPORT CWnd* TreeGetEditControl(CWnd* ctrl);
PELTA_EXPORT CImageList* TreeCreateDragImage(CWnd* ctrl, HTREEITEM item);  // the caller deletes it
