#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// One chart of few bars and one of many, in the style that its user chooses.
class ChartPage : public CESBaseDlgEx {
public:
    ChartPage();
    static const MessageTable& Table();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override { return Table(); }

private:
    void ChooseStyle(WPARAM id, LPARAM);
};
