#pragma once

#include "uibase/requests/PendingReply.h"

// A window that loads a record of the server and saves it: to copy for the next one. Here it is what the company calls its
// counselling types.
class SampleRecordDialog : public CESBaseDlgEx {
public:
    enum Item { Name = 100, SaveButton, CloseButton };
    SampleRecordDialog();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnReply(const TrReply& reply);
    void Save();

    CString m_id;  // of the record; empty until there is one
    PendingReply m_question{*this};
};
