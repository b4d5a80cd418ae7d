/*
 * Runs a window that frames a tree, paints around it and carries messages between the tree and the
 * owner. PreSubclassWindow creates the tree, whose notifications come back through Table(): those
 * in the forwarded list go on to the owner by Tell, while drags, label edits and right clicks are
 * decided here first. A chosen menu command goes to the owner too, and the answer settles whether
 * a label edit may start. Drags from outside arrive as WM_DRAG messages, which share m_hover and
 * one timer. Pictures gathered by AddImage reach the tree only with UseImages.
 */
#include "controls/tree/CBranchviewCtrl.h"

#include "platform/system/dialogs.h"

#include <algorithm>
#include <climits>
#include <cstdlib>
#include <utility>

namespace {

// TVS_EDITLABELS lets the tree begin an edit by itself, so OnTreeBeginLabelEdit has to refuse
// those that no menu command has cleared.
constexpr DWORD treeStyle =
    WS_CHILD | WS_VISIBLE | TVS_HASBUTTONS | TVS_HASLINES | TVS_LINESATROOT | TVS_EDITLABELS | TVS_SHOWSELALWAYS;
constexpr int leftMargin = 5, margin = 2;
constexpr UINT openDelay = 1000;
enum ColourRow : short { TransparentRow = 1, BackRow = 194, TextRow = 195, FrameRow = 196 };

// TVN_BEGINDRAG and TVN_BEGINLABELEDIT are absent because they are answered here and do not reach
// the owner.
constexpr struct {
    int notification;
    UINT message;
} forwarded[] = {
    {NM_CLICK, WM_TREE_CLICK},
    {NM_DBLCLK, WM_TREE_DBLCLK},
    {NM_KILLFOCUS, WM_TREE_KILLFOCUS},
    {NM_OUTOFMEMORY, WM_TREE_OUTOFMEMORY},
    {NM_RCLICK, WM_TREE_RCLICK},
    {NM_RDBLCLK, WM_TREE_RDBLCLK},
    {NM_RETURN, WM_TREE_RETURN},
    {NM_SETFOCUS, WM_TREE_SETFOCUS},
    {TVN_BEGINRDRAG, WM_TREE_BEGINRDRAG},
    {TVN_DELETEITEM, WM_TREE_DELETEITEM},
    {TVN_ENDLABELEDIT, WM_TREE_ENDLABELEDIT},
    {TVN_GETDISPINFO, WM_TREE_GETDISPINFO},
    {TVN_ITEMEXPANDED, WM_TREE_ITEMEXPANDED},
    {TVN_ITEMEXPANDING, WM_TREE_ITEMEXPANDING},
    {TVN_KEYDOWN, WM_TREE_KEYDOWN},
    {TVN_SELCHANGED, WM_TREE_SELCHANGED},
    {TVN_SELCHANGING, WM_TREE_SELCHANGING},
    {TVN_SETDISPINFO, WM_TREE_SETDISPINFO},
};

}  // namespace

const MessageTable& CBranchviewCtrl::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_ERASEBKGND, &CBranchviewCtrl::OnEraseBackground)
                                          .On(WM_PAINT, &CBranchviewCtrl::OnPaint)
                                          .On(WM_SIZE, &CBranchviewCtrl::OnSize)
                                          .On(WM_SETFOCUS, &CBranchviewCtrl::OnSetFocus)
                                          .On(WM_CONTROL_RESIZE, &CBranchviewCtrl::OnControlResize)
                                          .On(WM_CONTROL_REPAINT, &CBranchviewCtrl::OnControlRepaint)
                                          .On(WM_CONTEXTMENU, &CBranchviewCtrl::OnContextMenu)
                                          .On(WM_NOTIFY, &CBranchviewCtrl::OnTreeNotify)
                                          .OnNotify(treeId, NM_RCLICK, &CBranchviewCtrl::OnTreeRightClick)
                                          .OnNotify(treeId, NM_RDBLCLK, &CBranchviewCtrl::OnTreeRightDoubleClick)
                                          .OnNotify(treeId, TVN_BEGINDRAG, &CBranchviewCtrl::OnTreeBeginDrag)
                                          .OnNotify(treeId, TVN_BEGINLABELEDIT, &CBranchviewCtrl::OnTreeBeginLabelEdit)
                                          .On(WM_DRAG_OVER, &CBranchviewCtrl::OnDragOver)
                                          .On(WM_DRAG_LEAVE, &CBranchviewCtrl::OnDragLeave)
                                          .On(WM_DRAG_DROP, &CBranchviewCtrl::OnDragDrop)
                                          .On(WM_TIMER, openTimer, &CBranchviewCtrl::OnOpenTimer);
    return table;
}

void CBranchviewCtrl::PreSubclassWindow() {
    SaveLayoutRatio(this, m_owner);
    m_tree.Create(treeStyle, {0, 0, 0, 0}, this, treeId);
    PlaceTree();
    DressTree();
}

// Looks

void CBranchviewCtrl::PlaceTree() {
    // The margins keep the tree off the frame that OnPaint draws at the edge: a client area of 200
    // by 100 gives a tree from (5, 2) to (198, 98).
    CRect place = GetClientRect();
    place.left += leftMargin;
    place.top += margin;
    place.right -= margin;
    place.bottom -= margin;
    m_tree.MoveWindow(place);
}

void CBranchviewCtrl::DressTree() {
    m_tree.SetFont(GetDrawFont());
    m_tree.SendMessage(TVM_SETBKCOLOR, 0, ESGDIGetColor(BackRow));
    m_tree.SendMessage(TVM_SETTEXTCOLOR, 0, ESGDIGetColor(TextRow));
}

void CBranchviewCtrl::OnPaint() {
    {
        // The block ends the painting before DressTree sends anything to the tree.
        CPaintDC dc(this);
        const CRect client = GetClientRect();
        dc.FillSolidRect(client, ESGDIGetColor(BackRow));
        if (m_drawsBorder) dc.Draw3dRect(client, ESGDIGetColor(FrameRow), ESGDIGetColor(FrameRow));
    }
    // Font and colours are looked up again with each paint, so the tree follows when they change.
    DressTree();
}

void CBranchviewCtrl::OnSize() {
    PlaceTree();
    Invalidate();
}

// Nonzero storesPlace notes the present place as a ratio, zero moves the window by the ratio noted
// before. PreSubclassWindow notes it first, so a move has something to go by.
LRESULT CBranchviewCtrl::OnControlResize(WPARAM storesPlace, LPARAM parentSize) {
    if (storesPlace)
        SaveLayoutRatio(this, m_owner);
    else
        MoveByRatio(this, parentSize);
    Invalidate();
    return 1;
}

void CBranchviewCtrl::SetDrawBorder(BOOL draw) {
    m_drawsBorder = draw;
    Invalidate();
}

// Images of the items

void CBranchviewCtrl::AddImage(const CString& file) {
    m_pictures.emplace_back(ESGDIGetBitmap(file));
}

// Builds one list from all pictures, with cells as large as the widest and the highest of them: 16
// by 16 and 24 by 12 give 24 by 16. Call it after the last AddImage, since later pictures do not
// enter the list by themselves.
CImageList* CBranchviewCtrl::UseImages() {
    if (m_pictures.empty()) return nullptr;
    CSize largest;
    for (const SharedBitmap& picture : m_pictures) {
        BITMAP size;
        // A picture that is missing or has no readable size does not count towards the cell.
        if (!picture || !picture->GetBitmap(&size)) continue;
        largest = {std::max(largest.cx, size.bmWidth), std::max(largest.cy, size.bmHeight)};
    }
    if (!m_images) m_images = std::make_unique<CImageList>();
    m_images->Create(largest.cx, largest.cy);
    for (const SharedBitmap& picture : m_pictures) m_images->Add(picture.get(), ESGDIGetColor(TransparentRow));
    return m_tree.SetImageList(m_images.get());
}

BOOL CBranchviewCtrl::ClearImages() {
    m_pictures.clear();
    if (!m_images) return FALSE;
    // The tree must let go of the list before it is destroyed below. A list that someone else has
    // set since then stays in place.
    if (m_tree.SendMessage(TVM_GETIMAGELIST, TVSIL_NORMAL) == reinterpret_cast<LRESULT>(m_images.get()))
        m_tree.SetImageList(nullptr);
    m_images.reset();
    return TRUE;
}

// What the tree tells

LRESULT CBranchviewCtrl::OnTreeNotify(NMHDR& notification) {
    // The owner gets the address of the tree's own notification, so it can read the larger
    // structure that begins with NMHDR. Its answer goes back to the tree, where nonzero for
    // TVN_SELCHANGING refuses the change. Codes outside the table get 0.
    for (const auto& [code, message] : forwarded)
        if (code == notification.code) return Tell(message, notification);
    return 0;
}

LRESULT CBranchviewCtrl::OnTreeRightClick(NMHDR& notification) {
    // Either the owner hears of the click or the menu opens here, not both.
    if (m_usesRightButton) return OnTreeNotify(notification);
    const CPoint screen = GetCursorPos();
    CPoint point = screen;
    ScreenToClient(point);
    ShowMenu(ItemAt(point), screen);
    return 0;
}

// The menu key opens the chosen item's menu below it. A right click has been told by the tree already.
LRESULT CBranchviewCtrl::OnContextMenu(CPoint screen) {
    const bool isByKey = screen == CPoint(-1, -1);
    if (!isByKey || m_usesRightButton) return Default();
    const HTREEITEM item = m_tree.GetSelectedItem();
    // Without a chosen item this stays empty, and the menu opens at the tree's top left corner.
    CRect text;
    if (item) {
        m_tree.EnsureVisible(item);
        m_tree.GetItemRect(item, text, TRUE);
    }
    CPoint below(text.left, text.bottom);
    m_tree.ClientToScreen(below);
    ShowMenu(item, below);
    return 0;
}

void CBranchviewCtrl::ShowMenu(HTREEITEM item, CPoint screen) {
    const int command = AskMenu(item, screen);
    if (!command) return;
    // Set before the owner is told, because the owner may start the label edit while it handles
    // the command.
    m_isEditAccepted = true;
    // Tell runs first, then the flag is read. An edit begun meanwhile has used the flag up, so it
    // stays false; otherwise the owner's answer decides whether one later edit is let through.
    m_isEditAccepted = Tell(WM_TREE_MENUCOMMAND, PopupMenu_st{.command = command, .text = {}, .item = item}) && m_isEditAccepted;
}

int CBranchviewCtrl::AskMenu(HTREEITEM item, CPoint screen) {
    CMyPopup menu;
    menu.CreatePopup();
    bool isEmpty = true;
    for (const PopupMenu_st& choice : m_menuItems) {
        // A click beside the items offers only the choices that need no item.
        if (!item && !choice.showWithoutItem) continue;
        menu.AppendItem(choice.text, static_cast<UINT>(choice.command));
        isEmpty = false;
    }
    // 0 stands for no command, which ShowMenu takes as nothing chosen; a menu without choices is
    // not opened at all.
    return isEmpty ? 0 : menu.TrackPopup(screen.x, screen.y, this, TPM_RIGHTBUTTON);
}

LRESULT CBranchviewCtrl::OnTreeRightDoubleClick(NMHDR& notification) {
    return m_usesRightButton ? OnTreeNotify(notification) : 0;
}

LRESULT CBranchviewCtrl::OnTreeBeginDrag(NMHDR& notification) {
    m_tree.BeginDrag(static_cast<const NMTREEVIEW&>(notification));
    return 0;
}

LRESULT CBranchviewCtrl::OnTreeBeginLabelEdit(NMHDR&) {
    // One acceptance is good for one attempt, even if m_allowsEdit then refuses it. Nonzero tells
    // the tree to cancel the edit.
    const bool isAccepted = std::exchange(m_isEditAccepted, false);
    return !isAccepted || !m_allowsEdit;
}

// What is dragged here from outside

void CBranchviewCtrl::SetUseDrag(BOOL enable, BOOL allowRootDrag) {
    // The switch covers both ways: dragging items within the tree and taking drops from outside.
    m_tree.AllowDrag(enable, allowRootDrag);
    if (!enable) return m_dropTarget.Revoke();
    m_dropTarget.SetDropControl(this);
    if (!m_dropTarget.Register(this)) MessageBox(m_hWnd, "Ole Register Drop Target Failed [CBranchview]");
}

HTREEITEM CBranchviewCtrl::ItemAt(CPoint point) const {
    // The tree has its own origin inside the margins, so the point goes by way of the screen: (25,
    // 12) here is (20, 10) in the tree.
    ClientToScreen(point);
    m_tree.ScreenToClient(point);
    return m_tree.HitTest(point);
}

void CBranchviewCtrl::OnDragOver(WPARAM place, LPARAM) {
    const HTREEITEM item = ItemAt(CPoint(static_cast<LPARAM>(place)));
    // The message repeats while the pointer moves, and going on for the same item would restart
    // the delay each time. Over empty space the last item stays marked.
    if (!item || item == m_hover) return;
    m_hover = item;
    m_tree.SelectDropTarget(item);
    // Setting the same timer again starts it afresh, so the delay counts from the moment this item
    // was reached.
    SetTimer(openTimer, openDelay);
}

void CBranchviewCtrl::OnOpenTimer() {
    // Windows timers repeat until killed, and the item should open once.
    KillTimer(openTimer);
    if (m_hover) m_tree.Expand(m_hover, TVE_EXPAND);
}

void CBranchviewCtrl::OnDragLeave() {
    KillTimer(openTimer);
    m_hover = nullptr;
    m_tree.SelectDropTarget(nullptr);
}

void CBranchviewCtrl::OnDragDrop(WPARAM place, LPARAM data) {
    const auto& offered = *reinterpret_cast<const COleDataObject*>(data);
    // The row may be offered in either of two formats; the second is tried only when the first is
    // not there.
    const auto* row = offered.Read<RowDragData>(CF_ROWDRAG);
    if (!row) row = offered.Read<RowDragData>(CF_ROWDRAG_COPY);
    const HTREEITEM target = ItemAt(CPoint(static_cast<LPARAM>(place)));
    if (!row || !target) return;
    // Text without leading digits gives 0, and "12ab" gives 12. Where long has 64 bits, 5000000000
    // is held at 2147483647 instead of wrapping in the cast to int.
    const long value = std::clamp<long>(std::strtol(row->key, nullptr, 10), INT_MIN, INT_MAX);
    // Here item is the tree's selected item, while target is the one under the pointer.
    Tell(WM_TREE_DROP,
         TreeDropInfo_st{.value = static_cast<int>(value), .item = m_tree.GetSelectedItem(), .target = target, .text = row->key});
}
