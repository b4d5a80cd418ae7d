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

// Two dates and the buttons that step them by a day or a month. A period lies within one month.
class PeriodBar {
public:
    explicit PeriodBar(CESBaseDlgEx& dialog, PeriodControls controls = {}) : m_dialog(dialog), m_controls(controls) {}

    Period Read() const;
    void Show(const Period& period);

    bool Press(WPARAM button);  // WM_BUTTON_CLICK; false: it isn't one of ours
    bool Pick(WPARAM date);     // WM_COMBO_SELECT, likewise

private:
    void StepDay(int days);
    void StepMonth(int months);
    void ShowMonth(const CString& day, int months);
    void Refuse(const char* why);

    CESBaseDlgEx& m_dialog;
    PeriodControls m_controls;
};
