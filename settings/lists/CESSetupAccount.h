#pragma once

#include "uibase/lists/EditedListDialog.h"

// The company's lines: their names, and to whom each hands calls back.
class CESSetupAccount : public EditedListDialog {
public:
    enum { Lines = 4041 };
    CESSetupAccount();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    TrRequest ListRequest() const override;
    std::deque<TrRequest> SaveRequests(const Records& lines) const override;
    const char* WhyNotSaved(const Records& lines) const override;
    void OnCell(GridCell cell);
};
