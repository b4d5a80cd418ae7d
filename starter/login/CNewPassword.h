#pragma once

#include "passkeep/rules.h"
#include "starter/parts/CESNCDrawDlg.h"

// Has the user type the present password, and a new one twice.
class CNewPassword : public CESNCDrawDlg {
public:
    CNewPassword();

    const PasswordChange& Typed() const { return m_typed; }
    BOOL PreTranslateMessage(MSG* message) override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Accept();

    PasswordChange m_typed;
};
