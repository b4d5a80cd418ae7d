#pragma once

#include "stats/choosing/choosing.h"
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

    CountedBy By() const { return m_by; }
    void ChooseTargets();
    void ChooseAmongLines();
    void EditOptions() override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    void Search() override;

private:
    TargetChoice Choice();
    void ChooseDirection(WPARAM button, LPARAM);
    void SearchAgain();
    void ChooseAllResults();
    void ChooseResult();
    StatsCondition ChosenCondition() const;

    bool AskNext();
    void OnCounts(const TrReply& reply);
    void ShowResult();
    StatsTable EmptyTable() const;

    const CountedBy m_by;
    CallDirection m_direction = CallDirection::Both;
    PendingReply m_search{*this, PendingReply::Input::Free};
    std::deque<TrRequest> m_requests;                // that are still to be sent
    std::optional<StatsResult> m_searched, m_shown;  // one that comes in, and the one that the user sees
};
