/*
 * Sorts groups into a tree of two levels below a root and finds them again by item or id. Show
 * rebuilds everything, and Add appends to m_groups and m_items together, so that one index means
 * the same group in both. ShowIn must come before any call that touches the tree control.
 */
#include "stats/organisation/GroupTree.h"

#include "common/keys.h"

#include <algorithm>
#include <cstdlib>
#include <map>

FinishedControl GroupTreeControl(const std::vector<const char*>& commands) {
    FinishedControl tree = Becomes<CBranchviewMng>()
                               .With(TreeSetControlFont, 9, "")
                               .With(TreeSetModify, 0, TVS_DISABLEDRAGDROP, 0)
                               .With(TreeSetEditLabel, !commands.empty());
    int command = 0;
    for (const char* text : commands) tree.With(TreeInsertPopupMenu, ++command, text, 0);
    return tree;
}

void GroupTree::Clear() {
    m_groups.clear();
    m_items.clear();
    TreeDeleteAllItems(*m_tree);
}

void GroupTree::Show(const TreeGroup& root, std::vector<TreeGroup> groups) {
    Clear();
    std::map<CString, std::size_t> families;
    // Ranks families by first appearance. Groups 20/002, 10/000, 20/000 rank family 20 as 0 and 10
    // as 1, and are sorted to 20/000, 20/002, 10/000.
    for (const TreeGroup& group : groups) families.try_emplace(group.family, families.size());
    std::ranges::stable_sort(groups, {},
                             [&](const TreeGroup& group) { return std::pair(families[group.family], std::atoi(group.place)); });

    const HTREEITEM top = Add(root, TVI_ROOT);
    HTREEITEM head = top;
    CString family;
    for (const TreeGroup& group : groups) {
        // A group whose family has no head goes directly below the root rather than under the head
        // of another family.
        const HTREEITEM item = Add(group, group.IsHead() || group.family != family ? top : head);
        if (!group.IsHead()) continue;
        head = item;
        family = group.family;
    }
    for (const HTREEITEM item : m_items) TreeExpand(*m_tree, item, TVE_EXPAND);
}

HTREEITEM GroupTree::Add(const TreeGroup& group, HTREEITEM parent) {
    m_groups.push_back(group);
    m_items.push_back(TreeInsertItemB(*m_tree, group.name, parent, TVI_LAST));
    return m_items.back();
}

const TreeGroup* GroupTree::At(HTREEITEM item) const {
    const auto found = std::ranges::find(m_items, item);
    return found == m_items.end() ? nullptr : &m_groups[found - m_items.begin()];
}

// An empty or unknown id leaves the selection as it is.
void GroupTree::Choose(const CString& id) {
    const auto found = std::ranges::find_if(m_groups, HasKey(id), &TreeGroup::id);
    if (!id.IsEmpty() && found != m_groups.end()) TreeSelectItem(*m_tree, m_items[found - m_groups.begin()]);
}
