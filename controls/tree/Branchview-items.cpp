/*
 * Gives access to the items, colours and selection of the tree inside a CBranchviewCtrl. Each
 * function finds that inner tree through Tree and then either calls a method of it or sends a TVM_
 * message through Ask, which converts the answer. Item functions fill a TVITEM whose mask says
 * which fields count; Read does this for single values. Nothing is stored here: all state is in
 * the tree control, and item handles are valid only for the tree they came from and until the item
 * is deleted.
 */
#include "controls/tree/Branchview.h"

#include "controls/tree/CBranchviewCtrl.h"

// The tree's own messages, for callers who have only the control.

namespace {

// Places in the state image list, where the tree counts from 1; 0 means that an item has no state
// image.
constexpr UINT checkedImage = 2, clearImage = 1;

// The messages are meant for the tree that the control contains, not for the control's own window.
// The cast is unchecked, so ctrl must be a CBranchviewCtrl.
CESMyTree& Tree(CWnd* ctrl) {
    return static_cast<CBranchviewCtrl&>(*ctrl).Tree();
}

// Sends a message and converts the answer to the type the caller names, int by default.
template <class Result = int>
Result Ask(CWnd* ctrl, UINT message, WPARAM wParam = 0, LPARAM lParam = 0) {
    const LRESULT answer = Tree(ctrl).SendMessage(message, wParam, lParam);
    // Decided at compile time, because handles and pointers need a reinterpret_cast, which numbers
    // do not allow here.
    if constexpr (std::is_pointer_v<Result>)
        return reinterpret_cast<Result>(answer);
    else
        return static_cast<Result>(answer);
}

LPARAM Number(const void* value) {
    return reinterpret_cast<LPARAM>(value);
}

// Fetches the fields named by mask. The result of GetItem is not looked at, so after a failure the
// caller sees the zeros set here. All state bits are asked for, and the caller picks out its own.
TVITEM Read(CWnd* ctrl, HTREEITEM item, UINT mask) {
    TVITEM wanted{.mask = mask, .hItem = item, .stateMask = ~0U};
    Tree(ctrl).GetItem(wanted);
    return wanted;
}

}  // namespace

// Looks

COLORREF TreeGetBkColor(CWnd* ctrl) {
    return Ask<COLORREF>(ctrl, TVM_GETBKCOLOR);
}

COLORREF TreeSetBkColor(CWnd* ctrl, COLORREF colour) {
    // The answer is the colour before; -1 as either colour stands for the system's own.
    return Ask<COLORREF>(ctrl, TVM_SETBKCOLOR, 0, colour);
}

COLORREF TreeGetTextColor(CWnd* ctrl) {
    return Ask<COLORREF>(ctrl, TVM_GETTEXTCOLOR);
}

COLORREF TreeSetTextColor(CWnd* ctrl, COLORREF colour) {
    return Ask<COLORREF>(ctrl, TVM_SETTEXTCOLOR, 0, colour);
}

COLORREF TreeGetInsertMarkColor(CWnd* ctrl) {
    return Ask<COLORREF>(ctrl, TVM_GETINSERTMARKCOLOR);
}

COLORREF TreeSetInsertMaskColor(CWnd* ctrl, COLORREF colour) {
    return Ask<COLORREF>(ctrl, TVM_SETINSERTMARKCOLOR, 0, colour);
}

short TreeGetItemHeight(CWnd* ctrl) {
    return Ask<short>(ctrl, TVM_GETITEMHEIGHT);
}

short TreeSetItemHeight(CWnd* ctrl, short height) {
    // The short is widened with its sign, so -1 arrives as -1, which makes the tree return to its
    // default height. The answer is the height before.
    return Ask<short>(ctrl, TVM_SETITEMHEIGHT, static_cast<WPARAM>(height));
}

UINT TreeGetIndent(CWnd* ctrl) {
    return Ask<UINT>(ctrl, TVM_GETINDENT);
}

int TreeSetIndent(CWnd* ctrl, UINT indent) {
    return Ask(ctrl, TVM_SETINDENT, indent);
}

CWnd* TreeGetToolTips(CWnd* ctrl) {
    return CWnd::FromHandle(Ask<HWND>(ctrl, TVM_GETTOOLTIPS));
}

CWnd* TreeSetTooltips(CWnd* ctrl, CWnd* tooltip) {
    // The answer is the tooltip control that the tree used before.
    return CWnd::FromHandle(Ask<HWND>(ctrl, TVM_SETTOOLTIPS, reinterpret_cast<WPARAM>(tooltip->GetSafeHwnd())));
}

CImageList* TreeGetImageList(CWnd* ctrl, int kind) {
    return Ask<CImageList*>(ctrl, TVM_GETIMAGELIST, static_cast<WPARAM>(kind));
}

CImageList* TreeSetImageList(CWnd* ctrl, CImageList* list, int kind) {
    return Tree(ctrl).SetImageList(list, kind);
}

// Items

HTREEITEM TreeInsertItemA(CWnd* ctrl, TVINSERTSTRUCT* insert) {
    return Tree(ctrl).InsertItem(*insert);
}

HTREEITEM TreeInsertItemB(CWnd* ctrl, const char* text, HTREEITEM parent, HTREEITEM after) {
    return Tree(ctrl).InsertItem(text, parent, after);
}

HTREEITEM TreeInsertItemC(CWnd* ctrl, const char* text, int image, int selectedImage, HTREEITEM parent, HTREEITEM after) {
    // The mask names only text and images, so the zeros for state and data are not applied.
    return TreeInsertItemD(ctrl, TVIF_TEXT | TVIF_IMAGE | TVIF_SELECTEDIMAGE, text, image, selectedImage, 0, 0, 0, parent, after);
}

HTREEITEM TreeInsertItemD(CWnd* ctrl, UINT mask, const char* text, int image, int selectedImage, UINT state, UINT stateMask,
                          LPARAM data, HTREEITEM parent, HTREEITEM after) {
    // Values that mask does not name are ignored: with TVIF_TEXT alone, the images, state and data
    // passed here have no effect.
    const TVITEM item{.mask = mask,
                      .state = state,
                      .stateMask = stateMask,
                      .pszText = text,
                      .iImage = image,
                      .iSelectedImage = selectedImage,
                      .lParam = data};
    return Tree(ctrl).InsertItem({.hParent = parent, .hInsertAfter = after, .item = item});
}

int TreeDeleteItem(CWnd* ctrl, HTREEITEM item) {
    return Tree(ctrl).DeleteItem(item);
}

int TreeDeleteAllItems(CWnd* ctrl) {
    return Tree(ctrl).DeleteAllItems();
}

int TreeGetItem(CWnd* ctrl, TVITEM* item) {
    // The caller sets mask and hItem beforehand, as they choose the item and the fields to be
    // filled in.
    return Tree(ctrl).GetItem(*item);
}

int TreeSetItemA(CWnd* ctrl, TVITEM* item) {
    return Tree(ctrl).SetItem(*item);
}

int TreeSetItemB(CWnd* ctrl, HTREEITEM item, UINT mask, const char* text, int image, int selectedImage, UINT state, UINT stateMask,
                 LPARAM data) {
    // Changes only what mask names; the item keeps the rest, whatever is passed for it.
    return Tree(ctrl).SetItem({.mask = mask,
                               .hItem = item,
                               .state = state,
                               .stateMask = stateMask,
                               .pszText = text,
                               .iImage = image,
                               .iSelectedImage = selectedImage,
                               .lParam = data});
}

UINT TreeGetItemState(CWnd* ctrl, HTREEITEM item, UINT stateMask) {
    // Read fetches every state bit, so the others are cut off here: a state of 0x22 with a mask of
    // 0x20 gives 0x20.
    return Read(ctrl, item, TVIF_STATE).state & stateMask;
}

int TreeSetItemState(CWnd* ctrl, HTREEITEM item, UINT state, UINT stateMask) {
    // Bits outside stateMask keep their value, so a single flag can be changed without reading the
    // state first.
    return Tree(ctrl).SetItem({.mask = TVIF_STATE, .hItem = item, .state = state, .stateMask = stateMask});
}

int TreeGetItemImage(CWnd* ctrl, HTREEITEM item, int* image, int* selectedImage) {
    TVITEM wanted{.mask = TVIF_IMAGE | TVIF_SELECTEDIMAGE, .hItem = item};
    // On failure both outputs are left as they were, so a caller has to look at the answer before
    // using them.
    if (!Tree(ctrl).GetItem(wanted)) return 0;
    *image = wanted.iImage;
    *selectedImage = wanted.iSelectedImage;
    return 1;
}

int TreeSetItemImage(CWnd* ctrl, HTREEITEM item, int image, int selectedImage) {
    return Tree(ctrl).SetItem(
        {.mask = TVIF_IMAGE | TVIF_SELECTEDIMAGE, .hItem = item, .iImage = image, .iSelectedImage = selectedImage});
}

void TreeGetItemText(CWnd* ctrl, HTREEITEM item, CString* out) {
    *out = Tree(ctrl).GetItemText(item);
}

void TreeGetItemCaption(CWnd* ctrl, HTREEITEM item, CString* out) {
    TreeGetItemText(ctrl, item, out);
}

int TreeSetItemText(CWnd* ctrl, HTREEITEM item, const char* text) {
    return Tree(ctrl).SetItem({.mask = TVIF_TEXT, .hItem = item, .pszText = text});
}

LPARAM TreeGetItemData(CWnd* ctrl, HTREEITEM item) {
    return Tree(ctrl).GetItemData(item);
}

int TreeSetItemData(CWnd* ctrl, HTREEITEM item, LPARAM data) {
    return Tree(ctrl).SetItem({.mask = TVIF_PARAM, .hItem = item, .lParam = data});
}

int TreeGetCheck(CWnd* ctrl, HTREEITEM item) {
    // The macro shifts the index to bits 12 to 15, so a checked item has 0x2000 there. An item
    // without a check box has 0 and counts as not checked.
    return TreeGetItemState(ctrl, item, TVIS_STATEIMAGEMASK) == INDEXTOSTATEIMAGEMASK(checkedImage);
}

int TreeSetCheck(CWnd* ctrl, HTREEITEM item, int check) {
    // Any check other than 0 sets 0x2000, and 0 sets 0x1000. The mask limits the change to the
    // state image, so selection and expansion stay as they are.
    return TreeSetItemState(ctrl, item, INDEXTOSTATEIMAGEMASK(check ? checkedImage : clearImage), TVIS_STATEIMAGEMASK);
}

int TreeItemHasChildren(CWnd* ctrl, HTREEITEM item) {
    // A flag, not a count: an item with five children usually gives 1.
    return Read(ctrl, item, TVIF_CHILDREN).cChildren;
}

int TreeSortChildren(CWnd* ctrl, HTREEITEM item) {
    // The item is the parent whose children are put in alphabetical order; it does not move
    // itself.
    return Ask(ctrl, TVM_SORTCHILDREN, 0, Number(item));
}

int TreeSortChildrenCB(CWnd* ctrl, TVSORTCB* sort) {
    // The structure names the parent, the comparison function and a value handed to that function,
    // which compares the lParam of two items.
    return Ask(ctrl, TVM_SORTCHILDRENCB, 0, Number(sort));
}

// From item to item

int TreeGetCount(CWnd* ctrl) {
    return Ask(ctrl, TVM_GETCOUNT);
}

int TreeGetVisibleCount(CWnd* ctrl) {
    // How many items fit fully into the window, which can be more than the tree contains.
    return Ask(ctrl, TVM_GETVISIBLECOUNT);
}

HTREEITEM TreeGetNextItem(CWnd* ctrl, HTREEITEM item, UINT code) {
    return Tree(ctrl).GetNextItem(item, code);
}

HTREEITEM TreeGetRootItem(CWnd* ctrl) {
    // The first item at the top level; its siblings are reached with TreeGetNextSiblingItem.
    return Tree(ctrl).GetNextItem(nullptr, TVGN_ROOT);
}

HTREEITEM TreeGetParentItem(CWnd* ctrl, HTREEITEM item) {
    return Tree(ctrl).GetNextItem(item, TVGN_PARENT);
}

HTREEITEM TreeGetChildItem(CWnd* ctrl, HTREEITEM item) {
    // Only the first child. To visit all of them, go on with TreeGetNextSiblingItem until it
    // returns null.
    return Tree(ctrl).GetNextItem(item, TVGN_CHILD);
}

HTREEITEM TreeGetNextSiblingItem(CWnd* ctrl, HTREEITEM item) {
    return Tree(ctrl).GetNextItem(item, TVGN_NEXT);
}

HTREEITEM TreeGetPrevSiblingItem(CWnd* ctrl, HTREEITEM item) {
    return Tree(ctrl).GetNextItem(item, TVGN_PREVIOUS);
}

HTREEITEM TreeGetFirstVisibleItem(CWnd* ctrl) {
    // The item at the top of the window, which after scrolling need not be the root.
    return Tree(ctrl).GetNextItem(nullptr, TVGN_FIRSTVISIBLE);
}

HTREEITEM TreeGetNextVisibleItem(CWnd* ctrl, HTREEITEM item) {
    // The item given must itself be visible, and the same holds for the step back below.
    return Tree(ctrl).GetNextItem(item, TVGN_NEXTVISIBLE);
}

HTREEITEM TreeGetPrevVisibleItem(CWnd* ctrl, HTREEITEM item) {
    return Tree(ctrl).GetNextItem(item, TVGN_PREVIOUSVISIBLE);
}

HTREEITEM TreeGetSelectedItem(CWnd* ctrl) {
    return Tree(ctrl).GetNextItem(nullptr, TVGN_CARET);
}

HTREEITEM TreeGetDropHilightItem(CWnd* ctrl) {
    return Tree(ctrl).GetNextItem(nullptr, TVGN_DROPHILITE);
}

// What the tree shows

int TreeExpand(CWnd* ctrl, HTREEITEM item, UINT code) {
    return Tree(ctrl).Expand(item, code);
}

int TreeSelect(CWnd* ctrl, HTREEITEM item, UINT code) {
    // The code decides what is done to the item: TVGN_CARET selects it, TVGN_DROPHILITE marks it
    // as a drop target, and TVGN_FIRSTVISIBLE scrolls it to the top. The next three functions each
    // fix one of these.
    return Tree(ctrl).Select(item, code);
}

int TreeSelectItem(CWnd* ctrl, HTREEITEM item) {
    return Tree(ctrl).Select(item, TVGN_CARET);
}

int TreeSelectDropTarget(CWnd* ctrl, HTREEITEM item) {
    // A null item takes the mark away again, which is needed once a drag is over.
    return Tree(ctrl).Select(item, TVGN_DROPHILITE);
}

int TreeSelectSetFirstVisible(CWnd* ctrl, HTREEITEM item) {
    return Tree(ctrl).Select(item, TVGN_FIRSTVISIBLE);
}

int TreeEnsureVisible(CWnd* ctrl, HTREEITEM item) {
    // Expands the parents of the item if they are collapsed, and scrolls if need be.
    return Tree(ctrl).EnsureVisible(item);
}

int TreeGetItemRect(CWnd* ctrl, HTREEITEM item, RECT* rect, int textOnly) {
    // With textOnly the rectangle covers just the text, otherwise the whole row. An item under a
    // collapsed parent has no rectangle, and the answer is then 0.
    return Tree(ctrl).GetItemRect(item, *rect, textOnly);
}

HTREEITEM TreeHitTestA(CWnd* ctrl, int x, int y, UINT* flags) {
    return Tree(ctrl).HitTest({x, y}, flags);
}

HTREEITEM TreeHitTestB(CWnd* ctrl, TVHITTESTINFO* info) {
    // The structure carries the point in, and the flags and the item found out again; null means
    // that no item is there.
    return Ask<HTREEITEM>(ctrl, TVM_HITTEST, 0, Number(info));
}

CWnd* TreeEditLabel(CWnd* ctrl, HTREEITEM item) {
    // The tree must have the focus before this is sent. The edit control returned belongs to the
    // tree, which destroys it when editing ends.
    return CWnd::FromHandle(Ask<HWND>(ctrl, TVM_EDITLABEL, 0, Number(item)));
}

CWnd* TreeGetEditControl(CWnd* ctrl) {
    // The tree answers with a null handle when no label is being edited.
    return CWnd::FromHandle(Ask<HWND>(ctrl, TVM_GETEDITCONTROL));
}

CImageList* TreeCreateDragImage(CWnd* ctrl, HTREEITEM item) {
    // Without release() the list would be destroyed as this function returns, and the caller would
    // get a dangling pointer.
    return Tree(ctrl).CreateDragImage(item).release();
}
