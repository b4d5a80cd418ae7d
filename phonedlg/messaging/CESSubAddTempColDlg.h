#pragma once

#include "phonedlg/messaging/MessageField.h"

// The placeholders of a template's text: each can be put behind it, or taken out.
class CESSubAddTempColDlg : public CESBaseDlgEx {
public:
    CESSubAddTempColDlg(CWnd* editor, MessageField& field);
    void Begin();  // with the text as it is now

protected:
    const MessageTable& Messages() const override;

private:
    void OnBox(WPARAM box, LPARAM);
    void Cancel();

    MessageField& m_field;
    CString m_before;
};
