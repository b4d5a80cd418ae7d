#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// The settings, a page for each subject. Each page loads and saves for itself.
class CESSetupMain : public CESBaseDlgEx {
public:
    enum Item { Tabs = 4001, FirstPage = 4003 };  // the other pages have the next numbers
    CESSetupMain();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void ShowPage(WPARAM, LPARAM tab);
};
