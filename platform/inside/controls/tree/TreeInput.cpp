#include "platform/inside/controls/tree/TreeBehavior.h"
#include "platform/inside/window/composition.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr UINT editDelay = 500;  // longer than a double click
constexpr DWORD searchPause = 1000;
constexpr int everywhere = 1 << 24;

}  // namespace

void TreeBehavior::GoTo(const TreeNode* node) {
    if (node) m_tree.Select(node->handle, TVC_BYKEYBOARD);
}

void TreeBehavior::MoveBy(int rows) {
    TreeView& view = m_tree.View();
    const TreeNode* selected = m_tree.Selected();
    GoTo(selected ? view.Neighbour(*selected, rows) : view.FirstVisible());
}

void TreeBehavior::OnKeyDown(int key) {
    const HWND window = m_window->m_hWnd;
    m_tree.Owner().TellKey(key);
    if (!IsWindow(window)) return;
    const int page = std::max(1, m_tree.View().RowsOnPage() - 1);
    switch (key) {
        case VK_UP: return MoveBy(-1);
        case VK_DOWN: return MoveBy(1);
        case VK_PRIOR: return MoveBy(-page);
        case VK_NEXT: return MoveBy(page);
        case VK_HOME: return MoveBy(-everywhere);
        case VK_END: return MoveBy(everywhere);
        case VK_RETURN: m_tree.Owner().Tell(NM_RETURN); return;
    }
    TreeNode* selected = m_tree.Selected();
    if (!selected) return;
    const HTREEITEM item = selected->handle;
    switch (key) {
        case VK_LEFT:
            if (!m_tree.Expand(item, TVE_COLLAPSE)) GoTo(m_tree.Find(m_tree.Next(TVGN_PARENT, item)));
            return;
        case VK_RIGHT:
            if (!m_tree.Expand(item, TVE_EXPAND)) GoTo(m_tree.Find(m_tree.Next(TVGN_CHILD, item)));
            return;
        case VK_BACK: return GoTo(m_tree.Find(m_tree.Next(TVGN_PARENT, item)));
        case VK_ADD: m_tree.Expand(item, TVE_EXPAND); return;
        case VK_SUBTRACT: m_tree.Expand(item, TVE_COLLAPSE); return;
        case VK_MULTIPLY: return OpenAll(item);
        case VK_SPACE:
            if (m_window->GetStyle() & TVS_CHECKBOXES) m_tree.ToggleCheck(*selected);
            return;
    }
}

void TreeBehavior::OpenAll(HTREEITEM item) {
    m_tree.Expand(item, TVE_EXPAND);
    for (HTREEITEM child = m_tree.Next(TVGN_CHILD, item); child; child = m_tree.Next(TVGN_NEXT, child)) OpenAll(child);
}

// Typing looks for the next item that starts so.
void TreeBehavior::OnChar(char byte, LPARAM half) {
    if (static_cast<BYTE>(byte) <= ' ' && m_searched.empty()) return;
    const DWORD now = GetTickCount();
    if (now - m_searchedAt > searchPause && !(half & SECOND_HALF)) m_searched.clear();
    m_searchedAt = now;
    m_searched += byte;
    if (half & FIRST_HALF) return;

    const CString wanted(m_searched);
    const auto fits = [&](const TreeNode& node) { return node.text.Left(wanted.GetLength()).CompareNoCase(wanted) == 0; };
    const TreeNode* start = m_tree.Selected();
    if (!start) start = m_tree.View().FirstVisible();
    if (!start) return;
    // One character goes on from the item; more of them refine the search.
    const bool isFresh = wanted.GetLength() == 1 || half & SECOND_HALF;
    const TreeNode* node = isFresh ? m_tree.View().After(*start) : start;
    for (int left = m_tree.Count(); left > 0 && !fits(*node); --left) node = m_tree.View().After(*node);
    if (fits(*node)) GoTo(node);
}

void TreeBehavior::SetPressed(HTREEITEM item) {
    TreeView& view = m_tree.View();
    const HTREEITEM old = std::exchange(view.pressed, item);
    if (old == item) return;
    for (const HTREEITEM changed : {old, item, view.selected}) view.Redraw(changed);
}

void TreeBehavior::OnButtonDown(CPoint point, bool isRight) {
    const HWND window = m_window->m_hWnd;
    m_window->KillTimer(editTimer);
    const bool hadFocus = CWnd::GetFocus() == m_window;
    m_window->SetFocus();
    if (!IsWindow(window)) return;

    UINT flags = 0;
    const TreeNode* node = m_tree.View().HitTest(point, flags);
    if (!isRight && (flags & TVHT_ONITEMBUTTON)) return Click(node, flags);
    const bool mayEdit = node && node->handle == m_tree.View().selected && hadFocus && (flags & TVHT_ONITEMLABEL);
    m_press = {.isHeld = true, .isRight = isRight, .place = point, .flags = flags, .mayEdit = mayEdit};
    m_window->SetCapture();
    SetPressed(flags & TVHT_ONITEM ? node->handle : nullptr);
}

void TreeBehavior::OnMouseMove(CPoint point) {
    if (!m_press.isHeld || !m_tree.View().pressed) return;
    const CPoint way = point - m_press.place;
    const bool isFar = std::abs(way.x) >= GetSystemMetrics(SM_CXDRAG) || std::abs(way.y) >= GetSystemMetrics(SM_CYDRAG);
    if (isFar && !(m_window->GetStyle() & TVS_DISABLEDRAGDROP)) StartDrag(point);
}

void TreeBehavior::StartDrag(CPoint point) {
    const HTREEITEM item = m_tree.View().pressed;
    const bool isRight = m_press.isRight;
    ReleaseCapture();
    if (const TreeNode* node = m_tree.Find(item))
        m_tree.Owner().Tell(isRight ? TVN_BEGINRDRAG : TVN_BEGINDRAG, 0, nullptr, node, point);
}

bool TreeBehavior::OnButtonUp(bool isRight) {
    if (!m_press.isHeld || m_press.isRight != isRight) return false;
    const HTREEITEM item = m_tree.View().pressed;
    m_press.isHeld = false;
    const HWND window = m_window->m_hWnd;
    if (isRight) {
        // The item stays marked while the owner shows its menu.
        const Press press = m_press;
        ReleaseCapture();
        SetPressed(item);
        const bool isTaken = m_tree.Owner().Tell(NM_RCLICK) != 0;
        if (IsWindow(window) && !m_press.isHeld) SetPressed(nullptr);
        return isTaken || press.flags == 0;
    }
    const Press press = m_press;
    ReleaseCapture();
    Click(m_tree.Find(item), press.flags);
    const bool isStill = item && item == m_tree.View().selected;
    if (IsWindow(window) && press.mayEdit && isStill && (m_window->GetStyle() & TVS_EDITLABELS))
        m_window->SetTimer(editTimer, editDelay);
    return true;
}

void TreeBehavior::Click(const TreeNode* node, UINT flags) {
    const HTREEITEM item = node ? node->handle : nullptr;
    if (m_tree.Owner().Tell(NM_CLICK)) return;
    TreeNode* clicked = m_tree.Find(item);
    if (!clicked) return;
    if (flags & TVHT_ONITEMBUTTON)
        m_tree.Expand(item, TVE_TOGGLE);
    else if (flags & TVHT_ONITEMSTATEICON && m_window->GetStyle() & TVS_CHECKBOXES)
        m_tree.ToggleCheck(*clicked);
    else if (flags & TVHT_ONITEM)
        m_tree.Select(item, TVC_BYMOUSE);
}

void TreeBehavior::OnDoubleClick(CPoint point, bool isRight) {
    m_window->KillTimer(editTimer);
    UINT flags = 0;
    const TreeNode* node = m_tree.View().HitTest(point, flags);
    if (flags & (TVHT_ONITEMBUTTON | TVHT_ONITEMSTATEICON)) return OnButtonDown(point, isRight);
    const HTREEITEM item = node ? node->handle : nullptr;
    const bool isTaken = m_tree.Owner().Tell(isRight ? NM_RDBLCLK : NM_DBLCLK) != 0;
    if (!isTaken && !isRight && flags & TVHT_ONITEM) m_tree.Expand(item, TVE_TOGGLE);
}
