/*
 * Declares a dialog that searches for calls, shows them page by page with their counts, and
 * cancels ticked ones. The search request is kept between calls so that further pages can be asked
 * for, and questions to the server and cancellations go through separate members.
 */
#pragma once

#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

// The reserved calls of the company, of which those that still wait can be cancelled.
class CESAlarmListDlg : public CESBaseDlgEx {
public:
    // A name without a number is one more than the name before it: SixMonths is 4065, Counts 4068
    // and Pages 4073. A name inserted among them shifts those that follow, up to the next one with
    // a number of its own.
    enum Item {
        Calls = 4050,
        From = 4061,
        To = 4063,
        ThreeMonths = 4064,
        SixMonths,
        OneYear,
        SearchButton,
        Counts,
        Reason = 4070,
        CloseButton = 4072,
        Pages,
        CancelButton = 4591
    };

    CESAlarmListDlg();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnMonths(WPARAM button, LPARAM);
    void LookBack(int months);
    void Search();
    void TurnPage();
    void AskForPage(bool isNewSearch);
    void OnCalls(const TrReply& reply);
    void AddCall(const TrRow& row);
    void ShowCounts();

    void CancelTicked();
    void Check(const std::vector<CString>& ticked, int rowsBefore);
    void Cancel(const std::vector<CString>& calls);
    void OnCancelled(const CString& key);

    struct Numbers {
        int all = 0, open = 0, called = 0, cancelled = 0;
    };
    CGridworkMng& List() const { return Control<CGridworkMng>(Calls); }

    PendingReply m_question{*this, PendingReply::Input::Free};
    Saving m_saving{*this, Saving::Doubles};
    std::optional<TrRequest> m_search;
    std::vector<std::string> m_calls;  // as the list shows them
    Numbers m_numbers;
    bool m_isOutdated = false;  // others have called, or cancelled, some of them
};
