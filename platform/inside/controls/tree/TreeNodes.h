#pragma once

#include "platform/controls/CTreeCtrl.h"

#include <functional>
#include <unordered_map>

// One item. Its family is linked as the tree shows it.
struct TreeNode {
    HTREEITEM handle = nullptr;
    TreeNode* parent = nullptr;
    TreeNode* previous = nullptr;
    TreeNode* next = nullptr;
    TreeNode* firstChild = nullptr;
    TreeNode* lastChild = nullptr;

    CString text;
    bool ownerTellsText = false;
    int image = 0;
    int selectedImage = 0;
    int children = 0;  // what the owner says of them: 1, or I_CHILDRENCALLBACK
    UINT state = 0;
    LPARAM data = 0;

    bool Is(UINT wanted) const { return state & wanted; }
    void Set(UINT mask, bool on) { state = on ? state | mask : state & ~mask; }
    bool IsInside(const TreeNode& ancestor) const;  // or the same
    TreeNode* NextOutside() const;                  // the next one that is not inside it, in the tree's order
};

// The items of a tree and their order, found by number (private to the layer).
class TreeNodes {
public:
    TreeNodes();

    TreeNode* Root() { return &m_root; }
    TreeNode* Find(HTREEITEM handle);  // also TVI_ROOT; none: null
    int Count() const { return static_cast<int>(m_nodes.size()); }

    // After TVI_FIRST, TVI_LAST, TVI_SORT or a sibling.
    TreeNode& Insert(TreeNode& parent, HTREEITEM after, TreeNode content);
    void Erase(TreeNode& node);  // with all inside it
    using Before = std::function<bool(const TreeNode& first, const TreeNode& second)>;
    void Sort(TreeNode& parent, const Before& before);

private:
    static void Link(TreeNode& node, TreeNode& parent, TreeNode* previous);
    static void Unlink(TreeNode& node);
    static TreeNode* PreviousFor(TreeNode& parent, HTREEITEM after, const TreeNode& content);

    TreeNode m_root;
    std::unordered_map<HTREEITEM, TreeNode> m_nodes;
    std::uintptr_t m_lastNumber = 0;
};
