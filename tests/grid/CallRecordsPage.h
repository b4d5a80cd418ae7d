#pragma once

#include "platform/window/CDialog.h"
#include "uibase/dialog/CBranchviewMng.h"
#include "uibase/dialog/CGridworkMng.h"

// A list of calls with every kind of cell, and a second list and a tree that rows can be dragged to.
class CallRecordsPage : public CDialog {
public:
    CallRecordsPage();
    static const MessageTable& Table();

    CGridworkMng m_calls;
    CGridworkMng m_queue;
    CBranchviewMng m_groups;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override { return Table(); }
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override;

private:
    GridForm Calls() const;
    GridForm Queue() const;
    void JoinHeads();
    void FillCalls();
    void FillGroups();
    void CallBack(GridCell cell);
    void CheckAll(GridCell head);
    void AddToGroup(WPARAM, LPARAM drop);
};
