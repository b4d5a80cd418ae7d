#pragma once

#include "platform/inside/controls/tree/LabelEdit.h"
#include "platform/inside/controls/tree/TreeView.h"

// The items of a tree window and what can be done with them, the owner being told and asked (private to the layer).
class Tree {
public:
    void Attach(CWnd& window);
    TreeView& View() { return m_view; }
    TreeOwner& Owner() { return m_owner; }
    TreeNode* Find(HTREEITEM item);  // not the root
    TreeNode* Selected() { return Find(m_view.selected); }
    int Count() const { return m_nodes.Count(); }

    HTREEITEM Insert(const TVINSERTSTRUCT& wanted);
    bool Delete(HTREEITEM item);  // TVI_ROOT: all
    bool Get(TVITEM& item);
    bool Set(const TVITEM& item);
    HTREEITEM Next(UINT which, HTREEITEM item);
    bool Sort(HTREEITEM parent, const TreeNodes::Before& before);

    bool Select(HTREEITEM item, UINT cause);  // none: nothing
    void SelectDropTarget(HTREEITEM item);
    bool ShowFirst(HTREEITEM item);
    bool Expand(HTREEITEM item, UINT how);
    bool EnsureVisible(HTREEITEM item);
    void ToggleCheck(TreeNode& node);

    HWND EditLabel(HTREEITEM item);
    HWND Edit() const { return m_edit ? m_edit->m_hWnd : nullptr; }
    void EndEdit(bool isKept);

private:
    void Take(TreeNode& node, const TVITEM& item);
    void DeleteInside(TreeNode& node);
    void DeleteNode(HTREEITEM item);
    void SelectBeside(const TreeNode& leaving);
    void MakeSelected(HTREEITEM item, UINT cause);
    void OpenParents(const TreeNode& node);

    CWnd* m_window = nullptr;
    TreeNodes m_nodes;
    TreeOwner m_owner;
    TreeView m_view{m_nodes, m_owner};
    LabelEdit* m_edit = nullptr;  // while a label is edited; deletes itself
    HTREEITEM m_edited = nullptr;
    CString m_told;  // what the owner last told of an item
};
