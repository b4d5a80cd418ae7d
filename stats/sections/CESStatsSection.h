#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

class CounsellingTypes;

// A page of a section, under a tab of its own.
struct StatsTab {
    const char* caption;
    CESBaseDlgEx* (*makePage)(const CounsellingTypes& types);
};

// A part of the statistics window: pages of one subject behind a row of tabs.
class CESStatsSection : public CESBaseDlgEx {
public:
    static constexpr int Tabs = 1029;

    CESStatsSection(const std::vector<StatsTab>& tabs, short firstTab, const CounsellingTypes& types);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnSize();
    void ShowPage(WPARAM, LPARAM tab);

    const std::vector<StatsTab>& m_tabs;
    const short m_firstTab;
    const CounsellingTypes& m_types;
    std::vector<CESBaseDlgEx*> m_pages;  // they belong to themselves
};

// As the statistics window makes them.
CESBaseDlgEx& MakeCompanySection(CWnd& window, const CounsellingTypes& types);
CESBaseDlgEx& MakeCounsellingSection(CWnd& window, const CounsellingTypes& types);
CESBaseDlgEx& MakeIndustrySection(CWnd& window, const CounsellingTypes& types);
