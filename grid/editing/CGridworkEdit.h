#pragma once

#include "controls/shared/CESMaskEdit.h"

// To the grid, its parent.
constexpr UINT WM_GRIDEDIT_CANCEL = 0x8550;
constexpr UINT WM_GRIDEDIT_COMMIT = 0x8551;
constexpr UINT WM_GRIDEDIT_KILLFOCUS = 0x8552;

// The edit over a cell. No key is taken from it by the dialog around the grid.
class CGridworkEdit : public CESMaskEdit {
public:
    CGridworkEdit() { ReportEveryEnter(TRUE); }
    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }
    BOOL PreTranslateMessage(MSG* message) override;

private:
    void OnEditKeyUp(UINT key);
    LRESULT OnGetDlgCode();
    void OnKillFocus();
};
