#include "phonedlg/reserved/CVOVarezAlarmExe.h"

#include "phonedlg/frame/phonecontrols.h"
#include "platform/controls/standard.h"
#include "telephony/Lineport.h"
#include "transactions/reservedcalls.h"
#include "uibase/dialog/shown.h"

namespace {

enum Item {
    CallButton = 4001,
    ReservedBy = 4016,
    Extension = 4021,
    Lead = 4030,
    Number,
    ReservedFor = 4067,
    Name,
    Memo,
    CallMemo,
    Called,
    AnotherTime,
    Cancelled,
    Reason
};

const PhoneForm& Form() {
    constexpr int longestCallMemo = 100, longestReason = 40;
    static const PhoneForm form(
        "예약콜 알람",
        {
            {ReservedFor, 4, 8, 136, 14, CentredLabel(11, palette::ink).With(LabelSetAlign, DT_RIGHT | DT_VCENTER | DT_SINGLELINE)},
            {Lead, 144, 8, 68, 14, CentredLabel(11, RGB(255, 0, 0)).With(LabelSetAlign, DT_LEFT | DT_VCENTER | DT_SINGLELINE)},
            {Number, 4, 25, 208, 26, CentredLabel(19, palette::blue)},
            {CallButton, 70, 54, 75, 15, PictureButton("btn_call")},

            {4007, 4, 74, 208, 46, GroupBox("예약 고객 등록")},
            {4013, 12, 86, 36, 13, "이름:"},
            {Name, 50, 86, 154, 13, TextLabel()},
            {4015, 12, 102, 36, 13, "등록자:"},
            {ReservedBy, 50, 102, 154, 13, TextLabel()},

            {4017, 4, 125, 100, 13, BoldLabel("등록 내용")},
            {Memo, 4, 139, 208, 46, TextBlock().With(LabelSetBorderStyle, LineLabelBorder)},
            {4018, 4, 190, 100, 13, BoldLabel("전화메모")},
            {CallMemo, 4, 204, 208, 42,
             LinesField(longestCallMemo).With(EditSetInitailText, "이 창에서만 쓰는 메모입니다. 저장되지 않습니다.")},

            {Extension, 4, 251, 208, 13, TextLabel()},
            {4019, 4, 270, 50, 17, "재예약 시간 :"},
            ReservedCallDialog::MomentLine(270),
            {Called, 14, 294, 60, 15, Button(RadioButton, "통화성공")},
            {AnotherTime, 84, 294, 56, 15, Button(RadioButton, "재예약")},
            {Cancelled, 152, 294, 50, 15, Button(RadioButton, "취소")},
            {Reason, 4, 313, 208, 15, TextField().With(EditSetLimitText, longestReason).With(EditSetInitailText, "취소 사유"),
             true},
            ReservedCallDialog::SaveLine(),
            ReservedCallDialog::CancelLine(),
        });
    return form;
}

}  // namespace

const MessageTable& CVOVarezAlarmExe::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, CallButton, &CVOVarezAlarmExe::Call)
                                          .On(WM_BUTTON_CLICK, Called, &CVOVarezAlarmExe::ChooseOutcome)
                                          .On(WM_BUTTON_CLICK, AnotherTime, &CVOVarezAlarmExe::ChooseOutcome)
                                          .On(WM_BUTTON_CLICK, Cancelled, &CVOVarezAlarmExe::ChooseOutcome);
    return table;
}

CVOVarezAlarmExe::CVOVarezAlarmExe(const TrReply& event) : ReservedCallDialog(Form(), event.UserId()), m_event(event) {}

BOOL CVOVarezAlarmExe::OnInitDialog() {
    ReservedCallDialog::OnInitDialog();
    m_known.moment = m_event.Text(tr0902::moment);
    const auto show = [this](int label, const CString& text) { PutText(label, text); };
    const CString moment = m_event.Text(tr0902::moment);
    const CString lead = CString::Formatted("(%d분전)", m_event.Number(tr0902::lead) / 60);
    show(ReservedFor, "예약 : " + moment.Mid(2, 2) + "/" + moment.Mid(4, 2) + "/" + moment.Mid(6, 2) + " " + moment.Mid(8, 2) +
                          ":" + moment.Mid(10, 2));
    show(Lead, lead);
    show(Number, ShownNumber(m_event.Text(tr0902::customerNumber)));
    show(Name, ShownName(m_event.Text(tr0902::customerName)));
    show(ReservedBy, m_event.Text(tr0902::reservedBy));
    show(Memo, m_event.Text(tr0902::memo));
    show(Extension, "미처리시 알람 내선번호" + lead + " : " + m_event.Text(tr0902::extension));
    return TRUE;
}

void CVOVarezAlarmExe::Call() {
    constexpr int reservedCall = 1;
    ZlClick2Call(m_userId, m_event.Text(tr0902::customerNumber), "", "", "", 0, reservedCall, m_event.Text(tr0902::key));
}

void CVOVarezAlarmExe::ChooseOutcome(WPARAM button, LPARAM) {
    ChooseRadioButton(*this, {Called, AnotherTime, Cancelled}, static_cast<int>(button));
    GetDlgItem(Reason)->ShowWindow(button == Cancelled ? SW_SHOW : SW_HIDE);
    if (button == Cancelled) GetDlgItem(Reason)->SetFocus();
}

bool CVOVarezAlarmExe::IsChosen(int button) const {
    return ButtonGetCurrentState(GetDlgItem(button)) != 0;
}

void CVOVarezAlarmExe::OnMoment(WPARAM words, LPARAM text) {
    ReservedCallDialog::OnMoment(words, text);
    ChooseOutcome(AnotherTime, 0);
}

CString CVOVarezAlarmExe::Typed() const {
    return TypedText(Reason) + m_moment;
}

void CVOVarezAlarmExe::Save() {
    if (!IsChosen(Called) && !IsChosen(AnotherTime) && !IsChosen(Cancelled)) return Tell("처리여부를 선택하세요");
    if (IsChosen(AnotherTime) && !HasMoment()) return;
    const bool isAgain = IsChosen(AnotherTime) && !m_savedKey.IsEmpty();
    const CallOutcome outcome = isAgain                 ? CallOutcome::PutOffAgain
                                : IsChosen(AnotherTime) ? CallOutcome::PutOff
                                : IsChosen(Cancelled)   ? CallOutcome::Cancelled
                                                        : CallOutcome::Called;
    TrRequest request = Request(isAgain ? m_savedKey : m_event.Text(tr0902::key), outcome);
    request.Text(tr3007::customerName, m_event.Text(tr0902::customerName));
    request.Text(tr3007::customerNumber, m_event.Text(tr0902::customerNumber));
    request.Text(tr3007::memo, m_event.Text(tr0902::memo)).Number(tr3007::lead, m_event.Number(tr0902::lead));
    request.Text(tr3007::extension, m_event.Text(tr0902::extension));
    request.Text(tr3007::reason, TypedText(Reason));
    Keep(request);
}
