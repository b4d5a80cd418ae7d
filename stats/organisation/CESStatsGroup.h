#pragma once

#include "stats/organisation/Departments.h"
#include "stats/organisation/TreeAssignmentDialog.h"

// The departments by which the company's calls are counted, and who belongs to each.
class CESStatsGroup : public TreeAssignmentDialog {
public:
    CESStatsGroup();

protected:
    const MessageTable& Messages() const override;

    void LoadGroups() override;
    void OnGroups(const TrReply& reply) override;
    void OnChosen() override;
    TrRequest MembersRequest(bool ofChosen) const override;
    TrRequest SaveRequest() const override;
    void WriteMember(TrWriter row, const KeptRow& member, bool isOfChosen) const override;

private:
    enum Command { RenameCommand = 1, AddCommand, DeleteCommand };

    LRESULT OnMenu(WPARAM, LPARAM menu);
    LRESULT OnRenamed(NMHDR& notification);

    void AddBelow(const TreeGroup& department);
    void Delete(const TreeGroup& department, HTREEITEM item);
    CString FaultOf(const CString& name) const;  // empty: a department may have it
    TrRequest ChangeRequest(const char* mode) const;
    TrRequest MembersOf(const TreeGroup* department) const;  // none: all users

    Departments m_departments{*this};
};
