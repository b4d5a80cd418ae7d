#include "phonedlg/messaging/automatic/AutoMessageSettings.h"

#include "common/formatting.h"
#include "phonedlg/messaging/automatic/rulesform.h"
#include "phonedlg/messaging/SenderNumbers.h"
#include "phonedlg/messaging/SendRun.h"
#include "transactions/automessages.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/messagebox/unsaved.h"

#include <cstdlib>

using namespace rulesform;

namespace {

CString ShownHour(const CString& hour) {
    return hour.Left(2) + ":" + hour.Mid(2);
}

}  // namespace

CString ReadHour(CString typed) {
    typed.Remove(':');
    const int number = std::atoi(typed), hour = typed.GetLength() < 3 ? number * 100 : number;
    return CString::Formatted("%04d", hour > 2400 ? 2400 : hour);
}

const MessageTable& AutoMessageSettings::Table() {
    using C = AutoMessageSettings;
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_BUTTON_CLICK, SendsAtOnce, &C::ChooseOption)
                                          .On(WM_BUTTON_CLICK, AsksFirst, &C::ChooseOption)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &C::Delete);
    return table;
}

BOOL AutoMessageSettings::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CString number = PlainNumber(m_user.senderNumber.Text());
    FormatPhoneNumber(number);
    PutText(UserId, m_user.userId.Text());
    if (!number.IsEmpty()) PutText(OwnerNumber, "(" + number + ")");
    ListSenderNumbers(Control<CDropselMng>(Sender), m_user.userId.Text(), "");
    EnableControl(SaveButton, false);
    EnableControl(DeleteButton, false);
    m_saving.Look(
        Request("1"), [this](const TrReply& now) { TakeStored(now); }, HoldReason::Loads, Saving::IsBlank);
    return TRUE;
}

// tr3029 and tr3045 begin with the same fields.
TrRequest AutoMessageSettings::Request(const char* mode) const {
    TrRequest request(m_code, m_length, nullptr);
    if (m_code == 3045) request.Text(tr3045::always, "1");
    request.Text(tr3029::mode, mode).Text(tr3029::companyId, m_user.companyId.Text());
    request.Text(tr3029::ownerNumber, PlainNumber(m_user.senderNumber.Text())).Text(tr3029::userKey, m_user.userKey.Text());
    return request;
}

// Who has never saved any begins with what the store proposes.
void AutoMessageSettings::TakeStored(const TrReply& now) {
    if (now.Failed() && IsInUse())
        Mention(now.ErrorText());
    else
        m_keep(m_user.userId.Text(), HasAutoMessages(now, m_user.userKey.Text()) ? &now : nullptr);
    EnableControl(SaveButton, true);
    ShowAll();
}

void AutoMessageSettings::ShowState() {
    SetTitle(CString("자동문자 서비스 환경설정 ") + (IsInUse() ? "(자동문자 사용중)" : "(자동문자 미사용중)"));
    EnableControl(DeleteButton, IsInUse());
}

void AutoMessageSettings::ShowAll() {
    ShowState();
    ShowStored();
    m_settled = WrittenBytes();
    RedrawWindow();
}

std::string AutoMessageSettings::WrittenBytes() const {
    return std::string(Written().Row().Bytes({trheader::size, m_length - trheader::size}));
}

bool AutoMessageSettings::HasUnsaved() const {
    return !m_settled.empty() && m_settled != WrittenBytes();
}

void AutoMessageSettings::Delete() {
    if (Confirms(*this, "자동문자 설정을 삭제하시겠습니까?")) Send(Request("3"));
}

void AutoMessageSettings::Send(const TrRequest& request) {
    const bool isDeletion = request.Row().Text(tr3029::mode) == "3";
    const auto hear = [this, isDeletion, sent = WrittenBytes()](SaveEnd end, const SavedRequests&) {
        if (end == SaveEnd::Done) OnSaved(isDeletion, sent);
    };
    m_saving.Send({request}, hear, [=, keep = m_keep, userId = m_user.userId.Text()] {
        const TrRow settings = request.Row();
        keep(userId, isDeletion ? nullptr : &settings);
    });
}

// What was written since the request went out stays as it is.
void AutoMessageSettings::OnSaved(bool isDeleted, const std::string& sent) {
    m_settled = sent;
    HasUnsaved() ? ShowState() : ShowAll();
    Tell(isDeleted ? "자동문자 설정이 삭제 되었습니다." : "자동문자 설정이 저장 되었습니다.");
}

void AutoMessageSettings::ChooseOption(WPARAM id, LPARAM) {
    ChooseRadioButton(*this, {SendsAtOnce, AsksFirst}, static_cast<int>(id));
}

void AutoMessageSettings::ShowRules(const Rules& rules) {
    ChooseOption(rules.needsConfirmation ? AsksFirst : SendsAtOnce, 0);
    for (int i = 0; i < 7; ++i) ButtonSetCurrentState(GetDlgItem(weekdays[i]), rules.weekdays.Mid(i, 1) == "1");
    PutText(From, ShownHour(rules.from));
    PutText(To, ShownHour(rules.to));
    PutText(DailyLimit, std::to_string(rules.dailyLimit).c_str());
    ChooseSender(Control<CDropselMng>(Sender), rules.sender);
}

AutoMessageSettings::Rules AutoMessageSettings::ReadRules() const {
    Rules rules{.needsConfirmation = ButtonGetCurrentState(GetDlgItem(AsksFirst)) != 0,
                .weekdays = "",
                .from = ReadHour(TypedText(From)),
                .to = ReadHour(TypedText(To)),
                .dailyLimit = std::atoi(TypedText(DailyLimit)),
                .sender = ChosenSender(Control<CDropselMng>(Sender))};
    for (const int day : weekdays) rules.weekdays += ButtonGetCurrentState(GetDlgItem(day)) ? "1" : "0";
    return rules;
}
