#pragma once

#include "admin/AdminDialog.h"
#include "uibase/requests/PendingReply.h"

// The companies that use automatic messages, and how much of their credit they have used.
class CESAdminAutoMsgUser : public AdminDialog {
public:
    CESAdminAutoMsgUser();

protected:
    const MessageTable& Messages() const override;

private:
    void Search();
    void OnCompanies(const TrReply& reply);

    PendingReply m_question{*this};
};
