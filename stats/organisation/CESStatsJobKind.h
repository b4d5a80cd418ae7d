#pragma once

#include "stats/organisation/TreeAssignmentDialog.h"

// The industries by which the statistics compare companies, and which codes of the tax office belong to each.
class CESStatsJobKind : public TreeAssignmentDialog {
public:
    CESStatsJobKind();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

    void LoadGroups() override;
    void OnGroups(const TrReply& reply) override;
    void OnChosen() override;
    TrRequest MembersRequest(bool ofChosen) const override;
    TrRequest SaveRequest() const override;
    void WriteMember(TrWriter row, const KeptRow& member, bool isOfChosen) const override;

private:
    void OnMembersHead(GridCell head);
    void AddCode();
    CString FaultOf(const CString& name, const CString& code) const;  // empty: it can be added

    std::vector<TreeGroup> m_industries;
    int m_added = 0;  // codes, since the window opened
    PendingReply m_question{*this};
};
