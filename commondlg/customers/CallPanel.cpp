#include "commondlg/customers/CallPanel.h"

#include "store/options/services.h"
#include "store/process.h"
#include "store/users.h"
#include "telephony/Lineport.h"
#include "transactions/lines.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/messagebox/messages.h"

namespace {

enum Item {
    Frame = 4074,
    HangUpButton = 4091,
    HoldButton,
    Colleagues,
    TransferButton,
    ConferButton,
    PhonebookButton,
};

const DialogForm& Form() {
    static const DialogForm form("", 391, 36,
                                 {
                                     {Frame, 0, 0, 391, 36, GroupBox("전화기능")},
                                     {HangUpButton, 10, 13, 17, 16, IconButton("btn_calloff", "전화끊기")},
                                     {HoldButton, 30, 13, 17, 16, IconButton("btn_suspension", "통화보류")},
                                     {Colleagues, 60, 14, 90, 15, Combo()},
                                     {TransferButton, 153, 13, 17, 16, IconButton("btn_return", "돌려주기")},
                                     {ConferButton, 173, 13, 17, 16, IconButton("btn_three", "3자통화")},
                                     {PhonebookButton, 203, 13, 17, 16, IconButton("btn_phonebook", "주소록")},
                                 },
                                 PageStyle);
    return form;
}

// Whether the user's line can do it. False: the user has read that it can't.
bool HasTelephony(const CESBaseDlgEx& window, const char* function) {
    if (IsUseZlqAPI()) return true;
    window.Tell(CString::Formatted("'%s' 기능은 Zl통신사 이용 시 사용가능합니다.", function));
    return false;
}

}  // namespace

const MessageTable& CallPanel::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 2004, &CallPanel::OnUsers)
                                          .On(WM_SERVER_REPLY, 2010, &CallPanel::OnColleagues)
                                          .On(WM_BUTTON_CLICK, HangUpButton, &CallPanel::HangUp)
                                          .On(WM_BUTTON_CLICK, HoldButton, &CallPanel::Hold)
                                          .On(WM_BUTTON_CLICK, TransferButton, &CallPanel::Transfer)
                                          .On(WM_BUTTON_CLICK, ConferButton, &CallPanel::Confer)
                                          .On(WM_BUTTON_CLICK, PhonebookButton, &CallPanel::OpenPhonebook);
    return table;
}

CallPanel::CallPanel() : CESBaseDlgEx(Form()) {}

void CallPanel::ShowLineOf(const CString& userId, const CString& number) {
    m_question.End();
    m_userId = userId;
    m_number = number;
    m_lines.clear();
    ShowHeld();
    ComboResetContent(Control<CDropselMng>(Colleagues));
    EnableControl(TransferButton, GetUseReturn(userId));

    GetSubUserInfo(userId, m_lineUser);
}

void CallPanel::LoadColleagues() {
    m_question.Ask(CompanyUsersRequest(m_lineUser, m_hWnd));
}

void CallPanel::OnUsers(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    for (const TrRow& user : reply.Rows(tr2004::users)) {
        const CString id = user.Text(tr2004::user::userId);
        if (id == m_userId) m_userKey = user.Text(tr2004::user::userKey);
        m_lines.push_back({id, user.Text(tr2004::user::extension), user.Text(tr2004::user::line)});
    }
    if (reply.HasMore(tr2004::next)) {
        m_question.AskForMore(tr2004::next, reply);
        return;
    }
    TrRequest request(2010, tr2010::length, m_hWnd);
    request.Text(tr2010::userKey, m_userKey).Text(tr2010::companyId, m_lineUser.companyId.Text()).Text(tr2010::userId, m_userId);
    m_question.Ask(request);
}

void CallPanel::OnColleagues(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    for (const TrRow& colleague : reply.Rows(tr2010::colleagues)) AddColleague(colleague.Text(tr2010::colleague::userId));
    if (reply.HasMore(tr2010::next)) m_question.AskForMore(tr2010::next, reply);
}

void CallPanel::AddColleague(const CString& userId) {
    for (const Line& line : m_lines)
        if (line.userId == userId) ComboAddString(Control<CDropselMng>(Colleagues), line.extension, line.number, "");
}

CString CallPanel::Colleague() const {
    const CDropselMng& colleagues = Control<CDropselMng>(Colleagues);
    return ComboIsComboSelect(colleagues) ? colleagues.GetWindowText().Trim() : CString();
}

// Of the line's call with the card's number. Empty: the call at hand is meant.
CString CallPanel::CallKey() const {
    const bool isAtHand = m_number.IsEmpty() || ZlCallAtHand(m_userId).number == m_number;
    return isAtHand ? CString() : ZlFindCall(m_userId, "", m_number).callKey;
}

void CallPanel::HangUp() {
    if (HasTelephony(*this, "전화끊기")) CallKey().IsEmpty() ? ZlHangUp(m_userId) : ZlHangUpCallWith(m_userId, m_number);
}

void CallPanel::Hold() {
    if (ZlIsCalling(m_userId)) ZlIsHeld(m_userId) ? ZlUnhold(m_userId) : ZlHold(m_userId);
}

// The button shows what a press of it does.
void CallPanel::ShowHeld() {
    const char* image = ZlIsHeld(m_userId) ? "btn_suspension_off" : "btn_suspension";
    ButtonSetImage(Control<CClickpadMng>(HoldButton), ImageForScreen(image), 0, 1);
}

void CallPanel::Transfer() {
    if (!HasTelephony(*this, "돌려주기")) return;
    if (ZlIsCalling(m_userId) && !Colleague().IsEmpty()) ZlTransfer(m_userId, Colleague(), CallKey());
}

void CallPanel::Confer() {
    if (!HasTelephony(*this, "3자통화")) return;
    if (ZlIsCalling(m_userId) && !Colleague().IsEmpty()) ZlRedirectConference(m_userId, Colleague());
}

void CallPanel::OpenPhonebook() {
    AskMainWindow(MainFunction::Phonebook);
}
