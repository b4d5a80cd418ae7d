#pragma once

#include "admin/AdminDialog.h"
#include "uibase/lists/KeyedRows.h"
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
    void Delete();
    void Clear();

    TrRequest Request(const char* mode) const;

    KeyedRows m_entries;
    CString m_key;  // of the chosen one
    PendingReply m_search{*this}, m_saving{*this};
};
