#pragma once

#include "controls/shared/CESMaskEdit.h"

class CDropselCtrl;

// The edit inside a combo.
class CDropselEdit : public CESMaskEdit {
public:
    explicit CDropselEdit(CDropselCtrl& control) : m_control(control) {}
    void Show(const CString& text);        // which the user hasn't typed: no change to tell of
    void ShowChoice(const CString& text);  // the chosen item's text, selected; no change to tell of either

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    void OnChar(UINT character);
    void OnKeyDown(UINT key);
    void OnChange();
    void OnLButtonDown();
    void OnLButtonUp();
    LRESULT OnMouseWheel(WPARAM wParam, LPARAM);
    void OnSetFocus(WPARAM from, LPARAM);
    void OnKillFocus(WPARAM to, LPARAM);

    CDropselCtrl& m_control;
    CString m_lastText;
    bool m_isShowing = false;
    bool m_isFocusingClick = false;
};
