#pragma once

#include "stats/window/StatsSection.h"
#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/requests/CounsellingTypes.h"

// The statistics window: a column of buttons, each with the section that it shows beside it.
class CESStatsView : public CESBaseDlgEx {
public:
    CESStatsView();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override { return Table(); }

private:
    static const MessageTable& Table();
    void OnTypes(const TrReply& reply);
    void OnButton(WPARAM button, LPARAM);
    void OnSize(UINT, int width, int height);

    CounsellingTypes m_types{*this};
    std::vector<CWnd*> m_sections;  // as in StatsSections(); they go with the window
};
