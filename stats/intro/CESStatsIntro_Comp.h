#pragma once

#include "stats/intro/ShrinkingPage.h"

// The sections of the statistics, each with the questions that it answers.
class CESStatsIntro_Comp : public ShrinkingPage {
public:
    enum Item { Company = 1116, Result = 1035, Kind = 1118, Title = 1114, Page = 1115 };

    CESStatsIntro_Comp();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void ShowPage(WPARAM button, LPARAM);

    std::vector<CWnd*> m_pages;  // as their buttons
};
