#pragma once

#include "admin/AdminDialog.h"
#include "admin/registration/StatisticsIndustry.h"
#include "transactions/KeptRow.h"
#include "uibase/dialog/CBranchviewMng.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PendingReply.h"

// Chooses the industry under which statistics count a company: one in the tree or found by its name, and then one of the basic
// industries that belong to it.
class CESAdminProviderJob : public AdminDialog {
public:
    explicit CESAdminProviderJob(CWnd* parent);

    const StatisticsIndustry& Chosen() const { return m_chosen; }  // after IDOK

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnIndustries(const TrReply& reply);
    void ShowTree();
    LRESULT OnSelected(NMHDR& selection);
    void OnTreeClick();
    void ListSelected();
    void Search();
    void OnFound(GridCell cell);
    void List(int industry);  // its basic ones; -1: none
    void OnBasics(const TrReply& reply);
    void TakeFocused();
    void Take(GridCell cell);

    CString GroupName(const CString& group) const;

    std::vector<KeptRow> m_industries;  // groups too
    std::vector<KeptRow> m_basics;
    int m_listed = -1;
    StatisticsIndustry m_chosen;
    PendingReply m_treeQuestion{*this}, m_question{*this};
};
