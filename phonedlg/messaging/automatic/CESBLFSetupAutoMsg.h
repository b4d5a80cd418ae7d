#pragma once

#include "phonedlg/messaging/automatic/AutoMessageSettings.h"
#include "phonedlg/messaging/MessageField.h"

// The message after a call was handed back: what one's own customers read, and what is added when a call comes to oneself.
class CESBLFSetupAutoMsg : public AutoMessageSettings {
public:
    explicit CESBLFSetupAutoMsg(CWnd* parent);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void ShowStored() override;
    bool IsInUse() const override;
    TrRequest Written() const override;
    void Save() override;

    void OnPaint();
    void OnText();

    MessageField m_handBackText, m_receiveText;
};
