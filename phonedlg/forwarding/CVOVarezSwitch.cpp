#include "phonedlg/forwarding/CVOVarezSwitch.h"

#include "common/RowAt.h"
#include "phonedlg/forwarding/forwarding.h"
#include "platform/system/localtime.h"
#include "store/numbers.h"
#include "store/options/keeping.h"
#include "transactions/lines.h"
#include "uibase/dialog/MaskedField.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

namespace {

enum Item {
    RegisterButton = 4010,
    ReleaseButton,
    FromHour = 4020,
    FromMinute,
    FromColon,
    ToHour,
    ToMinute,
    ToColon,
    Until,
    Weekday,
    AddButton = 4064,
    Exceptions = 4085
};
constexpr int removeColumn = 2;
constexpr const char* weekdays[] = {"일", "월", "화", "수", "목", "금", "토"};

FinishedControl WeekdayCombo() {
    FinishedControl combo = Combo();
    for (int day = 0; day < 7; ++day) combo.With(ComboAddString, weekdays[day], CString::Formatted("%d", day), "");
    return combo;
}

FinishedControl HourCombo() {
    FinishedControl combo = Combo().With(ComboSetDroppedWidth, 150);
    for (int hour = 0; hour < 24; ++hour) {
        const CString text = CString::Formatted("%02d", hour);
        combo.With(ComboAddString, text, text, "");
    }
    return combo;
}

FinishedControl MinuteCombo() {
    FinishedControl combo = Combo().With(ComboSetEnableEdit, 1).With(ComboSetMaskedFormat, "99");
    for (const char* minute : {"00", "15", "30", "45"}) combo.With(ComboAddString, minute, minute, "");
    return combo;
}

FinishedControl Between(const char* text) {
    return TextLabel(text).With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
}

GridForm ExceptionsForm() {
    return {.columns = {{.head = "근무중(착신 제외 시간)", .rate = 30},
                        {.rate = 60},
                        {.rate = 10, .kind = ColumnKind::Picture, .picture = "grid_close"}},
            .rows = 3,
            .headLines = BottomLine,
            .bodyLines = BottomLine,
            .frame = AllLines,
            .headBack = ESGDIGetColor(65)};
}

const PhoneForm& Form() {
    static const PhoneForm form = [] {
        FormControl number = DialPadDialog::NumberField(12, "번호 입력(숫자만)");
        number.control.With(TakeOnlyDigits);
        return PhoneForm("착신 전환",
                         {
                             number,
                             DialPadDialog::FoundList(34, 55, 3, {.field = tr2004::user::name}, {.field = tr2004::user::extension}),
                             {Exceptions, 4, 92, 209, 69, Becomes<CGridworkMng>(ExceptionsForm())},
                             {Weekday, 1, 164, 27, 15, WeekdayCombo()},
                             {FromHour, 30, 164, 27, 15, HourCombo()},
                             {FromColon, 59, 164, 8, 15, Between(":")},
                             {FromMinute, 69, 164, 27, 15, MinuteCombo()},
                             {Until, 98, 164, 8, 15, Between("~")},
                             {ToHour, 107, 164, 27, 15, HourCombo()},
                             {ToColon, 135, 164, 8, 15, Between(":")},
                             {ToMinute, 144, 164, 27, 15, MinuteCombo()},
                             {AddButton, 174, 164, 39, 15, Becomes<CESFlatButton>("추가")},
                             DialPadDialog::PadButton(RegisterButton, "switch_reg"),
                             DialPadDialog::PadButton(ReleaseButton, "switch_unreg"),
                         });
    }();
    return form;
}

CString TimesOf(const _ESFWDExceptInfo& exception) {
    return CString::Formatted("%02d : %02d  ~  %02d : %02d", exception.from / 100, exception.from % 100, exception.to / 100,
                              exception.to % 100);
}

}  // namespace

const MessageTable& CVOVarezSwitch::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_EDIT_SEARCH, Number, &CVOVarezSwitch::Search)
                                          .On(WM_SERVER_REPLY, 2004, &CVOVarezSwitch::OnUsers)
                                          .On(WM_GRID_CELLCLICK, Exceptions, &CVOVarezSwitch::OnExceptionClick)
                                          .On(WM_BUTTON_CLICK, AddButton, &CVOVarezSwitch::AddException)
                                          .On(WM_BUTTON_CLICK, RegisterButton, &CVOVarezSwitch::Register)
                                          .On(WM_BUTTON_CLICK, ReleaseButton, &CVOVarezSwitch::Release);
    return table;
}

CVOVarezSwitch::CVOVarezSwitch(const CString& userId) : DialPadDialog(Form(), userId) {}

BOOL CVOVarezSwitch::OnInitDialog() {
    DialPadDialog::OnInitDialog();
    GridworkSetHeadCellMerge(GetDlgItem(Exceptions), 0, 0, 0, removeColumn);
    PlacePad({.belowMiddle = 15, .aboveButtons = 8}, {RegisterButton, ReleaseButton});
    CString number;
    GetFWDExceptInfo(m_userId, number, m_exceptions);
    SetNumber(number);
    ShowExceptions();
    Edit({GetLocalTime().wDayOfWeek, 900, 1800});
    return FALSE;
}

// Forwarding

void CVOVarezSwitch::Register() {
    const CString number = TypedNumber();
    if (number.IsEmpty()) {
        Tell("착신 전환할 번호를 입력하세요.");
        return SetNumber("");
    }
    if (!ForwardCalls(m_userId, number)) return;
    Keep(m_exceptions.empty() ? "" : number, m_exceptions);
    FollowForwardingTimes(m_userId);  // one of the new times may have begun
    CloseDialog();
}

void CVOVarezSwitch::Release() {
    if (!ForwardCalls(m_userId, "")) return;
    Keep("", {});
    CloseDialog();
}

void CVOVarezSwitch::Keep(const CString& number, const std::vector<_ESFWDExceptInfo>& exceptions) {
    SetFWDExceptInfo(m_userId, number, exceptions);
    WriteUserEnvInfo(m_userId);
}

// The company's users

void CVOVarezSwitch::Search() {
    ClearFound();
    TrRequest request(2004, tr2004::length, m_hWnd);
    request.Text(tr2004::companyId, m_user.companyId.Text());
    if (const CString searched = Typed(); !searched.IsEmpty()) request.Text(tr2004::isSearch, "1").Text(tr2004::searched, searched);
    m_question.Ask(request, m_userId);
}

void CVOVarezSwitch::OnUsers(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    AddFound(reply.Rows(tr2004::users), tr2004::user::extension);
    if (reply.HasMore(tr2004::next)) m_question.AskForMore(tr2004::next, reply);
}

// When calls are not forwarded

int CVOVarezSwitch::TimeIn(int hours, int minutes) const {
    const CString hour = Control<CDropselMng>(hours).GetWindowText().Trim(),
                  minute = Control<CDropselMng>(minutes).GetWindowText().Trim();
    if (hour.IsEmpty() || minute.IsEmpty() || std::atoi(minute) > 59) return -1;
    return std::atoi(hour) * 100 + std::atoi(minute);
}

void CVOVarezSwitch::AddException() {
    const CString weekday = Control<CDropselMng>(Weekday).GetCurHideData().Trim();
    const _ESFWDExceptInfo added{std::atoi(weekday), TimeIn(FromHour, FromMinute), TimeIn(ToHour, ToMinute)};
    if (weekday.IsEmpty() || added.from < 0 || added.to < 0) {
        ShowMessage(0, "요일 또는 시간을 확인 하세요", m_hWnd, "입력오류", MB_OK);
        return;
    }
    const auto same = std::ranges::find(m_exceptions, added.weekday, &_ESFWDExceptInfo::weekday);
    if (same == m_exceptions.end())
        m_exceptions.push_back(added);
    else
        *same = added;
    ShowExceptions();
}

void CVOVarezSwitch::ShowExceptions() {
    CGridworkMng& list = Control<CGridworkMng>(Exceptions);
    GridworkDeleteAllItem(list);
    for (const _ESFWDExceptInfo& exception : m_exceptions) {
        const int row = GridworkAddBodyText(list, CString(weekdays[exception.weekday]) + "요일", -1, 0);
        GridworkSetBodyText(list, row, 1, TimesOf(exception), -1, 0);
    }
    list.Redraw();
}

void CVOVarezSwitch::OnExceptionClick(GridCell cell) {
    const _ESFWDExceptInfo* const clicked = RowAt(m_exceptions, cell.row);
    if (!clicked) return;  // the first half of a double click has removed it
    if (cell.column != removeColumn) return Edit(*clicked);
    m_exceptions.erase(m_exceptions.begin() + cell.row);
    ShowExceptions();
}

void CVOVarezSwitch::Edit(const _ESFWDExceptInfo& exception) {
    ComboSetCurSel(GetDlgItem(Weekday), exception.weekday);
    ComboSetCurSel(GetDlgItem(FromHour), exception.from / 100);
    ComboSetCurSel(GetDlgItem(ToHour), exception.to / 100);
    ComboSetWindowText(GetDlgItem(FromMinute), CString::Formatted("%02d", exception.from % 100));
    ComboSetWindowText(GetDlgItem(ToMinute), CString::Formatted("%02d", exception.to % 100));
}
