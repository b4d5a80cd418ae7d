#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

class CounsellingTypes;

// A page of a section, under a tab of its own.
struct StatsTab {
    const char* caption;
    CESBaseDlgEx* (*makePage)(const CounsellingTypes& types);
};

// A part of the statistics window: pages of one subject behind a row of tabs, and the button that shows it.
struct StatsSection {
    enum Button { Company = 1033, Types = 1035, Industry = 1036 };

    Button button;
    std::vector<StatsTab> tabs;
    short firstTab = 0;
};

const std::vector<StatsSection>& StatsSections();

class CESStatsSection : public CESBaseDlgEx {
public:
    static constexpr int Tabs = 1029;

    CESStatsSection(const StatsSection& section, const CounsellingTypes& types);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnSize();
    void ShowPage(WPARAM, LPARAM tab);

    const StatsSection& m_section;
    const CounsellingTypes& m_types;
    std::vector<CESBaseDlgEx*> m_pages;  // they belong to themselves
};
