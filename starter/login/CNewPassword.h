#pragma once

#include "starter/parts/CESNCDrawDlg.h"

// Has the user type a new password twice.
class CNewPassword : public CESNCDrawDlg {
public:
    CNewPassword();

    const CString& Password() const { return m_password; }
    BOOL PreTranslateMessage(MSG* message) override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Accept();

    CString m_password;
};
