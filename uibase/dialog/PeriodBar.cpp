#include "uibase/dialog/PeriodBar.h"

#include "common/days.h"
#include "controls/combo/Dropsel.h"

namespace {

constexpr const char* differentDays = "검색기간 시작일과 종료일이 다른경우 사용 불가합니다.";
constexpr const char* differentMonths = "검색기간 시작월과 종료월이 다른경우 사용 불가합니다.";

// What the user has left half typed counts as today.
SYSTEMTIME DayOf(const CString& text) {
    return ReadDay(text).value_or(GetLocalTime());
}

}  // namespace

Period PeriodBar::Read() const {
    Period period;
    ComboGetWindowTextFormal(m_dialog.GetDlgItem(m_controls.from), &period.from);
    ComboGetWindowTextFormal(m_dialog.GetDlgItem(m_controls.to), &period.to);
    return period;
}

void PeriodBar::Show(const Period& period) {
    ComboSetWindowTextFormal(m_dialog.GetDlgItem(m_controls.from), period.from);
    ComboSetWindowTextFormal(m_dialog.GetDlgItem(m_controls.to), period.to);
}

bool PeriodBar::Press(WPARAM button) {
    const int id = static_cast<int>(button);
    const CString today = WriteDay(GetLocalTime());
    if (id == m_controls.today) return Show({today, today}), true;
    if (id == m_controls.thisMonth) return ShowMonth(today, 0), true;
    if (id == m_controls.dayBack) return StepDay(-1), true;
    if (id == m_controls.dayOn) return StepDay(1), true;
    if (id == m_controls.monthBack) return StepMonth(-1), true;
    if (id == m_controls.monthOn) return StepMonth(1), true;
    return false;
}

void PeriodBar::StepDay(int days) {
    const Period period = Read();
    if (m_longest == Longest::Month && period.from != period.to) return Refuse(differentDays);
    const CString day = WriteDay(::StepDay(DayOf(period.from), days));
    Show({day, day});
}

void PeriodBar::StepMonth(int months) {
    const Period period = Read();
    if (!IsShortEnough(period)) return Refuse(differentMonths);
    ShowMonth(period.from, months);
}

void PeriodBar::ShowMonth(const CString& day, int months) {
    const SYSTEMTIME start = DayOf(day);
    Show({WriteDay(FirstOfMonth(start, months)), WriteDay(LastOfMonth(start, months))});
}

bool PeriodBar::Pick(WPARAM date) {
    const bool isFrom = static_cast<int>(date) == m_controls.from;
    if (!isFrom && static_cast<int>(date) != m_controls.to) return false;
    const Period period = Read();
    if (IsShortEnough(period)) return true;
    ShowMonth(isFrom ? period.from : period.to, 0);
    m_dialog.GetDlgItem(m_controls.to)->SetFocus();
    Refuse(differentMonths);
    return true;
}

bool PeriodBar::IsShortEnough(const Period& period) const {
    return m_longest == Longest::Any || period.from.Left(6) == period.to.Left(6);
}

// The window may be closed while it is told.
void PeriodBar::Refuse(const char* why) {
    m_dialog.Tell(why);
}
