/*
 * Declares the dialog that offers the targets of one source in a single list with tick boxes.
 */
#pragma once

#include "stats/choosing/ChoosingDialog.h"
#include "stats/choosing/TargetSource.h"
#include "uibase/dialog/CGridworkMng.h"

// Chooses a page's targets by ticking them in one list.
class CESStatsFind : public ChoosingDialog {
public:
    enum Item { List = 1030 };

    static DialogForm Form(const char* title, int width, std::vector<GridColumn> columns);

    CESStatsFind(const TargetList& list, TargetChoice choice);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    void Save() override;

private:
    void OnReply(const TrReply& reply);

    // Made by the constructor and never replaced; OnReply fills the list from it, and Save reads
    // the same entries again.
    const std::unique_ptr<TargetSource> m_source;
};
