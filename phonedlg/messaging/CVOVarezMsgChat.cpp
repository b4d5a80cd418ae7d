#include "phonedlg/messaging/CVOVarezMsgChat.h"

#include "common/formatting.h"
#include "common/keys.h"
#include "phonedlg/frame/ClockTime.h"
#include "phonedlg/messaging/CESFindCustomerDlg.h"
#include "phonedlg/messaging/SenderNumbers.h"
#include "store/options/messages.h"
#include "transactions/events.h"
#include "transactions/messages.h"
#include "uibase/dialog/shown.h"

#include <algorithm>
#include <ctime>
#include <utility>

namespace {

enum Item {
    Recipient = 4028,
    SearchButton = 4059,
    NewestButton = 4099,
    OlderButton = 4101,
    Conversation = 4009,
    Text = 4053,
    TextFrame = 4063,
    Counter = 4054,
    SendButton = 4062,
    ClearButton = 4057,
    Points = 4052,
    Sender = 4029
};
constexpr COLORREF sentColour = RGB(219, 24, 22), receivedColour = RGB(12, 20, 197);
constexpr int shownRows = 9;

GridForm ConversationForm() {
    return {.columns = {{.rate = 32, .align = ColumnAlign::Left, .kind = ColumnKind::Lines},
                        {.rate = 2},
                        {.rate = 66, .align = ColumnAlign::Left}},
            .rows = shownRows,
            .headRows = 0,
            .bodyLines = BottomLine,
            .frame = AllLines};
}

const PhoneForm& Form() {
    static const PhoneForm form("문자 발송", {
                                                 {Text, 5, 249, 174, 66, MessageTextField()},
                                                 {TextFrame, 4, 248, 176, 68, "", true},
                                                 {SendButton, 183, 248, 29, 68, Button(PushButton, "전송", FlatBorder)},
                                                 {Counter, 4, 320, 120, 13, "", true},
                                                 {ClearButton, 183, 320, 29, 13, Becomes<CESFlatButton>("지움")},
                                                 {4067, 4, 338, 32, 15, "발신번호"},
                                                 {Sender, 38, 338, 90, 15, Combo()},

                                                 {Points, 132, 3, 80, 13, RightText("0 Point")},
                                                 {4013, 4, 19, 26, 13, "수신자"},
                                                 {Recipient, 30, 19, 66, 13, TextField().With(EditSetLimitText, 20)},
                                                 {SearchButton, 99, 19, 50, 13, Becomes<CESFlatButton>("수신자 검색")},
                                                 {NewestButton, 152, 19, 29, 13, Becomes<CESFlatButton>("조회")},
                                                 {OlderButton, 183, 19, 29, 13, Becomes<CESFlatButton>("다음")},
                                                 {Conversation, 4, 36, 208, 208, Becomes<CGridworkMng>(ConversationForm())},
                                             });
    return form;
}

// 24/01/05 09:30
CString When(const CString& date, const CString& time) {
    return FormattedField(date, FieldDate).Mid(2) + " " + FormattedField(time, FieldTime).Left(5);
}

TrRequest RestRequest(const _ESUserInfo& user, const CString& key, HWND replyTo) {
    TrRequest request(3019, tr3019::length, replyTo);
    return request.From(user).Text(tr3019::messageKey, key), request;
}

}  // namespace

const MessageTable& CVOVarezMsgChat::Messages() const {
    using C = CVOVarezMsgChat;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_PAINT, &C::OnPaint)
                                          .On(WM_EDIT_CHANGE, Text, &C::OnText)
                                          .On(WM_EDIT_ENTER, Text, &C::SendByEnter)
                                          .On(WM_EDIT_INPUT, Recipient, &C::OnTyping)
                                          .On(WM_EDIT_ENTER, Recipient, &C::TakeTyped)
                                          .On(WM_EDIT_KILLFOCUS, Recipient, &C::TakeTyped)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::FindCustomer)
                                          .On(WM_BUTTON_CLICK, NewestButton, &C::AskForNewest)
                                          .On(WM_BUTTON_CLICK, OlderButton, &C::AskForOlder)
                                          .On(WM_BUTTON_CLICK, ClearButton, &C::ClearText)
                                          .On(WM_BUTTON_CLICK, SendButton, &C::Send)
                                          .On(WM_SERVER_REPLY, 3031, &C::OnPage)
                                          .On(WM_SERVER_REPLY, 3019, &C::OnRest);
    return table;
}

CVOVarezMsgChat::CVOVarezMsgChat(MessageRecipient recipient)
    : CVOVarezBase(Form()),
      m_recipient(std::move(recipient)),
      m_text(*this, {Text, TextFrame, Counter}, m_user),
      m_points(*this, Points, m_user),
      m_run(m_user),
      m_rests(*this, [this](const CString& key) { return RestRequest(m_user, key, m_hWnd); }) {}

BOOL CVOVarezMsgChat::OnInitDialog() {
    CVOVarezBase::OnInitDialog();
    GridworkSetBodyColAutoMultiline(GetDlgItem(Conversation), 2, 1);
    GridworkSetFocusDraw(GetDlgItem(Conversation), 0);
    EnableControl(OlderButton, false);
    m_text.Advertise(false);
    ListSenderNumbers(Control<CDropselMng>(Sender), m_userId, GetMsgLastSendNo(m_userId));
    m_points.Refresh();
    m_recipient.number = PlainNumber(m_recipient.number);
    ShowRecipient();
    AskForNewest();
    GetDlgItem(Text)->SetFocus();
    return FALSE;
}

void CVOVarezMsgChat::OnPaint() {
    CPaintDC dc(this);
    m_text.Draw(dc);
}

void CVOVarezMsgChat::ShowRecipient() const {
    const CString& name = m_recipient.name;
    PutText(Recipient, name.IsEmpty() ? ShownNumber(m_recipient.number) : ShownName(name));
}

void CVOVarezMsgChat::TakeTyped() {
    if (!std::exchange(m_isTyped, false)) return;
    m_recipient = {"", "", PlainNumber(TypedText(Recipient))};
}

void CVOVarezMsgChat::FindCustomer() {
    CESFindCustomerDlg search(this);
    if (search.DoModal() != IDOK) return;
    m_isTyped = false;
    m_recipient = search.Chosen();
    m_recipient.number = PlainNumber(m_recipient.number);
    ShowRecipient();
    AskForNewest();
}

void CVOVarezMsgChat::AskForNewest() {
    TakeTyped();
    if (m_recipient.number.IsEmpty()) return;
    m_lines.clear();
    m_rests.Stop();
    ShowLines();
    TrRequest request(3031, tr3031::length, m_hWnd);
    request.Text(tr3031::userKey, m_user.userKey.Text()).Text(tr3031::number, m_recipient.number);
    m_history.Ask(request, m_userId);
}

void CVOVarezMsgChat::AskForOlder() {
    m_history.GoOn();
}

void CVOVarezMsgChat::OnPage(const TrReply& reply) {
    if (!m_history.Accepts(reply)) return;
    std::vector<CString> cut;
    for (const TrRow& row : reply.Rows(tr3031::messages)) {
        namespace message = tr3031::message;
        const CString key = row.Text(message::key);
        if (row.Number(message::textLength) > message::text.width) cut.push_back(key);
        const CString when = When(row.Text(message::date), row.Text(message::time));
        m_lines.insert(m_lines.begin(), Line{key, when, row.Text(message::text), row.Text(message::direction) == "1"});
    }
    m_history.KeepMore(tr3031::next, reply);
    EnableControl(OlderButton, m_history.HasMore());
    ShowLines();
    m_rests.Fetch(cut);
}

void CVOVarezMsgChat::OnRest(const TrReply& reply) {
    const std::optional<CString> key = m_rests.Take(reply);
    if (!key) return;
    for (Line& line : m_lines)
        if (SameKey(line.key, *key)) line.text = reply.Text(tr3019::reply::text);
    ShowLines();
}

void CVOVarezMsgChat::TellMessage(const TrReply& event) {
    const bool isOurs = event.Text(tr0903::userId) == m_userId && PlainNumber(event.Text(tr0903::sender)) == m_recipient.number;
    if (m_recipient.number.IsEmpty() || !isOurs) return;
    const CString key = event.Text(tr0903::messageKey), text = event.Text(tr0903::text);
    Append({key, When(event.Text(tr0903::date), event.Text(tr0903::time)), text, true});
    const bool isCut = text.GetLength() >= tr0903::text.width - 1;  // one byte is missing where half a Korean letter was cut off
    if (isCut) m_rests.FetchNext(key);
}

void CVOVarezMsgChat::Append(Line line) {
    m_lines.push_back(std::move(line));
    ShowLines();
}

void CVOVarezMsgChat::ShowLines() const {
    CWnd* const grid = GetDlgItem(Conversation);
    GridworkDeleteAllItem(grid);
    for (const Line& line : m_lines) {
        const COLORREF colour = line.isReceived ? receivedColour : sentColour;
        const int row = GridworkAddBodyText(grid, (line.isReceived ? "수신\n" : "발신\n") + line.when, -1, colour);
        GridworkSetBodyText(grid, row, 2, line.text, -1, colour);
        GridworkSetBodyCellToolTip(grid, row, 2, line.text);
    }
    GridworkSetBodyTopRow(grid, std::max(0, static_cast<int>(m_lines.size()) - shownRows));
    GridworkRedrawItems(grid);
}

void CVOVarezMsgChat::ClearText() {
    m_text.SetText("");
    GetDlgItem(Text)->SetFocus();
}

void CVOVarezMsgChat::SendByEnter() {
    if (!m_recipient.number.IsEmpty()) Send();
}

void CVOVarezMsgChat::Send() {
    TakeTyped();
    if (m_run.IsRunning()) return;
    const ComposedMessage message = m_text.Compose();
    const CString fault = m_recipient.number.IsEmpty() ? "수신자가 지정되지 않았습니다. 확인하여 주시기 바랍니다." : message.fault;
    if (!fault.IsEmpty()) {
        Mention(fault);
        return;
    }
    OutgoingMessage outgoing;
    outgoing.text = message.text;
    outgoing.recipients = {m_recipient};
    outgoing.sender = ChosenSender(Control<CDropselMng>(Sender));
    if (m_run.IsDoubtful(outgoing) && !m_run.MaySend(*this, outgoing)) return;
    m_run.Start(std::move(outgoing), [this, text = message.text](const SendOutcome& outcome) { OnSent(outcome, text); });
}

void CVOVarezMsgChat::OnSent(const SendOutcome& outcome, const CString& text) {
    m_points.Refresh();
    const RecipientResult& result = outcome.results.front();
    if (result.state == RecipientResult::Unanswered) {
        Mention("문자가 발송되었는지 알 수 없습니다.\n문자 내역에서 확인하세요.");
        return;
    }
    if (!result.IsSent()) {
        const CString why = outcome.error.IsEmpty() ? result.Text() : outcome.error;
        Mention("문자 전송에 실패 하였습니다.\n" + why);
        return;
    }
    const CString now = ClockTime(std::time(nullptr)).Text();
    if (result.recipient.number == m_recipient.number) Append({"", When(now.Left(8), now.Mid(8)), text, false});
    if (m_text.Compose().text == text) m_text.SetText("");  // what was typed since stays
}
