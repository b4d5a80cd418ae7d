#pragma once

#include "passkeep/rules.h"
#include "uibase/dialog/CESBaseDlgEx.h"

// Has the user type the present password, and a new one twice.
class NewPasswordDialog : public CESBaseDlgEx {
public:
    NewPasswordDialog();

    const PasswordChange& Typed() const { return m_typed; }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void GoOn();
    void Accept();

    PasswordChange m_typed;
};
