#pragma once

#include "admin/AdminDialog.h"
#include "transactions/sendernumbers.h"
#include "uibase/dialog/RecordFields.h"
#include "uibase/lists/KeyedRows.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

// The sender numbers that the operator has registered for customers, and where their messages are refused.
class CESRegCallerID : public AdminDialog {
public:
    CESRegCallerID();
    bool HasUnsaved() const override { return m_fields.IsChanged(); }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Search();
    void OnFound(const TrReply& reply);
    void OnChosen(GridCell cell);
    void Save();
    void SaveOver(const std::vector<TrRow>& found);
    void Delete();
    void Send(const TrRequest& request);
    void Clear();

    TrRequest Request(const char* mode) const;
    TrRequest SaveRequest() const;
    std::string Shown() const;  // the entry that the user sees or types
    CString Key() const { return m_chosen.Text(tr9005::listed::key); }

    KeyedRows m_entries;
    KeptRow m_chosen{tr9005::reply::entries.rowLength};  // blank: a new one is typed
    RecordFields m_fields;
    PendingReply m_search{*this};
    Saving m_saving{*this, Saving::Doubles};
};
