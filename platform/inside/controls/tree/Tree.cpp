/*
 * Carries out the operations of a tree control and tells the owner about them. The items live in
 * m_nodes, m_view hears what has to be shown anew, and m_owner sends the notifications, some of
 * which let the owner refuse a step. While it is being told, the owner may call back and delete
 * items, so a node needed afterwards is looked up again by its handle; a TreeNode pointer from
 * before must not be used. Selecting, showing and deleting call one another, so this holds even
 * where no notification is in sight.
 */
#include "platform/inside/controls/tree/Tree.h"

#include <algorithm>

namespace {

constexpr UINT unchecked = INDEXTOSTATEIMAGEMASK(1), checked = INDEXTOSTATEIMAGEMASK(2);
constexpr int roomToType = 40;

HTREEITEM HandleOf(const TreeNode* node) {
    return node ? node->handle : nullptr;
}

}  // namespace

void Tree::Attach(CWnd& window) {
    m_window = &window;
    m_owner.Attach(window);
    m_view.Attach(window);
}

// Hides the root, so that Set, Get and Expand refuse it like an unknown item.
TreeNode* Tree::Find(HTREEITEM item) {
    TreeNode* node = m_nodes.Find(item);
    return node == m_nodes.Root() ? nullptr : node;
}

HTREEITEM Tree::Insert(const TVINSERTSTRUCT& wanted) {
    TreeNode* parent = m_nodes.Find(wanted.hParent ? wanted.hParent : TVI_ROOT);
    if (!parent) return nullptr;
    TreeNode content;
    // Before Take, so that a state given by the caller wins.
    if (m_window->GetStyle() & TVS_CHECKBOXES) content.state = unchecked;
    Take(content, wanted.item);
    const TreeNode& node = m_nodes.Insert(*parent, wanted.hInsertAfter ? wanted.hInsertAfter : TVI_LAST, std::move(content));
    m_view.Changed();
    return node.handle;
}

void Tree::Take(TreeNode& node, const TVITEM& item) {
    if (item.mask & TVIF_TEXT) {
        node.ownerTellsText = item.pszText == LPSTR_TEXTCALLBACK;
        node.text = node.ownerTellsText ? nullptr : item.pszText;
    }
    if (item.mask & TVIF_IMAGE) node.image = item.iImage;
    if (item.mask & TVIF_SELECTEDIMAGE) node.selectedImage = item.iSelectedImage;
    if (item.mask & TVIF_CHILDREN) node.children = item.cChildren;
    if (item.mask & TVIF_PARAM) node.data = item.lParam;
    // Only masked bits change: state 0110, mask 0011 and new bits 0001 give 0101.
    if (item.mask & TVIF_STATE) node.state = (node.state & ~item.stateMask) | (item.state & item.stateMask);
}

bool Tree::Set(const TVITEM& item) {
    TreeNode* node = Find(item.hItem);
    if (!node) return false;
    Take(*node, item);
    m_view.Changed();
    return true;
}

bool Tree::Get(TVITEM& item) {
    const TreeNode* node = Find(item.hItem);
    if (!node) return false;
    const TreeOwner::Shown shown = m_owner.AskAbout(*node, item.hItem == m_view.selected);
    node = Find(item.hItem);
    if (!node) return false;
    // The item gets a pointer, not a copy; m_told keeps the owner's text alive for it until the
    // next call.
    m_told = shown.text;
    const UINT asked = item.mask;
    item = TreeOwner::Describe(*node);
    item.mask = asked;
    item.pszText = node->ownerTellsText ? m_told.GetString() : node->text.GetString();
    item.cChildren = shown.hasChildren;
    return true;
}

HTREEITEM Tree::Next(UINT which, HTREEITEM item) {
    switch (which) {
        case TVGN_ROOT: return HandleOf(m_nodes.Root()->firstChild);
        case TVGN_CARET: return HandleOf(Selected());
        case TVGN_DROPHILITE: return HandleOf(Find(m_view.dropTarget));
        case TVGN_FIRSTVISIBLE: return HandleOf(m_view.FirstVisible());
    }
    // No item means the root, so TVGN_CHILD then gives the first top item.
    const TreeNode* node = m_nodes.Find(item ? item : TVI_ROOT);
    if (!node) return nullptr;
    switch (which) {
        case TVGN_CHILD: return HandleOf(node->firstChild);
        case TVGN_NEXT: return HandleOf(node->next);
        case TVGN_PREVIOUS: return HandleOf(node->previous);
        case TVGN_PARENT: return node->parent == m_nodes.Root() ? nullptr : HandleOf(node->parent);
        case TVGN_NEXTVISIBLE:
        case TVGN_PREVIOUSVISIBLE: {
            const TreeNode* neighbour = m_view.Neighbour(*node, which == TVGN_NEXTVISIBLE ? 1 : -1);
            return neighbour == node ? nullptr : HandleOf(neighbour);
        }
    }
    return nullptr;
}

bool Tree::Sort(HTREEITEM parent, const TreeNodes::Before& before) {
    TreeNode* node = m_nodes.Find(parent ? parent : TVI_ROOT);
    if (!node) return false;
    m_nodes.Sort(*node, before);
    m_view.Changed();
    return true;
}

bool Tree::Delete(HTREEITEM item) {
    if (item == TVI_ROOT || !item) {
        m_view.selected = nullptr;
        DeleteInside(*m_nodes.Root());
        return true;
    }
    const TreeNode* node = Find(item);
    if (!node) return false;
    if (const TreeNode* selected = Selected(); selected && selected->IsInside(*node)) SelectBeside(*node);
    DeleteNode(item);
    return true;
}

void Tree::DeleteInside(TreeNode& node) {
    const HTREEITEM item = node.handle;
    // From the last child back, with the parent found anew each time, because the owner may delete
    // others meanwhile. It is m_nodes.Find, as the parent may be the root, which Find hides.
    for (const TreeNode* left = &node; left && left->lastChild; left = m_nodes.Find(item)) DeleteNode(left->lastChild->handle);
}

// The owner hears of every item, those inside first.
void Tree::DeleteNode(HTREEITEM item) {
    // The edit ends first, while its item still exists to be named in TVN_ENDLABELEDIT.
    if (m_edited == item) EndEdit(false);
    if (TreeNode* node = Find(item)) DeleteInside(*node);
    if (const TreeNode* node = Find(item)) m_owner.Tell(TVN_DELETEITEM, 0, node, nullptr);
    if (TreeNode* node = Find(item)) m_nodes.Erase(*node);
    m_view.Changed();
}

void Tree::SelectBeside(const TreeNode& leaving) {
    const TreeNode* beside = leaving.next ? leaving.next : leaving.previous ? leaving.previous : leaving.parent;
    MakeSelected(beside == m_nodes.Root() ? nullptr : beside->handle, TVC_UNKNOWN);
}

bool Tree::Select(HTREEITEM item, UINT cause) {
    if (item && !Find(item)) return false;
    if (item != m_view.selected && m_owner.Tell(TVN_SELCHANGING, cause, Selected(), Find(item))) return false;
    if (item && !Find(item)) return false;
    if (item) EnsureVisible(item);
    // EnsureVisible can open parents, and the owner may have changed the selection by then.
    if (item != m_view.selected) MakeSelected(item, cause);
    return true;
}

void Tree::MakeSelected(HTREEITEM item, UINT cause) {
    // Set before the owner is told, so that a question it asks from there meets the new selection.
    const HTREEITEM old = std::exchange(m_view.selected, item);
    for (const HTREEITEM changed : {old, item}) {
        if (TreeNode* node = Find(changed)) node->Set(TVIS_SELECTED, changed == item);
        m_view.Redraw(changed);
    }
    m_owner.Tell(TVN_SELCHANGED, cause, Find(old), Find(item));
}

void Tree::SelectDropTarget(HTREEITEM item) {
    const HTREEITEM old = std::exchange(m_view.dropTarget, item);
    for (const HTREEITEM changed : {old, item}) {
        if (TreeNode* node = Find(changed)) node->Set(TVIS_DROPHILITED, changed == item);
        m_view.Redraw(changed);
    }
}

bool Tree::ShowFirst(HTREEITEM item) {
    const TreeNode* node = Find(item);
    if (!node) return false;
    OpenParents(*node);
    if ((node = Find(item))) m_view.ShowFirst(*node);
    return true;
}

bool Tree::EnsureVisible(HTREEITEM item) {
    const TreeNode* node = Find(item);
    if (!node) return false;
    OpenParents(*node);
    if ((node = Find(item))) m_view.ScrollIntoView(*node);
    return true;
}

void Tree::OpenParents(const TreeNode& node) {
    // Handles are gathered first because Expand can delete nodes through the owner, and the walk
    // up would then follow dead pointers.
    std::vector<HTREEITEM> closed;
    for (const TreeNode* parent = node.parent; parent; parent = parent->parent)
        if (!parent->Is(TVIS_EXPANDED)) closed.push_back(parent->handle);
    for (const HTREEITEM item : closed) Expand(item, TVE_EXPAND);
}

bool Tree::Expand(HTREEITEM item, UINT how) {
    const TreeNode* node = Find(item);
    if (!node) return false;
    const bool isOpen = node->Is(TVIS_EXPANDED);
    // TVE_TOGGLE contains the bit of TVE_EXPAND, so it has to be compared whole and first.
    const bool opens = (how & TVE_TOGGLE) == TVE_TOGGLE ? !isOpen : (how & TVE_EXPAND) != 0;
    const UINT action = opens ? TVE_EXPAND : TVE_COLLAPSE;
    // children may be set while no child exists yet: the owner can then insert them when told
    // TVN_ITEMEXPANDING.
    if (opens == isOpen || (!node->firstChild && !node->children)) return false;
    if (m_owner.Tell(TVN_ITEMEXPANDING, action, nullptr, node)) return false;
    TreeNode* changed = Find(item);
    if (!changed) return false;
    // A closed item would hide a selection inside it, so the selection moves up to that item.
    if (const TreeNode* selected = Selected(); !opens && selected && selected != changed && selected->IsInside(*changed))
        MakeSelected(item, TVC_UNKNOWN);
    if (!(changed = Find(item))) return false;
    changed->Set(TVIS_EXPANDED, opens);
    if (opens) changed->Set(TVIS_EXPANDEDONCE, true);
    if (how & TVE_COLLAPSERESET) DeleteInside(*changed);
    m_view.Changed();
    if ((changed = Find(item))) m_owner.Tell(TVN_ITEMEXPANDED, action, nullptr, changed);
    return true;
}

void Tree::ToggleCheck(TreeNode& node) {
    // Whatever isn't checked becomes checked, an item without a box too.
    const UINT state = (node.state & TVIS_STATEIMAGEMASK) == checked ? unchecked : checked;
    node.state = (node.state & ~TVIS_STATEIMAGEMASK) | state;
    m_view.Redraw(node.handle);
}

HWND Tree::EditLabel(HTREEITEM item) {
    EndEdit(true);
    if (!EnsureVisible(item)) return nullptr;
    const CString text = m_owner.AskAbout(*Find(item), false).text;
    if (const TreeNode* node = Find(item); !node || m_owner.TellLabel(TVN_BEGINLABELEDIT, *node, text)) return nullptr;
    RECT place;
    const TreeNode* node = Find(item);
    if (!node || !m_view.GetRect(*node, true, place)) return nullptr;
    // Adds 40 pixels to type in, but not past the client area unless less than 40 would be left:
    // left 20, right 90 and a client width of 100 give 100.
    place.right = std::min<int>(place.right + roomToType, std::max<int>(m_window->GetClientRect().right, place.left + roomToType));
    m_edited = item;
    // Not deleted by the tree, since LabelEdit does that itself. m_edit must be set before Open,
    // which can end the edit at once through EndEdit.
    m_edit = new LabelEdit([this](bool isKept) { EndEdit(isKept); });
    m_edit->Open(*m_window, place, text);
    return Edit();
}

void Tree::EndEdit(bool isKept) {
    // Both are cleared first: DestroyWindow can take the focus away, which calls EndEdit again,
    // and that call must find nothing to do.
    const HTREEITEM item = std::exchange(m_edited, nullptr);
    LabelEdit* edit = std::exchange(m_edit, nullptr);
    if (!edit) return;
    const CString text = edit->GetWindowText();
    const bool hadFocus = CWnd::GetFocus() == edit;
    edit->DestroyWindow();
    // Only if the field had it; otherwise the focus would be taken from where the user has just
    // gone.
    if (hadFocus) m_window->SetFocus();
    const TreeNode* node = Find(item);
    // The owner gets no text when the edit is given up, and a new text is used only if it answers
    // true.
    if (!node || !m_owner.TellLabel(TVN_ENDLABELEDIT, *node, isKept ? text.GetString() : nullptr) || !isKept) return;
    TreeNode* changed = Find(item);
    if (!changed) return;
    // An owner that supplies the text gets the new one to store; the node keeps none.
    if (changed->ownerTellsText)
        m_owner.TellLabel(TVN_SETDISPINFO, *changed, text);
    else
        changed->text = text;
    m_view.Changed();
}
