#pragma once

#include "uibase/requests/PendingReply.h"

// The companies that share lines with the user's.
class CESBLFMonitoring : public CESBaseDlgEx {
public:
    explicit CESBLFMonitoring(CWnd* parent = nullptr);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnCompanies(const TrReply& reply);

    PendingReply m_question{*this};
};
