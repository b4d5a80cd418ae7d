#pragma once

#include "stats/pages/CESStatsPage.h"
#include "stats/result/countrequests.h"
#include "uibase/requests/PendingReply.h"

#include <optional>

// The calls of chosen users, departments, numbers, call-back lines, or of chosen counselling types.
class CESCountPage : public CESStatsPage {
public:
    enum Item {
        TargetsButton = 1010,
        BothDirections = 1013,
        Received = 1014,
        Sent = 1015,
        Callbacks = 1016,
        AllResults = 1029,
        Connected = 1031,
        Missed = 1034,
        MissedWhileBusy = 1035,
        Failed = 1036,
    };

    explicit CESCountPage(CountedBy by);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    void Search() override;
    void EditOptions() override;

private:
    void ChooseTargets();
    void ChooseDirection(WPARAM button, LPARAM);
    void SearchAgain();
    void ChooseAllResults();
    void ChooseResult();
    CallResults ChosenResults() const;

    bool AskNext();
    void OnCounts(const TrReply& reply);
    void ShowResult();
    void ForgetResult();

    const CountedBy m_by;
    CallDirection m_direction = CallDirection::Both;
    PendingReply m_search{*this, PendingReply::Input::Free};
    std::deque<TrRequest> m_requests;                // that are still to be sent
    std::vector<TrReply> m_blocks;                   // of the answer to the last one
    std::optional<StatsResult> m_searched, m_shown;  // one that comes in, and the one that the user sees
};
