#pragma once

#include "admin/AdminDialog.h"
#include "uibase/lists/KeyedRows.h"
#include "uibase/requests/LatestData.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/RequestSeries.h"

// Decides for each user of the own company whose calls and messages he may look up.
class CESAdminPermit : public AdminDialog {
public:
    CESAdminPermit();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnUsers(const TrReply& reply);
    void OnUserChosen(GridCell cell);
    void OnPermitted(const TrReply& reply);
    void ShowLists(const std::map<CString, bool>& moves);
    void ShowCounts();
    void OnRow(WPARAM grid, LPARAM cell);
    void Permit();
    void Forbid();
    void Move(KeyedRows& from, KeyedRows& to);
    void MarkChosen();
    bool HasUnsaved() const override;
    bool MayLeaveUser();
    TrRequest PermittedRequest() const;
    bool WasPermitted(const CString& userKey) const;
    std::map<CString, bool> Moves() const;  // of the user: who is permitted now, and who isn't any more

    void Save();
    void ReadAgain(std::function<void(const std::vector<CString>& userKeys)> then);
    void SendLists();
    TrRequest SaveRequest(bool withList) const;
    void OnSaved(SeriesEnd end);

    KeyedRows m_users, m_forbidden, m_permitted;
    CString m_chosen;             // the key of whom it is decided for; empty: nobody yet
    std::vector<CString> m_read;  // the keys that the server has for him
    bool m_isKnown = false;       // whom he may look up
    bool m_hasAllUsers = false;
    LatestData m_latest{*this};
    PendingReply m_userQuestion{*this}, m_question{*this};
    RequestSeries m_saving{*this, &CESAdminPermit::OnSaved};
};
