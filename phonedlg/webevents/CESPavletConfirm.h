#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// Asks for ten seconds whether the other party gets the page. It doesn't take the keyboard.
class CESPavletConfirm : public CESBaseDlgEx {
public:
    CESPavletConfirm(const CString& address, bool sendsUnanswered);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnSecond();
    void Send();

    const CString m_address;
    const bool m_sendsUnanswered;
    int m_secondsLeft = 10;
};
