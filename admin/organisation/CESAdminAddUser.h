#pragma once

#include "admin/AdminDialog.h"
#include "transactions/KeptRow.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PendingReply.h"

class CESAdminManager;

// The company's lines that are in no department yet, to be added to the one that the organisation chart shows.
class CESAdminAddUser : public AdminDialog {
public:
    explicit CESAdminAddUser(CESAdminManager& chart);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnLines(const TrReply& reply);
    void OnRow(GridCell cell);
    void Add();
    CGridworkMng& List() const;

    CESAdminManager& m_chart;
    std::vector<KeptRow> m_lines;  // as the rows of the list
    PendingReply m_question{*this};
};
