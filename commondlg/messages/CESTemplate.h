#pragma once

#include "uibase/dialog/MessageTextDialog.h"
#include "uibase/requests/Saving.h"

struct EditedMessage {
    CString key, text, customerKey, number;
    std::vector<CString> images{};  // as the server names them
    CString subject{};
    HWND notifies = nullptr;  // by WM_OPEN_FUNCTION, when the text has been saved
};

// Changes the text of a message that is reserved for later.
class CESTemplate : public MessageTextDialog {
public:
    explicit CESTemplate(EditedMessage message, const CString& title = "");
    bool HasUnsaved() const override { return Typed() != m_known; }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    CString AsSent(const CString& typed) const override;
    bool HasPictures() const override { return !m_message.images.empty(); }
    void Save();
    void Send(const CString& text);

    EditedMessage m_message;
    CString m_known;  // what was typed when the text was shown, or saved
    Saving m_saving{*this, Saving::Doubles};
};
