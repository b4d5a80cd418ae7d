#pragma once

#include "admin/AdminDialog.h"
#include "common/keys.h"
#include "uibase/lists/KeyedRows.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

// Decides for each user of the own company whose calls and messages he may look up.
class CESAdminPermit : public AdminDialog {
public:
    CESAdminPermit();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    using Moved = std::map<CString, bool, KeyOrder>;  // who is permitted now, and who isn't any more

    void OnUsers(const TrReply& reply);
    void OnUserChosen(GridCell cell);
    void ShowLists(const Moved& moves);
    void ShowCounts();
    void OnRow(WPARAM grid, LPARAM cell);
    void Permit();
    void Forbid();
    void Move(KeyedRows& from, KeyedRows& to);
    void MarkChosen();
    bool HasUnsaved() const override;
    bool WasPermitted(const CString& userKey) const;
    Moved Moves() const;

    void Save();
    void ReadPermitted(std::function<void(const std::vector<CString>& userKeys)> then, HoldReason reason = HoldReason::Saves);
    void SendLists();
    TrRequest SaveRequest(bool withList) const;

    KeyedRows m_users, m_forbidden, m_permitted;
    CString m_chosen;             // the key of whom it is decided for; empty: nobody yet
    std::vector<CString> m_read;  // the keys that the server has for him
    bool m_isKnown = false;       // whom he may look up
    bool m_hasAllUsers = false;
    PendingReply m_userQuestion{*this};
    Saving m_saving{*this, Saving::Harmless};
};
