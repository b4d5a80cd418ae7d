#pragma once

#include "platform/text/CString.h"
#include "uibase/dialog/CESBaseDlgEx.h"

// From and to, as yyyymmdd.
struct Period {
    CString from, to;
};

// The dialog's controls of a search period. The numbers are those that its windows commonly have.
struct PeriodControls {
    int from = 4061, to = 4063;
    int dayBack = 4069, today = 4068, dayOn = 4070;
    int monthBack = 4079, thisMonth = 4078, monthOn = 4080;
};

// Two dates and the buttons that step them by a day or a month.
class PeriodBar {
public:
    enum class Longest { Month, Any };
    explicit PeriodBar(CESBaseDlgEx& dialog, PeriodControls controls = {}, Longest longest = Longest::Month)
        : m_dialog(dialog), m_controls(controls), m_longest(longest) {}

    Period Read() const;
    void Show(const Period& period);

    bool Press(WPARAM button);  // WM_BUTTON_CLICK; false: it isn't one of ours
    bool Pick(WPARAM date);     // WM_COMBO_SELECT; false: it isn't one of ours

private:
    void StepDay(int days);
    void StepMonth(int months);
    void ShowMonth(const CString& day, int months);
    bool IsShortEnough(const Period& period) const;
    void Refuse(const char* why);

    CESBaseDlgEx& m_dialog;
    PeriodControls m_controls;
    Longest m_longest;
};
