#pragma once

#include "admin/AdminDialog.h"
#include "transactions/sendernumbers.h"
#include "uibase/dialog/RecordFields.h"
#include "uibase/lists/KeyedRows.h"
#include "uibase/requests/LatestData.h"
#include "uibase/requests/PendingReply.h"

// The sender numbers that the operator has registered for customers, and where their messages are refused.
class CESRegCallerID : public AdminDialog {
public:
    CESRegCallerID();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Search();
    void OnReply(const TrReply& reply);
    void OnChosen(GridCell cell);
    void Save();
    void SaveOver(const std::vector<TrRow>& found);
    void Send();
    void Delete();
    void Clear();

    TrRequest Request(const char* mode) const;
    CString Key() const { return m_chosen.Text(tr9005::listed::key); }

    KeyedRows m_entries;
    KeptRow m_chosen{tr9005::reply::entries.rowLength};  // blank: a new one is typed
    RecordFields m_fields;
    LatestData m_latest{*this};
    PendingReply m_search{*this}, m_saving{*this};
};
