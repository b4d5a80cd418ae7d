#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// Has the user type a new password twice.
class NewPasswordDialog : public CESBaseDlgEx {
public:
    NewPasswordDialog();

    const CString& Password() const { return m_password; }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void AskAgain();
    void Accept();

    CString m_password;
};
