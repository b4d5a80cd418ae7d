#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// A text and the buttons that answer it, over its parent or the main window.
class CESMessageBox : public CESBaseDlgEx {
public:
    CESMessageBox(CWnd* parent, const char* text, const char* caption, UINT type);

    int DoModal() override;

    std::function<void()> goesOnAtOnce;  // on 예, when DoModal has to wait for another question before it returns

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnButton(WPARAM id, LPARAM);
    CRect MeasureText();
    void PlaceButtons(int top);

    CString m_text;
    const std::vector<int>& m_buttons;  // from left to right
    const bool m_isSecondUsual;         // it has the keyboard
    CWnd* m_over;
    SharedFont m_font;
    bool m_answers = false;
};
