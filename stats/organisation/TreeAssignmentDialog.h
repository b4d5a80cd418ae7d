#pragma once

#include "stats/organisation/AssignmentDialog.h"
#include "stats/organisation/GroupTree.h"

// An AssignmentDialog whose groups stand in a tree.
class TreeAssignmentDialog : public AssignmentDialog {
protected:
    using AssignmentDialog::AssignmentDialog;
    BOOL OnInitDialog() override;
    static const MessageTable& Table();

    virtual void OnChosen() = 0;                                                   // m_chosen
    void ShowGroups(const TreeGroup& root, const std::vector<TreeGroup>& groups);  // the same one is chosen again

    GroupTree m_tree;
    TreeGroup m_chosen;

private:
    LRESULT OnChoosing() { return !MayLoseMoves(); }
    void OnItemChosen();
};
