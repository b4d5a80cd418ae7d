#pragma once

#include "phonedlg/frame/ClockTime.h"
#include "platform/controls/CMonthCalCtrl.h"
#include "uibase/dialog/CESBaseDlgEx.h"

// To the owner. wParam: the moment in words, lParam: as YYYYMMDDhhmmss; both const char* and gone when it returns.
constexpr UINT WM_ALARMTIME_SET = 0xA555;

// Asks for a moment, ten minutes from now at the earliest. Stands beside its owner and goes with it.
class CSetupAlarmDlg : public CESBaseDlgEx {
public:
    static void Open(CWnd& owner, const CString& chosen);  // YYYYMMDDhhmmss, or empty; brings back the one that is open

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    CSetupAlarmDlg(CWnd& owner, const CString& chosen);

    void PlaceBeside(const CWnd& window);
    LRESULT OnDay(NMHDR&);
    void OnHourTyped();
    void OnMinuteTyped();
    void StepHour(WPARAM button, LPARAM);
    void StepMinute(WPARAM button, LPARAM);
    void ChangeHalf();
    void Show();
    void ShowWords();
    int Typed(int field) const;  // -1: no number
    void Save();

    CWnd& m_owner;
    ClockTime m_time;
    CMonthCalCtrl m_calendar;
};
