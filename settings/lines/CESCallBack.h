#pragma once

#include "uibase/lists/EditedListDialog.h"

// The company's lines on which callers ask to be called back. They are saved all together; who empties a number removes it.
class CESCallBack : public EditedListDialog {
public:
    enum { Lines = 4050 };
    CESCallBack();

private:
    TrRequest ListRequest() const override { return Request("0"); }
    std::deque<TrRequest> SaveRequests(const Records& lines) const override;
    CString Typed(int column, const CString& text) const override;
    void OnShown(int row, const KeptRow& line) override;

    TrRequest Request(const char* mode) const;
};
