#pragma once

#include "uibase/requests/PendingReply.h"

// What the result codes of messages mean.
class CESResultCodeDlg : public CESBaseDlgEx {
public:
    CESResultCodeDlg();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnCodes(const TrReply& reply);

    PendingReply m_question{*this, PendingReply::Input::Free};
};
