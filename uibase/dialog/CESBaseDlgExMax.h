#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

constexpr DWORD SizedDialogStyle = DialogStyle | WS_THICKFRAME | WS_MAXIMIZEBOX;

// A dialog that the user sizes by its borders, and maximises. It is never smaller than at first.
class CESBaseDlgExMax : public CESBaseDlgEx {
public:
    explicit CESBaseDlgExMax(const DialogForm& form);

    static const MessageTable& Table();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override { return Table(); }

private:
    void PressCaptionButton() override;
    LRESULT OnNcHitTest(CPoint screen);
};
