#pragma once

#include "platform/text/CString.h"
#include "uibase/dialog/CBranchviewMng.h"
#include "uibase/dialog/DialogForm.h"

#include <vector>

// One of those that a tree sorts: a department of a company, or an industry.
struct TreeGroup {
    CString id;
    CString family;  // the code that it has in common with the one above it
    CString place;   // its own there; "000": it is the one above the others
    CString name;

    bool IsHead() const { return place == "000"; }
};

FinishedControl GroupTreeControl(const std::vector<const char*>& commands = {});  // of its menu, counted from 1

// Groups of two levels below a root, as a tree shows them.
class GroupTree {
public:
    void ShowIn(const CBranchviewMng& tree) { m_tree = &tree; }
    void Show(const TreeGroup& root, std::vector<TreeGroup> groups);
    void Clear();

    const std::vector<TreeGroup>& All() const { return m_groups; }  // from top to bottom, with the root
    const TreeGroup* At(HTREEITEM item) const;                      // none: there is no such item
    const TreeGroup* Chosen() const { return At(TreeGetSelectedItem(*m_tree)); }
    void Choose(const CString& id);  // the window hears of it as of a click
    HTREEITEM ItemOf(std::size_t group) const { return m_items[group]; }

private:
    HTREEITEM Add(const TreeGroup& group, HTREEITEM parent);

    const CBranchviewMng* m_tree = nullptr;
    std::vector<TreeGroup> m_groups;
    std::vector<HTREEITEM> m_items;
};
