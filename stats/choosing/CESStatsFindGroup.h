#pragma once

#include "stats/choosing/ChoosingDialog.h"
#include "stats/organisation/Departments.h"

// Chooses the departments whose calls are counted, by ticking them in their tree. A department's box also ticks those right below.
class CESStatsFindGroup : public ChoosingDialog {
public:
    enum Item { Tree = 1091, AllButton = 1028 };

    explicit CESStatsFindGroup(TargetChoice choice);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    void Save() override;

private:
    void OnDepartments(const TrReply& reply);
    void OnTreeClick();
    void TickAll();
    CBranchviewMng& List() const { return Control<CBranchviewMng>(Tree); }

    Departments m_departments{*this};
    GroupTree m_tree;
    bool m_ticksAll = true;  // the next time that its button is pressed
};
