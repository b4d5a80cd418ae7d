/*
 * Lets the user edit a search condition on a copy, m_choice, and hands it to the page only when
 * FaultOf finds nothing against it. Kind, unit and option change m_choice at once and ShowChoice
 * then adapts the controls to them. Quarters, weekdays and hours stay in their controls until
 * ReadDetails collects them on saving. Dates are kept as full days in two periods, one for days
 * and one shared by months and years; ReadDates must fetch the typed text before the unit or the
 * dates change.
 */
#include "stats/condition/CESSearchOption.h"

#include "common/days.h"
#include "stats/condition/optionform.h"
#include "stats/condition/quickperiods.h"
#include "stats/condition/units.h"
#include "uibase/dialog/CPlotboardMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/opendialogs.h"

#include <algorithm>

namespace {

// What the field of a date doesn't show: the month stays as it was, the day is the first.
CString HiddenPart(StatsUnit unit, const CString& date) {
    constexpr const char* first = "01";
    if (unit == StatsUnit::Day) return "";
    if (unit == StatsUnit::Month) return first;
    // With 2023 typed over a stored 20240315, this gives "0301" and the date becomes 20230301. If
    // the stored date can't be read, its month is unusable and January takes its place.
    return (ReadDay(date) ? date.Mid(4, 2) : CString(first)) + first;
}

}  // namespace

void EditCondition(CWnd& page, OfferedOptions offered, const StatsCondition& condition,
                   std::function<void(const StatsCondition&)> take) {
    const std::vector<CESSearchOption*> open = AllOpen<CESSearchOption>();
    const auto ofPage = std::ranges::find_if(open, [&](const CESSearchOption* each) { return each->IsOf(page); });
    // An open window keeps the edits made in it; the new condition and callback are ignored.
    if (ofPage != open.end())
        ShowAgain(**ofPage);
    else
        OpenDialog<CESSearchOption>(page, offered, condition, std::move(take));
}

const MessageTable& CESSearchOption::Messages() const {
    using C = CESSearchOption;
    // The table is built once for all windows. The loops rely on the button numbers of each group
    // being consecutive, so a number put between them would be routed to the wrong method.
    static const MessageTable table = [] {
        MessageTable rows = MessageTable::After(Table()).On(WM_BUTTON_CLICK, SaveButton, &C::Save);
        for (WPARAM kind = Cumulative; kind <= Comparison; ++kind) rows.On(WM_BUTTON_CLICK, kind, &C::ChooseKind);
        for (WPARAM unit = Years; unit <= Days; ++unit) rows.On(WM_BUTTON_CLICK, unit, &C::ChooseUnit);
        for (WPARAM option = WholePeriod; option <= Hours; ++option) rows.On(WM_BUTTON_CLICK, option, &C::ChooseOption);
        for (const QuickPeriod& quick : QuickPeriods()) rows.On(WM_BUTTON_CLICK, static_cast<WPARAM>(quick.button), &C::MoveDates);
        return rows;
    }();
    return table;
}

CESSearchOption::CESSearchOption(CWnd& page, OfferedOptions offered, const StatsCondition& condition,
                                 std::function<void(const StatsCondition&)> take)
    : CESBaseDlgEx(SearchOptionForm(), &page),
      m_page(page.m_hWnd),
      m_offered(offered),
      m_take(std::move(take)),
      m_choice(condition) {
    m_caption.border = 2;
    const CString yesterday = WriteDay(StepDay(GetLocalTime(), -1));
    // Both periods begin as yesterday, then the one of the condition's unit takes its dates. A
    // condition in months thus leaves yesterday ready for when the user turns to days.
    m_days = m_months = {yesterday, yesterday};
    (condition.unit == StatsUnit::Day ? m_days : m_months) = {condition.from, condition.to};
}

BOOL CESSearchOption::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    // From here on the controls hold these details; m_choice gets them back in ReadDetails.
    for (int i = 0; i < callcounts::quarters; ++i) Check(FirstQuarter + i, m_choice.quarters[i]);
    for (int i = 0; i < callcounts::weekdays; ++i) Check(FirstWeekday + i, m_choice.weekdays[i]);
    ComboSetCurSel(Control<CDropselMng>(FirstHour), m_choice.firstHour);
    ComboSetCurSel(Control<CDropselMng>(LastHour), m_choice.lastHour);
    Check(ShowsHours, m_choice.showsHours);
    ShowChoice();
    ShowDates();
    CenterWindow();
    return TRUE;
}

// What the user chooses

void CESSearchOption::ChooseKind(WPARAM button, LPARAM) {
    // The buttons stand in the order of the enum: Comparison is 1044, and 1044 - 1042 = 2 is
    // StatsKind::Comparison. Units and options are derived in the same way.
    m_choice.kind = static_cast<StatsKind>(static_cast<int>(button) - Cumulative);
    ShowChoice();
}

void CESSearchOption::ChooseUnit(WPARAM button, LPARAM) {
    // Has to come before the unit changes, since Dates() and HiddenPart go by the current unit.
    // Otherwise a year's text would be read as a day and overwrite the wrong period.
    ReadDates();
    m_choice.unit = static_cast<StatsUnit>(static_cast<int>(button) - Years);
    ShowChoice();
    ShowDates();
}

void CESSearchOption::ChooseOption(WPARAM button, LPARAM) {
    m_choice.option = static_cast<StatsOption>(static_cast<int>(button) - WholePeriod);
    ShowChoice();
}

void CESSearchOption::MoveDates(WPARAM button, LPARAM) {
    // Dates typed but not yet read are taken over first, so that the move starts from what the
    // user sees.
    ReadDates();
    // The search can't miss, because Messages() sends only the buttons of QuickPeriods() here.
    Dates() = Moved(Dates(), *std::ranges::find(QuickPeriods(), static_cast<int>(button), &QuickPeriod::button));
    ShowDates();
}

// The dates

Period& CESSearchOption::Dates() {
    // Years and months share a period, so a month survives a change to years and back.
    return m_choice.unit == StatsUnit::Day ? m_days : m_months;
}

void CESSearchOption::ShowDates() {
    // Indexed by StatsUnit, so the order has to stay year, month, day.
    constexpr const char* masks[] = {"9999", "9999/99", "9999/99/99"};
    const Period& dates = Dates();
    for (const auto& [field, date] : {std::pair(From, dates.from), std::pair(To, dates.to)}) {
        const CDropselMng& control = Control<CDropselMng>(field);
        ComboSetMaskedFormat(control, masks[static_cast<int>(m_choice.unit)]);
        ComboSetWindowTextFormal(control, UnitKey(m_choice.unit, date));
    }
}

void CESSearchOption::ReadDates() {
    Period& dates = Dates();
    for (const auto& [field, date] : {std::pair(From, &dates.from), std::pair(To, &dates.to)}) {
        // The text lacks what the unit hides: 202404 in a month field becomes 20240401. Nothing is
        // checked here; FaultOf rejects dates that can't be read.
        const CString shown = Control<CDropselMng>(field).GetWindowTextFormal();
        *date = shown + HiddenPart(m_choice.unit, *date);
    }
}

// What goes with the choice

void CESSearchOption::ShowChoice() {
    const bool isComparisonOfDays = m_choice.kind == StatsKind::Comparison && m_choice.unit == StatsUnit::Day;
    // Two single days can't be compared by weekday, so the option falls back to the whole period.
    // This is done before the option is copied, so that all the controls below show the corrected
    // one.
    if (isComparisonOfDays && m_choice.option == StatsOption::Weekdays) m_choice.option = StatsOption::WholePeriod;
    const StatsOption option = m_choice.option;
    const bool offersHours = m_choice.kind == StatsKind::PerPeriod && option == StatsOption::Hours;

    ChooseRadioButton(*this, {Cumulative, PerPeriod, Comparison}, Cumulative + static_cast<int>(m_choice.kind));
    ChooseRadioButton(*this, {Years, Months, Days}, Years + static_cast<int>(m_choice.unit));
    ChooseRadioButton(*this, {WholePeriod, Quarters, Weekdays, Hours}, WholePeriod + static_cast<int>(option));
    // Quarters go with years only, and this is kept from both sides: while quarters are chosen the
    // other units are disabled, and with another unit the quarters are. The user has to leave
    // quarters before choosing months or days.
    for (const int unit : {Months, Days}) Enable(unit, option != StatsOption::Quarters);
    Enable(Quarters, m_choice.unit == StatsUnit::Year);
    Enable(Weekdays, !isComparisonOfDays);
    Enable(ShowsHours, m_choice.unit == StatsUnit::Day);

    // With totals only, these choices are hidden but m_choice isn't changed, so the kind and
    // option passed in remain in force.
    for (const int item : {PerPeriod, Comparison, Quarters, Weekdays, Hours}) Show(item, m_offered == OfferedOptions::All);
    for (int i = 0; i < callcounts::quarters; ++i) Show(FirstQuarter + i, option == StatsOption::Quarters);
    for (int i = 0; i < callcounts::weekdays; ++i) Show(FirstWeekday + i, option == StatsOption::Weekdays);
    for (const int item : {FirstHour, HoursTilde, LastHour}) Show(item, option == StatsOption::Hours);
    // The box appears only for hours per period, and is enabled only for days; its mark is kept
    // while it is hidden.
    Show(ShowsHours, offersHours);
    for (const QuickPeriod& quick : QuickPeriods()) Show(quick.button, quick.unit == m_choice.unit);

    ShowHelp(offersHours);
    ChartSetData(Control<CPlotboardMng>(Example), ExampleOf(m_choice.kind));
}

// The texts are indexed by the enums' values and must keep their order. Hours have two texts: the
// one about the hour box replaces the general one when that box is offered.
void CESSearchOption::ShowHelp(bool offersHours) {
    constexpr const char* kindHeads[] = {"* 누적통계", "* 기간통계", "* 비교통계"};
    constexpr const char* kinds[] = {
        "누적통계는 선택 기간의 누적 통화량을 출력합니다.\r\n누적기간은 검색기간을 기준으로 합니다.",
        "기간통계는 선택 기간의 기간별 통화량을 출력합니다.\r\n검색단위를 기준으로 그래프를 출력합니다.",
        "비교통계는 선택 기간의 비교 통화량을 출력합니다.\r\n검색기간의 왼쪽칸이 기준값이되고, 오른쪽칸이 비교값이 됩니다.",
    };
    constexpr const char* units[] = {
        "단위별로 통계값을 분류합니다.\r\n년 : 년단위로 그래프를 출력합니다.",
        "단위별로 통계값을 분류합니다.\r\n월 : 월단위로 그래프를 출력합니다.",
        "단위별로 통계값을 분류합니다.\r\n일 : 일단위로 그래프를 출력합니다.",
    };
    constexpr const char* options[] = {
        "기간 : 검색단위 별로 해당 기간을 조회합니다.",
        "분기 : 분기를 기준으로 통화량을 조회합니다.\r\n검색단위는 년도만 가능합니다.",
        "요일 : 요일을 기준으로 통화량을 조회합니다.",
        "시간 : 시간을 기준으로 통화량을 조회합니다.\r\n예시) 08~19 검색시 08~09, 09~10...19~20시로 검색됩니다.",
    };
    PutText(KindHelpHead, kindHeads[static_cast<int>(m_choice.kind)]);
    PutText(KindHelp, kinds[static_cast<int>(m_choice.kind)]);
    PutText(UnitHelp, units[static_cast<int>(m_choice.unit)]);
    PutText(OptionHelp, offersHours
                            ? "시간 : 시간별 조회를 진행합니다. \r\n - 시간대 체크 시 해당 시간대에 대한 통계값을 출력합니다."
                            : options[static_cast<int>(m_choice.option)]);
}

// Saving

void CESSearchOption::ReadDetails() {
    for (int i = 0; i < callcounts::quarters; ++i) m_choice.quarters[i] = IsChecked(FirstQuarter + i);
    for (int i = 0; i < callcounts::weekdays; ++i) m_choice.weekdays[i] = IsChecked(FirstWeekday + i);
    m_choice.firstHour = ComboGetCurSel(Control<CDropselMng>(FirstHour));
    m_choice.lastHour = ComboGetCurSel(Control<CDropselMng>(LastHour));
    m_choice.showsHours = IsChecked(ShowsHours);
    ReadDates();
    // Only the period of the chosen unit goes into the condition; the other one is lost when the
    // window closes.
    m_choice.from = Dates().from;
    m_choice.to = Dates().to;
}

// Returns the first fault found, so the order decides which message the user sees.
const char* FaultOf(const StatsCondition& condition) {
    const auto key = [&](const CString& day) { return UnitKey(condition.unit, day); };
    // Dates are compared in whole units, so that the current month or year can be chosen although
    // it isn't over. If today is 20240315, the month of 20240331 passes and that of 20240401 is
    // refused.
    const CString from = key(condition.from), to = key(condition.to), today = key(WriteDay(GetLocalTime()));
    const auto isChosen = std::identity();
    if (!ReadDay(condition.from) || !ReadDay(condition.to)) return "검색기간의 날짜를 확인해 주세요.";
    if (today < from || today < to) return "시스템 일자보다 최신일자입니다..";
    if (to < from) return "시작일자가 종료일자보다 최신일자입니다..";
    // A comparison needs two different units; two days of the same month count as equal when
    // months are compared.
    if (condition.kind == StatsKind::Comparison && from == to) return "시작일자와 종료일자가 동일합니다.";
    if (condition.option == StatsOption::Quarters && std::ranges::none_of(condition.quarters, isChosen))
        return "분기를 선택하지 않았습니다.";
    if (condition.option == StatsOption::Weekdays && std::ranges::none_of(condition.weekdays, isChosen))
        return "요일을 선택하지 않았습니다.";
    const HourRange hours = HoursOf(condition);
    // The order of the hours matters only where each gets a column. They are compared after
    // limiting, so 24 to 23 becomes 23 to 23 and passes.
    if (condition.Over() == CountedOver::HoursOfDay && hours.last < hours.first) return "시작 시간이 종료 시간보다 늦습니다.";
    return nullptr;
}

void CESSearchOption::Save() {
    ReadDetails();
    // On a fault the window stays open with everything entered, and the page isn't told.
    if (const char* fault = FaultOf(m_choice)) {
        Tell(fault);
        return;
    }
    m_take(m_choice);
    // Copied because the window may be closed while the message is shown, and m_hWnd can't be
    // relied on afterwards.
    const HWND window = m_hWnd;
    Tell("저장되었습니다.");
    if (IsWindow(window)) DestroyWindow();
}
