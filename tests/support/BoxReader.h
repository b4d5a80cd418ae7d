#pragma once

#include "controls/button/Clickpad.h"
#include "tests/support/messages.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/messagebox/CESMessageBox.h"

#include <vector>

// Reads the message boxes that open meanwhile, and presses a button of each.
class BoxReader {
public:
    enum Button { Ok = 1022, Yes = 1032, No = 1034 };

    explicit BoxReader(Button answer = Ok)
        : m_timer(SetTimer(nullptr, 0, 20, [this, answer](HWND, TimerId) { ReadAndAnswer(answer); })) {}
    ~BoxReader() { KillTimer(nullptr, m_timer); }
    BoxReader(const BoxReader&) = delete;
    BoxReader& operator=(const BoxReader&) = delete;

    std::vector<CString> texts;

private:
    void ReadAndAnswer(Button answer) {
        CWnd* box = CWnd::GetActiveWindow();
        if (!dynamic_cast<CESMessageBox*>(box)) box = FirstOpen<CESMessageBox>();  // another window has opened over it
        if (!box) return;
        texts.push_back(box->GetDlgItemText(1120));
        box->SendMessage(WM_BUTTON_CLICK, answer);
    }

    TimerId m_timer;
};

// Presses a button and reads what the user is told, or asked.
inline CString Press(CWnd* dialog, int button, BoxReader::Button answer = BoxReader::Ok) {
    BoxReader boxes(answer);
    dialog->SendMessage(WM_BUTTON_CLICK, static_cast<WPARAM>(button));
    Until([&] { return !boxes.texts.empty(); });
    return boxes.texts.empty() ? CString() : boxes.texts.back();
}
