#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// The placeholders of a template's text: each can be put behind it, or taken out.
class CESSubAddTempColDlg : public CESBaseDlgEx {
public:
    CESSubAddTempColDlg(CWnd* editor, CWnd& field);
    void Begin();  // with the text as it is now

protected:
    const MessageTable& Messages() const override;

private:
    void OnBox(WPARAM box, LPARAM);
    void Cancel();

    CWnd& m_field;
    CString m_before;
};
