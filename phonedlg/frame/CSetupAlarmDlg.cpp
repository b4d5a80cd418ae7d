#include "phonedlg/frame/CSetupAlarmDlg.h"

#include "common/formatting.h"
#include "platform/controls/standard.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/opendialogs.h"

#include <algorithm>
#include <cstdlib>

namespace {

enum Item {
    SaveButton = 4029,
    Calendar = 4037,
    Words = 4039,
    Hour = 4042,
    Minute,
    Half,
    HourUp,
    MinuteUp,
    HalfUp,
    HourDown,
    MinuteDown,
    HalfDown,
    CancelButton = 4052
};
constexpr int earliest = 10 * 60, proposed = 11 * 60;  // seconds from now
constexpr int firstColumn = 150, secondColumn = 178, thirdColumn = 206, up = 58, middle = 76, down = 94;

FinishedControl Number() {
    return TextField(FieldPlain, ES_CENTER);
}

FinishedControl Centred(int border) {
    return TextLabel().With(LabelSetBorderStyle, border).With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
}

FinishedControl Arrow(const char* sign) {
    return Becomes<CESFlatButton>(sign).With(ButtonSetUseDspFocus, 1);
}

const DialogForm& Form() {
    static const DialogForm form("예약콜 시간 설정", 244, 172,
                                 {
                                     {Words, 8, 8, 228, 16, Centred(LineLabelBorder).With(LabelSetControlFont, 10, "")},
                                     {4041, 142, 30, 94, 114, GroupBox("시간")},
                                     {HourUp, firstColumn, up, 22, 14, Arrow("▲")},
                                     {Hour, firstColumn, middle, 22, 15, Number()},
                                     {HourDown, firstColumn, down, 22, 14, Arrow("▼")},
                                     {4051, 172, middle, 6, 15, Centred(NoLabelBorder).With(LabelSetText, ":", 0)},
                                     {MinuteUp, secondColumn, up, 22, 14, Arrow("▲")},
                                     {Minute, secondColumn, middle, 22, 15, Number()},
                                     {MinuteDown, secondColumn, down, 22, 14, Arrow("▼")},
                                     {HalfUp, thirdColumn, up, 22, 14, Arrow("▲")},
                                     {Half, thirdColumn, middle, 22, 15, Centred(LineLabelBorder)},
                                     {HalfDown, thirdColumn, down, 22, 14, Arrow("▼")},
                                     {SaveButton, 78, 150, 42, 15, Becomes<CESFlatButton>("저장")},
                                     {CancelButton, 124, 150, 42, 15, Becomes<CESFlatButton>("취소")},
                                 });
    return form;
}

// The moment that was chosen before, unless it is too near by now.
std::time_t FirstShown(const CString& chosen) {
    const std::time_t now = std::time(nullptr), former = chosen.IsEmpty() ? 0 : ClockTime::Read(chosen).Moment();
    return former >= now + earliest ? former : now + proposed;
}

}  // namespace

const MessageTable& CSetupAlarmDlg::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .OnNotify(Calendar, MCN_SELCHANGE, &CSetupAlarmDlg::OnDay)
                                          .On(WM_EDIT_CHANGE, Hour, &CSetupAlarmDlg::OnHourTyped)
                                          .On(WM_EDIT_CHANGE, Minute, &CSetupAlarmDlg::OnMinuteTyped)
                                          .On(WM_BUTTON_CLICK, HourUp, &CSetupAlarmDlg::StepHour)
                                          .On(WM_BUTTON_CLICK, HourDown, &CSetupAlarmDlg::StepHour)
                                          .On(WM_BUTTON_CLICK, MinuteUp, &CSetupAlarmDlg::StepMinute)
                                          .On(WM_BUTTON_CLICK, MinuteDown, &CSetupAlarmDlg::StepMinute)
                                          .On(WM_BUTTON_CLICK, HalfUp, &CSetupAlarmDlg::ChangeHalf)
                                          .On(WM_BUTTON_CLICK, HalfDown, &CSetupAlarmDlg::ChangeHalf)
                                          .On(WM_BUTTON_CLICK, SaveButton, &CSetupAlarmDlg::Save)
                                          .On(WM_BUTTON_CLICK, CancelButton, &CSetupAlarmDlg::CloseDialog);
    return table;
}

void CSetupAlarmDlg::Open(CWnd& owner, const CString& chosen) {
    for (CSetupAlarmDlg* picker : AllOpen<CSetupAlarmDlg>())
        if (&picker->m_owner == &owner) return ShowAgain(*picker);
    opendialogs::Show(*new CSetupAlarmDlg(owner, chosen));
}

CSetupAlarmDlg::CSetupAlarmDlg(CWnd& owner, const CString& chosen)
    : CESBaseDlgEx(Form(), &owner), m_owner(owner), m_time(FirstShown(chosen)) {
    m_caption.height = 41;
    m_closesByEscape = true;
}

BOOL CSetupAlarmDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    m_calendar.Create(WS_CHILD | WS_VISIBLE | WS_TABSTOP, MapDialogRect(CRect(8, 33, 136, 144)), this, Calendar);
    m_calendar.SetCurSel(m_time.day);
    const ClockTime first = m_time;
    for (const int field : {Hour, Minute}) EditSetMaskedFormat(GetDlgItem(field), "99");  // empties it, and m_time with it
    m_time = first;
    for (const int arrow : {HourUp, HourDown, MinuteUp, MinuteDown}) GetDlgItem(arrow)->ModifyStyle(WS_TABSTOP, 0);
    Show();
    PlaceBeside(*m_owner.GetTopLevelParent());
    GotoDlgCtrl(GetDlgItem(Hour));
    return FALSE;
}

void CSetupAlarmDlg::PlaceBeside(const CWnd& window) {
    const CRect owner = window.GetWindowRect(), screen = GetWorkArea(owner.CenterPoint());
    const CSize size = GetWindowRect().Size();
    const int x = owner.right + size.cx <= screen.right ? owner.right : std::max(owner.left - size.cx, screen.left);
    MoveWindow(CRect(CPoint(x, owner.top + (owner.Height() - size.cy) / 2), size));
}

void CSetupAlarmDlg::Show() {
    PutText(Hour, CString::Formatted("%02d", m_time.hour));
    PutText(Minute, CString::Formatted("%02d", m_time.minute));
    PutText(Half, m_time.isAfternoon ? "PM" : "AM");
    ShowWords();
}

void CSetupAlarmDlg::ShowWords() {
    PutText(Words, m_time.IsOnClock() ? m_time.Words() : CString());
}

LRESULT CSetupAlarmDlg::OnDay(NMHDR&) {
    m_time.day = m_calendar.GetCurSel();
    ShowWords();
    return 0;
}

int CSetupAlarmDlg::Typed(int field) const {
    const CString text = TypedText(field).Trim();
    return text.IsEmpty() || !IsDigitString(text) ? -1 : std::atoi(text);
}

void CSetupAlarmDlg::OnHourTyped() {
    m_time.hour = Typed(Hour);
    ShowWords();
}

void CSetupAlarmDlg::OnMinuteTyped() {
    m_time.minute = Typed(Minute);
    ShowWords();
}

void CSetupAlarmDlg::StepHour(WPARAM button, LPARAM) {
    m_time.StepHour(button == HourUp ? 1 : -1);
    Show();
}

void CSetupAlarmDlg::StepMinute(WPARAM button, LPARAM) {
    constexpr int minutes = 60;
    m_time.minute = (m_time.minute + (button == MinuteUp ? 1 : -1) + minutes) % minutes;
    Show();
}

void CSetupAlarmDlg::ChangeHalf() {
    m_time.isAfternoon = !m_time.isAfternoon;
    Show();
}

void CSetupAlarmDlg::Save() {
    const char* const problem = !m_time.IsOnClock() ? "시간은 1시부터 12시, 분은 0분부터 59분까지 입력할 수 있습니다."
                                : m_time.Moment() - std::time(nullptr) < earliest ? "현재시간보다 10분 이후 부터\n지정 가능합니다."
                                                                                  : nullptr;
    if (problem) {
        Tell(problem);
        return;
    }
    const CString words = m_time.Words(), text = m_time.Text();
    m_owner.SendMessage(WM_ALARMTIME_SET, reinterpret_cast<WPARAM>(words.Text().c_str()),
                        reinterpret_cast<LPARAM>(text.Text().c_str()));
    CloseDialog();
}
