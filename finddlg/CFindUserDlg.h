/*
 * A modal search among the users of one company; Choose runs it and returns the user picked.
 */
#pragma once

#include "finddlg/FoundUser.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PendingReply.h"

// The users of one company.
class CFindUserDlg : public CESBaseDlgEx {
public:
    CFindUserDlg(CWnd* parent, CString companyId);
    std::optional<FoundUser> Choose();  // none: closed without a choice

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnUsers(const TrReply& reply);
    void OnDoubleClick(GridCell cell) { End(cell.row); }
    void OnChooseButton();
    void End(int row);
    CGridworkMng& List() const;

    const CString m_companyId;
    // Grows part by part as replies come; list lines refer to it by index, so its order must not
    // change.
    std::vector<FoundUser> m_users;
    std::optional<FoundUser> m_chosen;
    PendingReply m_question{*this};
};
