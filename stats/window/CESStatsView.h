#pragma once

#include "stats/sections/CESStatsSection.h"
#include "uibase/dialog/CESBaseDlgExMax.h"
#include "uibase/requests/CounsellingTypes.h"
#include "uibase/requests/QuietQuestion.h"

// The statistics window: a column of buttons, each with the section that it shows beside it. The first one shows the intro.
class CESStatsView : public CESBaseDlgExMax {
public:
    enum Item { IntroButton = 1037, View = 1001 };

    CESStatsView();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override { return Table(); }

private:
    static const MessageTable& Table();
    void AskForTypeName();
    void OnTypes(const TrReply& reply);
    void OnSectionButton(WPARAM button, LPARAM);
    void ShowIntro() { Show(IntroButton); }
    void Show(int button);
    void OnSize(UINT, int width, int height);

    CounsellingTypes m_types{*this};
    QuietQuestion m_typeName;  // what the company calls them
    CWnd* m_intro = nullptr;
    std::vector<CESBaseDlgEx*> m_sections;  // as in StatsSections(); they go with the window
};
