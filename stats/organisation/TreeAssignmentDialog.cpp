/*
 * Ties the tree's selection to m_chosen: a change of item is first put to MayLoseMoves, and once
 * it has happened, the group is copied and OnChosen is called. ShowGroups refills the tree and
 * selects the former group by its id.
 */
#include "stats/organisation/TreeAssignmentDialog.h"

const MessageTable& TreeAssignmentDialog::Table() {
    using C = TreeAssignmentDialog;
    static const MessageTable table = MessageTable::After(AssignmentDialog::Table())
                                          .On(WM_TREE_SELCHANGING, Groups, &C::OnChoosing)
                                          .On(WM_TREE_SELCHANGED, Groups, &C::OnItemChosen);
    return table;
}

BOOL TreeAssignmentDialog::OnInitDialog() {
    AssignmentDialog::OnInitDialog();
    m_tree.ShowIn(Control<CBranchviewMng>(Groups));
    return TRUE;
}

void TreeAssignmentDialog::ShowGroups(const TreeGroup& root, const std::vector<TreeGroup>& groups) {
    const CString chosen = m_chosen.id;
    m_tree.Show(root, groups);
    m_tree.Choose(chosen);
}

void TreeAssignmentDialog::OnItemChosen() {
    const TreeGroup* group = m_tree.Chosen();
    // With no item selected, m_chosen keeps the last group.
    if (!group) return;
    m_chosen = *group;
    OnChosen();
}
