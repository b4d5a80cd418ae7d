#pragma once

#include "uibase/dialog/MessageTextDialog.h"
#include "uibase/requests/PendingReply.h"

struct EditedMessage {
    CString key, text, customerKey, number;
    CString subject{};
    HWND notifies = nullptr;  // by WM_OPEN_FUNCTION, when the text has been saved
};

// Changes the text of a message that is reserved for later.
class CESTemplate : public MessageTextDialog {
public:
    explicit CESTemplate(EditedMessage message, const CString& title = "");

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Save();
    void OnSaved(const TrReply& reply);

    EditedMessage m_message;
    PendingReply m_saving{*this};
};
