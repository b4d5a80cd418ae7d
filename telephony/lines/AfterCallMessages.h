#pragma once

#include "platform/window/CWnd.h"
#include "transactions/TrReply.h"

// Loads what users have settled for the message after a call into the store.
class AfterCallMessages : public CWnd {
public:
    AfterCallMessages() { CreateEx(0, "", "", WS_POPUP, CRect(), nullptr); }
    void Load(const CString& userId);

private:
    const MessageTable& Messages() const override;
    void OnSettings(const TrReply& reply);
    void KeepWithoutSender(const CString& userId, const TrReply& reply, const CString& lastSender);
};
