#pragma once

#include "starter/parts/CESNCDrawDlg.h"

// The starter's messages to the user. The type's low bits choose the buttons, as MB_OKCANCEL and its kin; the pressed one's id
// comes back, IDCANCEL when the box was closed.
int ShowStarterMessage(const char* title, const char* text, int type);

class CMessageBox : public CESNCDrawDlg {
public:
    CMessageBox(const char* title, const char* text, int type);

    BOOL PreTranslateMessage(MSG* message) override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnButton(WPARAM wParam, LPARAM lParam);
    void PlaceButtons(int top, int middle);

    CString m_title, m_text;
    const std::vector<int>& m_buttons;
    CFont m_font;
};
