#pragma once

#include "store/records.h"
#include "uibase/dialog/CESBaseDlgEx.h"

// Asks for ten seconds whether the other party gets the page. It doesn't take the keyboard.
class CESPavletConfirm : public CESBaseDlgEx {
public:
    CESPavletConfirm(const _ESAutoPavletInfo& settings, const CString& address);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnSecond();
    void OnSendButton();
    void OnCancelButton();
    void Send();

    const _ESAutoPavletInfo m_settings;
    const CString m_address;
    int m_secondsLeft = 10;
};
