#pragma once

#include "uibase/lists/EditedListDialog.h"

// The company's groups of customers.
class CESSetupGroup : public EditedListDialog {
public:
    enum { Groups = 4043 };
    CESSetupGroup();

private:
    TrRequest ListRequest() const override;
    std::deque<TrRequest> SaveRequests(const Records& groups) const override;
    std::deque<TrRequest> DeleteRequests(const Records& groups) const override;
    void BeginNew(KeptRow& group) const override;
    const char* WhyNotSaved(const Records& groups) const override;
    bool MayDelete(Records& groups) override;
    void OnShown(int row, const KeptRow& group) override;
};
