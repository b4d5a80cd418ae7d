#pragma once

#include "uibase/lists/EditedListDialog.h"

// Further lines whose calls the user receives.
class CESTurnover : public EditedListDialog {
public:
    enum { Lines = 4050 };
    CESTurnover();

private:
    TrRequest ListRequest() const override;
    std::deque<TrRequest> SaveRequests(const Records& lines) const override { return Requests("1", lines); }
    std::deque<TrRequest> DeleteRequests(const Records& lines) const override { return Requests("2", lines); }
    CString Typed(int column, const CString& text) const override;
    bool MayDelete(Records& lines) override;

    std::deque<TrRequest> Requests(const char* mode, const Records& lines) const;
};
