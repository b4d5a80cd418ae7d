#pragma once

#include "admin/AdminDialog.h"
#include "uibase/lists/KeyedRows.h"
#include "uibase/requests/RequestSeries.h"

// Decides for each user of the own company whose calls and messages he may look up.
class CESAdminPermit : public AdminDialog {
public:
    CESAdminPermit();

    bool MayClose() override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnUsers(const TrReply& reply);
    void OnUserChosen(GridCell cell);
    void OnPermitted(const TrReply& reply);
    void ShowLists();
    void ShowCounts();
    void OnRow(WPARAM grid, LPARAM cell);
    void OnHead(WPARAM grid, LPARAM cell);
    void Permit();
    void Forbid();
    void Move(KeyedRows& from, KeyedRows& to);
    bool MayLeaveUser();

    void Save();
    TrRequest SaveRequest(bool withList) const;
    void OnSaved(SeriesEnd end);

    KeyedRows m_users, m_forbidden, m_permitted;
    CString m_chosen;             // the key of whom it is decided for; empty: nobody yet
    std::vector<CString> m_read;  // the keys that the server has for him
    bool m_isKnown = false;       // whom he may look up
    bool m_isChanged = false;
    PendingReply m_userQuestion{*this}, m_question;
    RequestSeries m_saving{*this, &CESAdminPermit::OnSaved};
};
