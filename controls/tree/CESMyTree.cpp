/*
 * Lets the user drag an item with its branch to another place in the tree. The control calls
 * BeginDrag, which takes the mouse capture; moves then mark the target, open it after a delay and
 * scroll at the edges. Release, Escape or loss of capture all lead to EndDrag, and m_dragged is
 * non-null exactly while a drag runs. A valid drop copies the branch, deletes the old one and
 * tells the owner.
 */
#include "controls/tree/CESMyTree.h"

#include "controls/tree/CBranchviewCtrl.h"

#include <utility>

namespace {

constexpr UINT openDelay = 1000, scrollPace = 200;
constexpr int imageWidth = 18;  // before the text

}  // namespace

const MessageTable& CESMyTree::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_MOUSEMOVE, &CESMyTree::OnMouseMove)
                                          .On(WM_LBUTTONUP, &CESMyTree::OnLButtonUp)
                                          .On(WM_KEYDOWN, &CESMyTree::OnKeyDown)
                                          .On(WM_CAPTURECHANGED, &CESMyTree::OnCaptureChanged)
                                          .On(WM_TIMER, OpenTimer, &CESMyTree::OnOpenTimer)
                                          .On(WM_TIMER, ScrollUpTimer, &CESMyTree::OnScrollUpTimer)
                                          .On(WM_TIMER, ScrollDownTimer, &CESMyTree::OnScrollDownTimer);
    return table;
}

void CESMyTree::AllowDrag(BOOL allow, BOOL ofRoot) {
    m_allowsDrag = allow;
    m_allowsRootDrag = ofRoot;
}

void CESMyTree::BeginDrag(const NMTREEVIEW& start) {
    const HTREEITEM item = start.itemNew.hItem;
    // GetRootItem gives the first top-level item, so the root switch does not hold back its
    // siblings.
    if (!m_allowsDrag || (item == GetRootItem() && !m_allowsRootDrag)) return;
    m_dragImage = CreateDragImage(item);
    CRect text;
    if (!m_dragImage || !GetItemRect(item, text, TRUE)) return;
    m_dragged = item;
    // The hot spot is measured in the drag image, which begins left of the text: a press at x 60
    // on text starting at 50 gives 28.
    m_dragImage->BeginDrag(0, {start.ptDrag.x - text.left + imageWidth, start.ptDrag.y - text.top});
    // Without a window the drag image is placed in screen coordinates, hence the conversion in
    // OnMouseMove.
    CImageList::DragEnter(nullptr, GetCursorPos());
    SetCapture();
}

void CESMyTree::OnMouseMove(UINT, CPoint point) {
    if (!m_dragged) {
        Default();
        return;
    }
    CPoint screen = point;
    ClientToScreen(screen);
    CImageList::DragMove(screen);

    const HTREEITEM target = HitTest(point);
    if (std::exchange(m_target, target) != target) {
        SelectDropTarget(target);
        SetTimer(OpenTimer, openDelay);
    }
    ScrollWhile(point.y < 0, ScrollUpTimer);
    ScrollWhile(point.y >= GetClientRect().bottom, ScrollDownTimer);
}

// Each move beyond the edge scrolls one line at once, and the timer goes on scrolling while the
// mouse rests there.
void CESMyTree::ScrollWhile(bool isBeyond, Timer timer) {
    if (!isBeyond) {
        KillTimer(timer);
        return;
    }
    SetTimer(timer, scrollPace);
    SendMessage(WM_VSCROLL, timer == ScrollUpTimer ? SB_LINEUP : SB_LINEDOWN);
}

void CESMyTree::OnOpenTimer() {
    KillTimer(OpenTimer);
    if (m_target) Expand(m_target, TVE_EXPAND);
}

void CESMyTree::OnKeyDown(UINT key) {
    if (m_dragged && key == VK_ESCAPE) return EndDrag();
    Default();
}

void CESMyTree::OnCaptureChanged() {
    Default();
    EndDrag();
}

void CESMyTree::OnLButtonUp(UINT, CPoint point) {
    if (!m_dragged) {
        Default();
        return;
    }
    // EndDrag clears both members, so they are read before it.
    const HTREEITEM item = m_dragged, target = m_target;
    EndDrag();
    if (GetClientRect().PtInRect(point) && !IsInside(target, item)) Move(item, target);
}

void CESMyTree::EndDrag() {
    // ReleaseCapture below brings OnCaptureChanged back here; the cleared m_dragged ends that
    // second call.
    if (!std::exchange(m_dragged, nullptr)) return;
    for (const Timer timer : {OpenTimer, ScrollUpTimer, ScrollDownTimer}) KillTimer(timer);
    CImageList::DragLeave(nullptr);
    CImageList::EndDrag();
    m_dragImage.reset();
    m_target = nullptr;
    SelectDropTarget(nullptr);
    if (GetCapture() == this) ReleaseCapture();
}

// An item counts as inside itself, and no item is inside nothing, so a drop on empty space passes.
bool CESMyTree::IsInside(HTREEITEM item, HTREEITEM ancestor) const {
    while (item && item != ancestor) item = GetParentItem(item);
    return item != nullptr;
}

void CESMyTree::Move(HTREEITEM item, HTREEITEM target) {
    const HTREEITEM moved = Copy(item, target);
    if (target) Expand(target, TVE_EXPAND);
    // Deleted only after the copy, which reads from it.
    DeleteItem(item);
    m_control.Tell(WM_TREE_DROP, TreeDropInfo_st{.item = moved, .target = target, .parent = GetParentItem(moved), .text = {}});
}

// The parent must not lie within the item, or the loop would meet its own copies without end. The
// owner hears of each new item before its children, while the old one still exists. Expansion is
// not carried over.
HTREEITEM CESMyTree::Copy(HTREEITEM item, HTREEITEM parent) {
    TVITEM old{.mask = TVIF_IMAGE | TVIF_SELECTEDIMAGE | TVIF_PARAM, .hItem = item};
    GetItem(old);
    const CString text = GetItemText(item);
    old.mask |= TVIF_TEXT;
    old.pszText = text;
    const HTREEITEM created = InsertItem({.hParent = parent, .hInsertAfter = TVI_LAST, .item = old});
    m_control.Tell(WM_TREE_ITEMMOVE, TreeDropInfo_st{.created = created, .item = item, .text = {}});
    for (HTREEITEM child = GetChildItem(item); child; child = GetNextSiblingItem(child)) Copy(child, created);
    return created;
}
