/*
 * Gives the messages of the tree window typed methods: arguments are packed into wParam and
 * lParam, and the answer is cast back. The items live in the window, and callers hold only their
 * HTREEITEM numbers, so nothing here has to be kept in step with the tree.
 */
#include "platform/controls/CTreeCtrl.h"

#include "platform/controls/CImageList.h"
#include "platform/controls/standard.h"

namespace {

// Structures, item numbers and image lists all travel in lParam, whether const or not.
LPARAM Number(const void* value) {
    return reinterpret_cast<LPARAM>(value);
}

}  // namespace

BOOL CTreeCtrl::Create(DWORD style, const RECT& rect, CWnd* parent, UINT id) {
    return CWnd::Create("SysTreeView32", "", style, rect, parent, id);
}

HTREEITEM CTreeCtrl::InsertItem(const TVINSERTSTRUCT& item) {
    return reinterpret_cast<HTREEITEM>(SendMessage(TVM_INSERTITEM, 0, Number(&item)));
}

HTREEITEM CTreeCtrl::InsertItem(const char* text, HTREEITEM parent, HTREEITEM after) {
    // The mask names the text alone, so the other fields of the item don't count as given.
    return InsertItem({.hParent = parent, .hInsertAfter = after, .item = {.mask = TVIF_TEXT, .pszText = text}});
}

BOOL CTreeCtrl::DeleteItem(HTREEITEM item) {
    return static_cast<BOOL>(SendMessage(TVM_DELETEITEM, 0, Number(item)));
}

BOOL CTreeCtrl::DeleteAllItems() {
    return DeleteItem(TVI_ROOT);
}

BOOL CTreeCtrl::GetItem(TVITEM& item) const {
    return static_cast<BOOL>(::SendMessage(m_hWnd, TVM_GETITEM, 0, Number(&item)));
}

BOOL CTreeCtrl::SetItem(const TVITEM& item) {
    return static_cast<BOOL>(SendMessage(TVM_SETITEM, 0, Number(&item)));
}

CString CTreeCtrl::GetItemText(HTREEITEM item) const {
    TVITEM wanted{.mask = TVIF_TEXT, .hItem = item};
    // The pointer belongs to the tree and may not outlast a change of the item, so the text is
    // copied at once.
    return GetItem(wanted) ? CString(wanted.pszText) : CString();
}

LPARAM CTreeCtrl::GetItemData(HTREEITEM item) const {
    TVITEM wanted{.mask = TVIF_PARAM, .hItem = item};
    // 0 stands for a failed request as well as for an item whose data is 0.
    return GetItem(wanted) ? wanted.lParam : 0;
}

HTREEITEM CTreeCtrl::GetNextItem(HTREEITEM item, UINT which) const {
    return reinterpret_cast<HTREEITEM>(::SendMessage(m_hWnd, TVM_GETNEXTITEM, which, Number(item)));
}

BOOL CTreeCtrl::Select(HTREEITEM item, UINT how) {
    return static_cast<BOOL>(SendMessage(TVM_SELECTITEM, how, Number(item)));
}

BOOL CTreeCtrl::Expand(HTREEITEM item, UINT how) {
    return static_cast<BOOL>(SendMessage(TVM_EXPAND, how, Number(item)));
}

BOOL CTreeCtrl::EnsureVisible(HTREEITEM item) {
    return static_cast<BOOL>(SendMessage(TVM_ENSUREVISIBLE, 0, Number(item)));
}

HTREEITEM CTreeCtrl::HitTest(CPoint point, UINT* flags) const {
    TVHITTESTINFO test{.pt = point};
    ::SendMessage(m_hWnd, TVM_HITTEST, 0, Number(&test));
    // The item number is returned in any case; the flags tell which part of the item or which side
    // of the tree was hit.
    if (flags) *flags = test.flags;
    return test.hItem;
}

BOOL CTreeCtrl::GetItemRect(HTREEITEM item, RECT& rect, BOOL textOnly) const {
    TVITEMRECT wanted{.hItem = item, .rect = {}};
    // On failure the caller's rect stays as it was.
    if (!::SendMessage(m_hWnd, TVM_GETITEMRECT, static_cast<WPARAM>(textOnly), Number(&wanted))) return FALSE;
    rect = wanted.rect;
    return TRUE;
}

CEdit* CTreeCtrl::EditLabel(HTREEITEM item) {
    // The tree takes the focus before the edit starts; afterwards, it would take it away from the
    // new edit window.
    SetFocus();
    const auto edit = reinterpret_cast<HWND>(SendMessage(TVM_EDITLABEL, 0, Number(item)));
    // The cast is unchecked and relies on the window answering with an edit window.
    return static_cast<CEdit*>(FromHandle(edit));
}

CImageList* CTreeCtrl::SetImageList(CImageList* images, int kind) {
    return reinterpret_cast<CImageList*>(SendMessage(TVM_SETIMAGELIST, static_cast<WPARAM>(kind), Number(images)));
}

std::unique_ptr<CImageList> CTreeCtrl::CreateDragImage(HTREEITEM item) {
    // The list in the answer is the caller's to delete, which the unique_ptr takes over.
    return std::unique_ptr<CImageList>(reinterpret_cast<CImageList*>(SendMessage(TVM_CREATEDRAGIMAGE, 0, Number(item))));
}
