#include "phonedlg/reserved/ReservedCallDialog.h"

#include "phonedlg/reserved/CSetupAlarmDlg.h"
#include "transactions/reservedcalls.h"

FormControl ReservedCallDialog::MomentLine(int top) {
    return {MomentButton, 56, top, 156, 17, Becomes<CESFlatButton>("날짜와 시간 선택")};
}
FormControl ReservedCallDialog::SaveLine() {
    return {SaveButton, 64, 338, 42, 15, Becomes<CESFlatButton>("저장")};
}
FormControl ReservedCallDialog::CancelLine() {
    return {CancelButton, 110, 338, 42, 15, Becomes<CESFlatButton>("취소")};
}

const MessageTable& ReservedCallDialog::Table() {
    static const MessageTable table = MessageTable::After(CVOVarezBase::Table())
                                          .On(WM_BUTTON_CLICK, MomentButton, &ReservedCallDialog::ChooseMoment)
                                          .On(WM_ALARMTIME_SET, &ReservedCallDialog::OnMoment)
                                          .On(WM_BUTTON_CLICK, SaveButton, &ReservedCallDialog::Save)
                                          .On(WM_BUTTON_CLICK, CancelButton, &ReservedCallDialog::CloseDialog)
                                          .On(WM_SERVER_REPLY, 3007, &ReservedCallDialog::OnSaved);
    return table;
}

void ReservedCallDialog::ChooseMoment() {
    CSetupAlarmDlg::Open(*this);
}

void ReservedCallDialog::OnMoment(WPARAM words, LPARAM text) {
    m_moment = reinterpret_cast<const char*>(text);
    ButtonSetText(GetDlgItem(MomentButton), reinterpret_cast<const char*>(words), 1);
}

bool ReservedCallDialog::HasMoment() {
    if (m_moment.IsEmpty()) Tell("예약시간이 입력되지 않았습니다.");
    return !m_moment.IsEmpty();
}

TrRequest ReservedCallDialog::Request(const CString& key, const char* kind) const {
    TrRequest request(3007, tr3007::length, m_hWnd);
    request.Text(tr3007::key, key).Text(tr3007::kind, kind).Text(tr3007::moment, m_moment);
    request.Text(tr3007::userKey, m_user.userKey.Text()).Text(tr3007::companyId, m_user.companyId.Text());
    request.Text(tr3007::userId, m_user.userId.Text());
    return request;
}

void ReservedCallDialog::OnSaved(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    m_savedKey = reply.Text(tr3007::reply::key);
    Tell("정상처리 되었습니다");
}
