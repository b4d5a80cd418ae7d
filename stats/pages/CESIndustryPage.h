#pragma once

#include "stats/pages/CESStatsPage.h"
#include "stats/pages/IndustryCalls.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/QuietQuestion.h"

// The company's calls beside those of an average company of its industry.
class CESIndustryPage : public CESStatsPage {
public:
    enum Item { SecondColourButton = 1042, SecondChart = 1044 };

    CESIndustryPage();

    void EditOptions() override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    void Search() override;

private:
    void OnIndustry(const TrReply& reply);
    void OnCalls(const TrReply& reply);

    IndustryNames m_names;
    StatsCondition m_searched;
    PendingReply m_search{*this, PendingReply::Input::Free};
    QuietQuestion m_company;  // what its name is
};
