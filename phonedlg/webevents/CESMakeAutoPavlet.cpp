#include "phonedlg/webevents/CESMakeAutoPavlet.h"

#include "common/formatting.h"
#include "common/sitesettings.h"
#include "store/automatic.h"
#include "store/recordcodes.h"
#include "transactions/weblinks.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/MaskedField.h"

#include <cstdlib>

namespace {

enum Item {
    SaveButton = 4029,
    Outgoing = 4063,
    Incoming,
    Both,
    AtOnce = 4068,
    AfterQuestion,
    ForMissed = 4072,
    NotForMissed,
    Line = 4080,
    From = 4083,
    To = 4085,
    Address = 4092,
    OwnNumber,
    Since,
    WhenRinging = 4098,
    WhenConnected = 4101,
    WhenOver,
    InUse = 4107,
    NotInUse,
    UnansweredToo,
    UnansweredNot,
    OwnNumberLabel
};
constexpr int weekdays[] = {4075, 4076, 4077, 4078, 4079, 4019, 4081};
constexpr const char* weekdayNames[] = {"월", "화", "수", "목", "금", "토", "일"};
constexpr int left = 10, field = 66;

const DialogForm& Form() {
    static const DialogForm form = [] {
        FormRow row(10, 21);
        std::vector<FormControl> controls = {
            {4095, left, row, 52, 15, "사용유무"},
            {InUse, field, row, 50, 15, Button(RadioButton, "사용")},
            {NotInUse, 130, row, 60, 15, Button(RadioButton, "사용안함")},
            {4060, left, ++row, 52, 15, "사용회선"},
            {Line, field, row, 80, 15, TextLabel()},
            {OwnNumberLabel, 152, row, 60, 15, "전체회선번호"},
            {OwnNumber, 214, row, 104, 15, TextField().With(TakeOnlyNumbers).With(EditSetLimitText, 15)},
            {4100, left, ++row, 52, 15, "URL주소"},
            {Address, field, row, 252, 15, TextField().With(EditSetReadOnly, 1)},
            {4062, left, ++row, 52, 15, "발송구분"},
            {Outgoing, field, row, 60, 15, Button(RadioButton, "전화발신시")},
            {Incoming, 140, row, 60, 15, Button(RadioButton, "전화수신시")},
            {Both, 214, row, 60, 15, Button(RadioButton, "발신+수신")},
            {4066, left, ++row, 52, 15, "전화수신"},
            {WhenRinging, field, row, 60, 15, Button(RadioButton, "벨울릴때")},
            {WhenConnected, 140, row, 60, 15, Button(RadioButton, "통화연결후")},
            {WhenOver, 214, row, 60, 15, Button(RadioButton, "통화종료후")},
            {4067, left, ++row, 52, 15, "발송옵션"},
            {AtOnce, field, row, 60, 15, Button(RadioButton, "자동발송")},
            {AfterQuestion, 140, row, 66, 15, Button(RadioButton, "확인창 발송")},
            {4097, 208, row, 4, 15, "("},
            {UnansweredToo, 214, row, 40, 15, Button(RadioButton, "발송")},
            {UnansweredNot, 258, row, 48, 15, Button(RadioButton, "미발송")},
            {4099, 308, row, 4, 15, ")"},
            {4070, field, ++row - 4, 252, 13, "(기본값 미발송, 확인창 확인 클릭시 발송)"},
            {4071, left, ++row, 52, 15, "부재발송"},
            {ForMissed, field, row, 166, 15, Button(RadioButton, "사용 (부재전화시 문자 자동발송)")},
            {NotForMissed, 236, row, 60, 15, Button(RadioButton, "사용안함")},
            {4074, left, ++row, 52, 15, "요일설정"},
        };
        for (int day = 0; day < 7; ++day)
            controls.push_back({weekdays[day], field + 34 * day, row, 30, 15, Button(CheckButton, weekdayNames[day])});
        for (const FormControl& control : std::vector<FormControl>{
                 {4082, left, ++row, 52, 15, "시간설정"},
                 {From, field, row, 40, 15, TextField().With(EditSetLimitText, 5)},
                 {4084, 110, row, 50, 15, "시 부터 ~"},
                 {To, 164, row, 40, 15, TextField().With(EditSetLimitText, 5)},
                 {4035, 208, row, 40, 15, "시 까지"},
                 {4086, left, ++row, 52, 15, "중복발송"},
                 {4087, field, row, 40, 15, TextField().With(EditSetEnableEdit, 0)},
                 {4088, 110, row, 208, 15, "일 (설정 기간내 동일 번호로 재전송 안함)"},
                 {4089, left, ++row, 52, 15, "일발송량"},
                 {4090, field, row, 40, 15, TextField().With(EditSetEnableEdit, 0)},
                 {4091, 110, row, 208, 15, "건 (하루 발송건수 설정)"},
                 {Since, left, ++row, 300, 15, TextLabel()},
                 {SaveButton, 143, ++row, 42, 15, Becomes<CESFlatButton>("저장")},
             })
            controls.push_back(control);
        return DialogForm("다솜벨 서비스 환경설정", 328, ++row, std::move(controls));
    }();
    return form;
}

// The settings of a user who has never had any.
void FillUp(_ESAutoPavletInfo& push) {
    const auto set = [](auto& value, auto usual) {
        if (value.Text().Trim().IsEmpty()) value = usual;
    };
    set(push.state, Usage::Off);
    set(push.direction, ChosenCalls::Incoming);
    set(push.moment, CallMoment::Over);
    set(push.confirm, Confirmation::NotNeeded);
    set(push.unconfirmed, Unconfirmed::Sent);
    set(push.missedCalls, MissedCalls::Told);
    set(push.weekdays, "1111100");
    set(push.from, "0800");
    set(push.to, "2000");
    set(push.url, GetSiteSetting(SiteSetting::PushSender));
}

// "9" and "9:30" as 0900 and 0930; empty: no time of the day.
CString TimeOf(CString typed) {
    if (typed.GetLength() <= 2) typed += "00";
    typed.Remove(':');
    if (typed.GetLength() == 3) typed = "0" + typed;
    const bool isTime = typed.GetLength() == 4 && IsDigitString(typed) && std::atoi(typed) <= 2400 && std::atoi(typed.Mid(2)) < 60;
    return isTime ? typed : CString();
}

CString ShownTime(const CString& time) {
    return time.Left(2) + ":" + time.Mid(2, 2);
}

}  // namespace

const MessageTable& CESMakeAutoPavlet::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, &CESMakeAutoPavlet::OnButton)
                                          .On(WM_BUTTON_CLICK, SaveButton, &CESMakeAutoPavlet::Save);
    return table;
}

CESMakeAutoPavlet::CESMakeAutoPavlet()
    : CESBaseDlgEx(Form()),
      m_choices(*this, {{&_ESAutoPavletInfo::state, Usage::InUse, {InUse, NotInUse}},
                        {&_ESAutoPavletInfo::direction, ChosenCalls::Outgoing, {Outgoing, Incoming, Both}},
                        {&_ESAutoPavletInfo::moment, CallMoment::Rings, {WhenRinging, WhenConnected, WhenOver}},
                        {&_ESAutoPavletInfo::confirm, Confirmation::NotNeeded, {AtOnce, AfterQuestion}},
                        {&_ESAutoPavletInfo::unconfirmed, Unconfirmed::Sent, {UnansweredToo, UnansweredNot}},
                        {&_ESAutoPavletInfo::missedCalls, MissedCalls::Told, {ForMissed, NotForMissed}}}) {}

BOOL CESMakeAutoPavlet::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CString line = m_user.userId.Text();
    FormatPhoneNumber(line);
    PutText(Line, line);
    for (const int id : {OwnNumberLabel, OwnNumber}) GetDlgItem(id)->ShowWindow(HasOwnNumber() ? SW_SHOW : SW_HIDE);
    Show();
    m_saving.Look(
        Request("1"), [this](const TrReply& now) { TakeSettings(now); }, HoldReason::Loads, Saving::IsBlank);
    return TRUE;
}

TrRequest CESMakeAutoPavlet::Request(const char* mode) const {
    TrRequest request(3032, tr3032::length, nullptr);
    request.Text(tr3032::mode, mode).Text(tr3032::companyId, m_user.companyId.Text());
    return request.Text(tr3032::userKey, m_user.userKey.Text()), request;
}

// The server refuses a user who has never had any settings; he begins with the usual ones.
void CESMakeAutoPavlet::TakeSettings(const TrReply& now) {
    if (!now.Failed()) SetAutoPavletInfo(m_user.userId.Text(), m_push = ReadWebPagePush(now));
    m_isLoaded = true;
    Show();
}

// Whether the line has a mobile number beside its own.
bool CESMakeAutoPavlet::HasOwnNumber() const {
    return m_user.phoneType == LineProduct::Dcs;
}

void CESMakeAutoPavlet::Show() {
    ShowState();
    FillUp(m_push);
    CString number = m_push.lineNumber.Text().IsEmpty() ? m_user.senderNumber.Text() : m_push.lineNumber.Text();
    FormatPhoneNumber(number);
    PutText(OwnNumber, number);
    PutText(Address, m_push.url.Text());
    PutText(From, ShownTime(m_push.from.Text()));
    PutText(To, ShownTime(m_push.to.Text()));
    for (int day = 0; day < 7; ++day) ButtonSetCurrentState(GetDlgItem(weekdays[day]), m_push.weekdays.bytes[day] == '1');
    m_choices.Show(m_push);
    Allow();
    m_settled = WrittenBytes();
}

void CESMakeAutoPavlet::ShowState() {
    SetTitle(CString(Form().title) + (m_push.state == Usage::InUse ? " (다솜벨 사용중)" : " (다솜벨 미사용중)"));
    PutText(Since, ServiceDate());
}

CString CESMakeAutoPavlet::ServiceDate() const {
    const auto line = [](const char* what, const CString& moment) {
        CString shown = FormattedField(moment, FieldDateTime);
        shown.Replace("-", ".");
        return shown.IsEmpty() ? CString() : "* 서비스 " + CString(what) + " : " + shown;
    };
    if (m_push.state != Usage::InUse) return line("해지일", m_push.cancelled.Text());
    return m_push.modified.Text().IsEmpty() ? line("신청일", m_push.applied.Text()) : line("수정일", m_push.modified.Text());
}

void CESMakeAutoPavlet::Allow() {
    const bool isUsed = m_isLoaded && m_push.state == Usage::InUse, hasMoment = isUsed && m_push.direction != ChosenCalls::Outgoing;
    const auto allow = [this](std::initializer_list<int> buttons, bool allowed) {
        for (const int button : buttons) EnableControl(button, allowed);
    };
    allow({InUse, NotInUse, SaveButton}, m_isLoaded);
    allow({Outgoing, Incoming, Both, AtOnce, AfterQuestion}, isUsed);
    allow({WhenRinging, WhenConnected, WhenOver, ForMissed, NotForMissed}, hasMoment);
    allow({UnansweredToo, UnansweredNot}, isUsed && m_push.confirm == Confirmation::Needed);
    for (const int day : weekdays) EnableControl(day, isUsed);
    for (const int id : {OwnNumber, From, To}) EditSetEnableEdit(GetDlgItem(id), isUsed);
}

void CESMakeAutoPavlet::OnButton(WPARAM id, LPARAM) {
    if (m_choices.Press(static_cast<int>(id), m_push)) Allow();
}

bool CESMakeAutoPavlet::Complain(const char* why, int id) {
    Tell(why);
    GotoDlgCtrl(GetDlgItem(id));
    return false;
}

bool CESMakeAutoPavlet::IsWhole(const _ESAutoPavletInfo& push) {
    if (push.lineNumber.Text().IsEmpty()) return Complain("사용회선 휴대폰번호가 등록되지 않았습니다.", OwnNumber);
    for (const auto& [time, field] : {std::pair(push.from, From), std::pair(push.to, To)})
        if (time.Text().IsEmpty()) return Complain("시간을 확인해 주세요. 예: 09:00", field);
    return true;
}

_ESAutoPavletInfo CESMakeAutoPavlet::Typed() const {
    const auto text = [this](int id) { return TypedText(id).Trim(); };
    _ESAutoPavletInfo push = m_push;
    push.lineNumber = PlainNumber(HasOwnNumber() ? text(OwnNumber) : m_user.userId.Text());
    push.from = TimeOf(text(From));
    push.to = TimeOf(text(To));
    for (int day = 0; day < 7; ++day) push.weekdays.bytes[day] = ButtonGetCurrentState(GetDlgItem(weekdays[day])) ? '1' : '0';
    return push;
}

TrRequest CESMakeAutoPavlet::Written() const {
    if (m_push.state != Usage::InUse) return Request("3");
    TrRequest request = Request("2");
    request.Text(tr3032::userId, m_user.userId.Text());
    return WriteWebPagePush(request, Typed()), request;
}

std::string CESMakeAutoPavlet::WrittenBytes() const {
    return std::string(Written().Row().Bytes({trheader::size, tr3032::length - trheader::size}));
}

bool CESMakeAutoPavlet::HasUnsaved() const {
    return m_isLoaded && WrittenBytes() != m_settled;
}

void CESMakeAutoPavlet::Save() {
    const bool isUsed = m_push.state == Usage::InUse;
    _ESAutoPavletInfo kept = Typed();
    if (isUsed && !IsWhole(kept)) return;
    if (!isUsed) GetAutoPavletInfo(m_user.userId.Text(), kept);
    kept.state = m_push.state;
    const auto hear = [this, sent = WrittenBytes()](SaveEnd end, const SavedRequests& saved) {
        if (end == SaveEnd::Done) OnSaved(saved.front().answer, sent);
    };
    m_saving.Send({Written()}, hear, [kept, userId = m_user.userId.Text()] { SetAutoPavletInfo(userId, kept); });
}

void CESMakeAutoPavlet::OnSaved(const TrReply& reply, const std::string& sent) {
    const _ESAutoPavletInfo saved = ReadWebPagePush(reply);
    m_push.applied = saved.applied;
    m_push.modified = saved.modified;
    m_push.cancelled = saved.cancelled;
    m_settled = sent;
    ShowState();
    Tell("저장 완료");
}
