#pragma once

#include "admin/AdminDialog.h"
#include "transactions/KeptRow.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/RequestSeries.h"

#include <set>

// Decides for each user of the own company whose calls and messages he may look up.
class CESAdminPermit : public AdminDialog {
public:
    CESAdminPermit();

    void CloseDialog() override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnLines(const TrReply& reply);
    void OnUserChosen(GridCell cell);
    void AskForPermitted();
    void OnPermitted(const TrReply& reply);
    void ShowLists();
    void ShowCounts();
    void OnRow(WPARAM grid, LPARAM cell);
    void OnHead(WPARAM grid, LPARAM cell);
    void Permit();
    void Forbid();
    void Move(int from, bool permit);
    bool MayLeaveUser();

    void Save();
    TrRequest SaveRequest(bool withList) const;
    void OnSaved(const TrReply& reply);

    bool IsEverybodyPermitted() const;  // whose list is empty
    CString KeyOf(int line) const;
    CGridworkMng& List(int grid) const { return Control<CGridworkMng>(grid); }

    std::vector<KeptRow> m_lines;            // of the company
    CString m_chosen;                        // the key of whom it is decided for; empty: nobody yet
    std::set<CString> m_permitted, m_saved;  // by their keys
    bool m_isKnown = false;                  // whom he may look up
    PendingReply m_lineQuestion{*this}, m_question;
    RequestSeries m_saving{*this};
};
