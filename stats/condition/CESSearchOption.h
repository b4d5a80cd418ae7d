#pragma once

#include "controls/button/Clickpad.h"
#include "stats/condition/StatsCondition.h"
#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/dialog/PeriodBar.h"

#include <functional>

enum class OfferedOptions { All, Totals };  // totals: over a whole period only

// What a page of the statistics searches for, but for its targets. There is one such window for a page, and it closes with it.
void EditCondition(CWnd& page, OfferedOptions offered, const StatsCondition& condition,
                   std::function<void(const StatsCondition&)> take);

const char* FaultOf(const StatsCondition& condition);  // why it can't be searched for; none: it can

class CESSearchOption : public CESBaseDlgEx {
public:
    enum Item {
        Cumulative = 1042,
        PerPeriod = 1043,
        Comparison = 1044,
        Years = 1045,
        Months = 1046,
        Days = 1047,
        WholePeriod = 1048,
        Quarters = 1049,
        Weekdays = 1050,
        Hours = 1051,
        FirstQuarter = 1052,
        From = 1056,
        To = 1057,
        FirstWeekday = 1059,  // Sunday
        FirstHour = 1066,
        LastHour = 1067,
        HoursTilde = 1068,
        KindHelpHead = 1074,
        KindHelp = 1075,
        UnitHelp = 1077,
        OptionHelp = 1079,
        SaveButton = 1082,
        Example = 1083,
        ShowsHours = 1106,
    };

    CESSearchOption(CWnd& page, OfferedOptions offered, const StatsCondition& condition,
                    std::function<void(const StatsCondition&)> take);
    bool IsOf(const CWnd& page) const { return m_page == page.m_hWnd; }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void ChooseKind(WPARAM button, LPARAM);
    void ChooseUnit(WPARAM button, LPARAM);
    void ChooseOption(WPARAM button, LPARAM);
    void MoveDates(WPARAM button, LPARAM);
    void Save();

    Period& Dates();  // of the chosen unit
    void ShowDates();
    void ReadDates();
    void ShowChoice();
    void ShowHelp(bool offersHours);
    void ReadDetails();

    void Show(int item, bool isShown) { GetDlgItem(item)->ShowWindow(isShown ? SW_SHOW : SW_HIDE); }
    void Enable(int button, bool isEnabled) { EnableControl(button, isEnabled); }
    void Check(int box, bool isChecked) { ButtonSetCurrentState(GetDlgItem(box), isChecked); }
    bool IsChecked(int box) const { return ButtonGetCurrentState(GetDlgItem(box)) != 0; }

    const HWND m_page;
    const OfferedOptions m_offered;
    const std::function<void(const StatsCondition&)> m_take;
    StatsCondition m_choice;
    Period m_days, m_months;  // those of the day unit, and those of the other two
};
