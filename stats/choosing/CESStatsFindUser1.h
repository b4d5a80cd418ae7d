#pragma once

#include "stats/choosing/ChoosingDialog.h"
#include "stats/organisation/Departments.h"
#include "uibase/lists/KeyedRows.h"

// Chooses the users whose calls are counted, department by department.
class CESStatsFindUser1 : public ChoosingDialog {
public:
    enum Item {
        Tree = 4074,
        UsersCaption = 4076,
        Users = 4089,
        ChosenCaption = 4066,
        Chosen = 4088,
        AddButton = 4190,
        RemoveButton
    };

    explicit CESStatsFindUser1(TargetChoice choice);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    void Save() override;

private:
    void OnDepartments(const TrReply& reply);
    void OnDepartment();
    void OnUsers(const TrReply& reply);
    void AskForUsers(const TreeGroup& department);
    void Add();
    void Remove();
    void TickFrom(int row);

    Departments m_departments{*this};
    GroupTree m_tree;
    KeyedRows m_users, m_chosen;
    bool m_isFirst = true;  // the first list has all users, and so those who were chosen until now
    PendingReply m_question{*this};
};
