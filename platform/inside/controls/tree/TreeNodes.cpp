#include "platform/inside/controls/tree/TreeNodes.h"

#include <algorithm>
#include <vector>

bool TreeNode::IsInside(const TreeNode& ancestor) const {
    const TreeNode* node = this;
    while (node && node != &ancestor) node = node->parent;
    return node != nullptr;
}

TreeNode* TreeNode::NextOutside() const {
    const TreeNode* node = this;
    while (node && !node->next) node = node->parent;
    return node ? node->next : nullptr;
}

TreeNodes::TreeNodes() {
    m_root.handle = TVI_ROOT;
    m_root.state = TVIS_EXPANDED;
}

TreeNode* TreeNodes::Find(HTREEITEM handle) {
    if (handle == TVI_ROOT) return &m_root;
    const auto found = m_nodes.find(handle);
    return found == m_nodes.end() ? nullptr : &found->second;
}

TreeNode& TreeNodes::Insert(TreeNode& parent, HTREEITEM after, TreeNode content) {
    content.handle = reinterpret_cast<HTREEITEM>(++m_lastNumber);
    TreeNode& node = m_nodes[content.handle] = std::move(content);
    Link(node, parent, PreviousFor(parent, after, node));
    return node;
}

TreeNode* TreeNodes::PreviousFor(TreeNode& parent, HTREEITEM after, const TreeNode& content) {
    if (after == TVI_FIRST) return nullptr;
    if (after == TVI_SORT) {
        TreeNode* previous = parent.lastChild;
        while (previous && previous->text.CompareNoCase(content.text) > 0) previous = previous->previous;
        return previous;
    }
    TreeNode* sibling = parent.lastChild;
    if (after == TVI_LAST) return sibling;
    while (sibling && sibling->handle != after) sibling = sibling->previous;
    return sibling ? sibling : parent.lastChild;
}

void TreeNodes::Erase(TreeNode& node) {
    while (node.lastChild) Erase(*node.lastChild);
    Unlink(node);
    const HTREEITEM handle = node.handle;
    m_nodes.erase(handle);
}

void TreeNodes::Sort(TreeNode& parent, const Before& before) {
    std::vector<TreeNode*> children;
    for (TreeNode* child = parent.firstChild; child; child = child->next) children.push_back(child);
    std::stable_sort(children.begin(), children.end(), [&](const TreeNode* a, const TreeNode* b) { return before(*a, *b); });
    parent.firstChild = parent.lastChild = nullptr;
    for (TreeNode* child : children) Link(*child, parent, parent.lastChild);
}

void TreeNodes::Link(TreeNode& node, TreeNode& parent, TreeNode* previous) {
    node.parent = &parent;
    node.previous = previous;
    node.next = previous ? previous->next : parent.firstChild;
    (node.previous ? node.previous->next : parent.firstChild) = &node;
    (node.next ? node.next->previous : parent.lastChild) = &node;
}

void TreeNodes::Unlink(TreeNode& node) {
    (node.previous ? node.previous->next : node.parent->firstChild) = node.next;
    (node.next ? node.next->previous : node.parent->lastChild) = node.previous;
}
