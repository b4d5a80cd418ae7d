#include "phonedlg/reserved/ReservedCallDialog.h"

#include "phonedlg/frame/CSetupAlarmDlg.h"
#include "transactions/reservedcalls.h"
#include "uibase/messagebox/unsaved.h"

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
                                          .On(WM_BUTTON_CLICK, CancelButton, &ReservedCallDialog::CloseDialog);
    return table;
}

void ReservedCallDialog::ChooseMoment() {
    CSetupAlarmDlg::Open(*this, m_moment);
}

void ReservedCallDialog::OnMoment(WPARAM words, LPARAM text) {
    m_moment = reinterpret_cast<const char*>(text);
    PutText(MomentButton, reinterpret_cast<const char*>(words));
}

bool ReservedCallDialog::HasMoment() {
    if (m_moment.IsEmpty()) Tell("예약시간이 입력되지 않았습니다.");
    return !m_moment.IsEmpty();
}

TrRequest ReservedCallDialog::Request(const CString& key, CallOutcome outcome) const {
    TrRequest request(3007, tr3007::length, nullptr);
    request.Text(tr3007::key, key).Text(tr3007::outcome, outcome).Text(tr3007::moment, m_moment);
    request.Text(tr3007::userKey, m_user.userKey.Text()).Text(tr3007::companyId, m_user.companyId.Text());
    request.Text(tr3007::userId, m_user.userId.Text());
    return request;
}

bool ReservedCallDialog::HasUnsaved() const {
    return Typed() != m_settled;
}

bool ReservedCallDialog::MayWriteOver(const ReservedCallState& found) const {
    constexpr int minutes = 12;  // the list tells moments as YYYYMMDDhhmm
    const bool isAsKnown =
        found.IsOpen() ? m_known.IsOpen() && found.moment == m_known.moment.Left(minutes) : found.outcome == m_known.outcome;
    return isAsKnown || Confirms(*this, CString::Formatted("다른 사용자가 이미 [%s] 처리한 예약콜입니다.\n그래도 저장하시겠습니까?",
                                                           found.Name()));
}

void ReservedCallDialog::Keep(const TrRequest& request) {
    const CString key = request.Row().Text(tr3007::key), typed = Typed();
    if (key.IsEmpty()) return Send(request, typed);
    m_look.Find(m_user, key, [=, this](const std::optional<ReservedCallState>& found) {
        if (!found || MayWriteOver(*found)) Send(request, typed);
    });
}

void ReservedCallDialog::Send(const TrRequest& request, const CString& typed) {
    m_saving.Send({request}, [this, typed](SaveEnd end, const SavedRequests& saved) {
        if (end != SaveEnd::Done) return;
        m_settled = typed;
        OnSaved(saved.front());
    });
}

void ReservedCallDialog::OnSaved(const SavedRequest& saved) {
    const TrRow request = saved.request.Row();
    const CallOutcome outcome = request.Meaning(tr3007::outcome);
    m_known.outcome = outcome == CallOutcome::PutOffAgain ? CallOutcome::PutOff : outcome;
    if (m_known.IsOpen()) m_known.moment = request.Text(tr3007::moment);
    m_savedKey = saved.answer.Text(tr3007::reply::key);
    Tell("정상처리 되었습니다");
}
