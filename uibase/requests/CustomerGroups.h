#pragma once

#include "store/records.h"
#include "uibase/requests/PendingReply.h"

// Adds those of a tr2001 reply.
void AddCustomerGroups(std::vector<_ESGroupMng>& groups, const TrReply& reply);

// Brings the store's customer groups up to date after a window has changed them, and tells the main window:
//     .On(WM_SERVER_REPLY, 2001, &C::OnGroups)    which calls    m_groups.Take(reply);
class CustomerGroups {
public:
    explicit CustomerGroups(CESBaseDlgEx& window) : m_window(window), m_question(window, PendingReply::Input::Free) {}

    void Reload();
    void Take(const TrReply& reply);

private:
    CESBaseDlgEx& m_window;
    PendingReply m_question;
    std::vector<_ESGroupMng> m_groups;
};
