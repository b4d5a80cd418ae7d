#include "phonedlg/messaging/automatic/CESBLFSetupAutoMsg.h"

#include "phonedlg/messaging/automatic/rulesform.h"
#include "store/automatic.h"
#include "store/options/lamps.h"
#include "store/recordcodes.h"
#include "transactions/automessages.h"
#include "uibase/dialog/CPictureEx.h"
#include "uibase/messagebox/messages.h"

#include <cstdlib>

using namespace rulesform;

namespace {

enum Item { HandBackText = 4053, HandBackCounter = 4054, ReceiveText = 4055, ReceiveCounter = 4056 };

constexpr const char* handBackExample =
    "안녕하세요. \r\n방금 통화 진행 한 \r\nPelta의 가나다 사원입니다.\r\n돌려주기 중 통화가 강제 종료될\r\n경우 070-1234-5678 혹은 "
    "\r\n아래 영업자의 번호로\r\n연락 바랍니다.";
constexpr const char* receiveExample =
    "안녕하세요. \r\n영업3팀 라마바 대리입니다.\r\n문의사항이 있으신 경우\r\n010-1234-9875 로 연락 부탁드립니다.\r\n";

FinishedControl WrittenText(const char* example) {
    static constexpr int longest = 1000;
    static const CString hints[] = {CString("예시) ") + handBackExample, CString("예시) ") + receiveExample};
    return MessageTextField()
        .With(EditSetLimitText, longest)
        .With(EditSetDrawBorder, 1)
        .With(EditSetInitailText, hints[example == receiveExample].GetString());
}

FinishedControl Example() {
    return TextField(FieldPlain, ES_MULTILINE | ES_AUTOVSCROLL).With(EditSetReadOnly, 1);
}

// The limit of the messages after calls holds for those after a hand-over, too.
int CommonDailyLimit(const CString& userId) {
    _ESAutoLetterInfo info;
    GetAutoLetterInfo(userId, info);
    return std::atoi(info.dailyLimit.Text());
}

void KeepSettings(const CString& userId, const TrRow* settings) {
    _ESBLFAutoLetterInfo info;
    info.state = AutoMessages::Off;
    if (settings) {
        info = ReadHandBackLetter(*settings);
        info.dailyLimit = std::to_string(CommonDailyLimit(userId)).c_str();
    }
    SetBLFAutoLetterInfo(userId, info);
    SetBLFUseAutoLetter(userId, !info.handBackText.Text().IsEmpty());
}

std::vector<FormControl> Controls() {
    constexpr int x = 214;
    std::vector<FormControl> controls{
        {4098, 10, 10, 460, 15,
         TextLabel("미르담 돌려주기 시 자동으로 발송되는 문자의 내용을 설정합니다.").With(LabelSetControlFont, 11, "")},
        {4092, 10, 30, 190, 13, "[돌려주기 시 발송되는 문자]"},
        {HandBackText, 10, 45, 192, 86, WrittenText(handBackExample)},
        {HandBackCounter, 10, 133, 120, 13, "", true},
        {4093, 10, 152, 190, 13, "[돌려 받는 경우 발송되는 문자]"},
        {ReceiveText, 10, 167, 192, 86, WrittenText(receiveExample)},
        {ReceiveCounter, 10, 255, 120, 13, "", true},
        {4104, 10, 274, 34, 15, "발신번호"},
        {Sender, 46, 274, 156, 15, Combo()},
    };
    const int y = AddRules(controls, x, AddOwner(controls, x, 30));
    controls.push_back({4099, x, y + 8, 270, 13, "[ 예시) 가나다이 라마바에게 돌려준 경우 전송되는 문자 내용 ]"});
    controls.push_back({4094, x, y + 24, 132, 13, "가나다 - 돌려주기 시 설정 내용"});
    controls.push_back({4057, x, y + 38, 132, 86, Example()});
    controls.push_back({4095, x + 138, y + 24, 132, 13, "라마바 - 돌려받는 경우 설정 내용"});
    controls.push_back({4058, x + 138, y + 38, 132, 86, Example()});
    controls.push_back({4097, 496, 30, 122, 13, "[ 예시) 고객에게 수신된 문자 ]"});
    controls.push_back({4062, 496, 45, 122, 207, Becomes<CPictureEx>("blf_automsg_example.jpg")});
    controls.push_back({SaveButton, 514, 274, 50, 15, Becomes<CESFlatButton>("저장")});
    controls.push_back({DeleteButton, 568, 274, 50, 15,
                        Becomes<CESFlatButton>("삭제").With(ButtonSetToolTipMsg, "삭제시 문자 자동발송 사용중지")});
    return controls;
}

const DialogForm& Form() {
    static const DialogForm form("미르담 돌려주기 자동문자발송 환경설정", 628, 299, Controls());
    return form;
}

}  // namespace

const MessageTable& CESBLFSetupAutoMsg::Messages() const {
    using C = CESBLFSetupAutoMsg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_PAINT, &C::OnPaint)
                                          .On(WM_EDIT_CHANGE, HandBackText, &C::OnText)
                                          .On(WM_EDIT_CHANGE, ReceiveText, &C::OnText);
    return table;
}

CESBLFSetupAutoMsg::CESBLFSetupAutoMsg(CWnd* parent)
    : AutoMessageSettings(Form(), parent, 3045, tr3045::length, KeepSettings),
      m_handBackText(*this, {HandBackText, 0, HandBackCounter}, m_user),
      m_receiveText(*this, {ReceiveText, 0, ReceiveCounter}, m_user) {}

BOOL CESBLFSetupAutoMsg::OnInitDialog() {
    AutoMessageSettings::OnInitDialog();
    PutText(4057, handBackExample);
    PutText(4058, receiveExample);
    EditSetReadOnly(GetDlgItem(DailyLimit), 1);
    ShowStored();
    CenterWindow(GetParent());
    return TRUE;
}

void CESBLFSetupAutoMsg::OnPaint() {
    CPaintDC dc(this);
    m_handBackText.Draw(dc);
    m_receiveText.Draw(dc);
}

void CESBLFSetupAutoMsg::OnText() {
    m_handBackText.ShowLength();
    m_receiveText.ShowLength();
}

bool CESBLFSetupAutoMsg::IsInUse() const {
    _ESBLFAutoLetterInfo info;
    GetBLFAutoLetterInfo(m_user.userId.Text(), info);
    return info.state == AutoMessages::InUse;
}

void CESBLFSetupAutoMsg::ShowStored() {
    _ESBLFAutoLetterInfo info;
    GetBLFAutoLetterInfo(m_user.userId.Text(), info);
    ShowRules({info.confirm == Confirmation::Needed, info.weekdays.Text(), info.from.Text(), info.to.Text(),
               CommonDailyLimit(m_user.userId.Text()), info.senderNumber.Text()});
    m_handBackText.SetText(info.handBackText.Text());
    m_receiveText.SetText(info.receiveText.Text());
}

void CESBLFSetupAutoMsg::Save() {
    const TrRequest request = Written();
    const bool isWhole = !m_handBackText.Text().IsEmpty() && !m_receiveText.Text().IsEmpty();
    if (!Confirms(*this, "자동문자발송 설정을 저장하시겠습니까?")) return;
    isWhole ? Send(request) : Tell("문자 내용이 입력되지 않았습니다.");
}

TrRequest CESBLFSetupAutoMsg::Written() const {
    const Rules rules = ReadRules();
    TrRequest request = Request("2");
    request.Text(tr3045::confirm, rules.needsConfirmation ? Confirmation::Needed : Confirmation::NotNeeded)
        .Text(tr3045::weekdays, rules.weekdays);
    request.Text(tr3045::from, rules.from).Text(tr3045::to, rules.to).Text(tr3045::repeatDays, "0");
    request.Text(tr3045::dailyLimit, std::to_string(rules.dailyLimit).c_str()).Text(tr3045::sender, rules.sender);
    request.Text(tr3045::handBackText, m_handBackText.Text()).Text(tr3045::receiveText, m_receiveText.Text());
    return request;
}
