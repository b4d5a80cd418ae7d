#pragma once

#include "admin/AdminDialog.h"
#include "transactions/companies.h"
#include "transactions/KeptRow.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PendingReply.h"

// Chooses who sells to a company: one of the operator's sales branches, and one of its people.
class CESAdminTeamMng : public AdminDialog {
public:
    explicit CESAdminTeamMng(CWnd* parent);

    TrRow Branch() const { return m_branch.Row(); }  // after IDOK
    TrRow Person() const { return m_person.Row(); }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnBranches(const TrReply& reply);
    void OnPersons(const TrReply& reply);
    void ChooseBranch(GridCell cell);
    void ChoosePerson(GridCell cell);
    void ShowChoice();
    void Take();

    std::vector<KeptRow> m_branches, m_persons;  // as the rows of the lists
    KeptRow m_branch{tr9015::branches.rowLength}, m_person{tr9016::persons.rowLength};
    PendingReply m_branchQuestion{*this}, m_personQuestion{*this};
};
