#include "phonedlg/reserved/CVOVarezAlarm.h"

#include "commondlg/Formbench.h"
#include "phonedlg/frame/phonecontrols.h"
#include "platform/controls/standard.h"
#include "transactions/reservedcalls.h"

namespace {

enum Item {
    ListButton = 4011,
    ReservedBy = 4016,
    Memo = 4018,
    Extension = 4022,
    ThreeMinutes,
    FiveMinutes,
    TenMinutes,
    Name = 4027,
    Number
};

constexpr int longestMemo = tr0902::memo.width;  // the alarm and the list show no more

const PhoneForm& Form() {
    static const PhoneForm form(
        "예약콜 설정",
        {
            {4007, 4, 6, 208, 76, GroupBox("예약 고객 등록")},
            {4013, 12, 22, 36, 15, "이름"},
            {Name, 50, 22, 154, 15,
             TextField().With(EditSetLimitText, tr3007::customerName.width).With(EditSetInitailText, "고객정보 이름 입력")},
            {4014, 12, 41, 36, 15, "전화"},
            {Number, 50, 41, 154, 15,
             TextField()
                 .With(TakeOnlyNumbers)
                 .With(EditSetLimitText, tr3007::customerNumber.width)
                 .With(EditSetInitailText, "고객전화/핸드폰입력")},
            {4015, 12, 60, 36, 15, "등록자"},
            {ReservedBy, 50, 60, 154, 15, TextLabel()},

            {4017, 4, 90, 100, 13, BoldLabel("등록 내용")},
            {ListButton, 148, 86, 64, 15, Becomes<CESFlatButton>("예약콜 내역")},
            {Memo, 4, 104, 208, 130, LinesField(longestMemo).With(EditSetInitailText, "등록내용을 입력합니다.")},

            {4019, 4, 244, 50, 17, "예약 시간"},
            ReservedCallDialog::MomentLine(244),
            {4020, 4, 267, 50, 15, "알림 설정"},
            {ThreeMinutes, 56, 267, 46, 15, Button(RadioButton, "3분전").With(ButtonSetCurrentState, 1)},
            {FiveMinutes, 108, 267, 46, 15, Button(RadioButton, "5분전")},
            {TenMinutes, 160, 267, 50, 15, Button(RadioButton, "10분전")},
            {4021, 4, 289, 104, 15, "미처리시 알람 내선번호"},
            {Extension, 112, 289, 100, 15, TextField().With(TakeOnlyNumbers).With(EditSetLimitText, tr3007::extension.width)},
            ReservedCallDialog::SaveLine(),
            ReservedCallDialog::CancelLine(),
        });
    return form;
}

}  // namespace

const MessageTable& CVOVarezAlarm::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_FIELD_SETFOCUS, Name, &CVOVarezAlarm::OnFocus)
                                          .On(WM_FIELD_SETFOCUS, Number, &CVOVarezAlarm::OnFocus)
                                          .On(WM_FIELD_KILLFOCUS, Name, &CVOVarezAlarm::OnFocusLost)
                                          .On(WM_FIELD_KILLFOCUS, Number, &CVOVarezAlarm::OnFocusLost)
                                          .On(WM_BUTTON_CLICK, ListButton, &CVOVarezAlarm::ShowList)
                                          .On(WM_BUTTON_CLICK, ThreeMinutes, &CVOVarezAlarm::ChooseLead)
                                          .On(WM_BUTTON_CLICK, FiveMinutes, &CVOVarezAlarm::ChooseLead)
                                          .On(WM_BUTTON_CLICK, TenMinutes, &CVOVarezAlarm::ChooseLead);
    return table;
}

CVOVarezAlarm::CVOVarezAlarm(const CString& userId, ReservedCustomer customer)
    : ReservedCallDialog(Form(), userId),
      m_customer(std::move(customer)),
      m_name(*this, Name, MaskedField::Name),
      m_number(*this, Number, MaskedField::Number) {}

BOOL CVOVarezAlarm::OnInitDialog() {
    ReservedCallDialog::OnInitDialog();
    m_name.SetValue(m_customer.name);
    m_number.SetValue(m_customer.number);
    PutText(Memo, m_customer.memo);
    PutText(ReservedBy, m_user.name.Text() + "(내선:" + m_user.lineNumber.Text() + ")");
    m_settled = Typed();
    GetDlgItem(m_customer.name.IsEmpty() ? Name : MomentButton)->SetFocus();
    return FALSE;
}

MaskedField& CVOVarezAlarm::FieldOf(WPARAM id) {
    return id == Name ? m_name : m_number;
}

void CVOVarezAlarm::ShowList() {
    ShowAlarmListDlg();
}

void CVOVarezAlarm::ChooseLead(WPARAM button, LPARAM) {
    ChooseRadioButton(*this, {ThreeMinutes, FiveMinutes, TenMinutes}, static_cast<int>(button));
}

int CVOVarezAlarm::Lead() const {
    return ButtonGetCurrentState(GetDlgItem(FiveMinutes)) ? 300 : ButtonGetCurrentState(GetDlgItem(TenMinutes)) ? 600 : 180;
}

bool CVOVarezAlarm::Has(const MaskedField& field, int id, const char* otherwise) {
    if (!field.Value().IsEmpty()) return true;
    Tell(otherwise);
    GotoDlgCtrl(GetDlgItem(id));
    return false;
}

CString CVOVarezAlarm::Typed() const {
    const CString memo = TypedText(Memo), extension = TypedText(Extension), lead = CString::Formatted("%d", Lead());
    return m_name.Value() + "\n" + m_number.Value() + "\n" + memo + "\n" + extension + "\n" + m_moment + "\n" + lead;
}

void CVOVarezAlarm::Save() {
    if (!Has(m_name, Name, "고객명이 입력되지 않았습니다.") || !Has(m_number, Number, "고객 전화번호가 입력되지 않았습니다.") ||
        !HasMoment())
        return;
    TrRequest request = Request(m_savedKey, CallOutcome::Open);
    request.Text(tr3007::customerName, m_name.Value()).Text(tr3007::customerNumber, m_number.Value());
    request.Text(tr3007::memo, TypedText(Memo)).Number(tr3007::lead, Lead());
    request.Text(tr3007::extension, TypedText(Extension));
    Keep(request);
}
