#include "main/screens/CallScreen.h"

#include "common/days.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/calls.h"
#include "transactions/customers.h"
#include "transactions/messages.h"
#include "transactions/TrRequest.h"

namespace {

const DialogForm& Form() {
    static const DialogForm form(
        "", SubScreen::width, SubScreen::height,
        {{SubScreen::list, 0, 0, SubScreen::width, SubScreen::height, Becomes<CGridworkMng>(CallLog::Form())}}, PageStyle);
    return form;
}

constexpr int daysBack = 3, pageSize = 14, messagesOnPage = 20;
constexpr int mostPages = 100;  // a server that never ends
constexpr TimerId dayTimer = 1;
constexpr UINT minute = 60'000;

CString FirstDay() {
    return WriteDay(StepDay(GetLocalTime(), -daysBack));
}

CString OwnExtensions() {
    const std::vector<CString> ids = AllUserIds();
    CString extensions;
    for (const CString& id : ids) {
        const _ESUserInfo user = UserWithId(id);
        extensions += (extensions.IsEmpty() ? "" : ",") + user.lineNumber.Text();
    }
    return extensions;
}

}  // namespace

const MessageTable& CallScreen::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_TIMER, dayTimer, &CallScreen::OnMinute)
                                          .On(WM_SERVER_REPLY, 2012, &CallScreen::OnCustomer);
    return table;
}

CallScreen::CallScreen(CESMainDlg& main) : SubScreen(Form(), main) {}

BOOL CallScreen::OnInitDialog() {
    SubScreen::OnInitDialog();
    m_log.emplace(List());
    SetTimer(dayTimer, minute);
    return TRUE;
}

// After each login, as the list may have missed calls while there was no connection.
void CallScreen::OnStoreLoaded() {
    m_page = 0;
    m_line = 0;
    m_asksForLastMonth = false;
    AskForCalls();
}

void CallScreen::AskForCalls() {
    const SYSTEMTIME today = GetLocalTime();
    TrRequest request(3005, tr3005::length, m_hWnd);
    request.From(m_user).Text(tr3005::use, "0").Number(tr3005::pageSize, pageSize).Number(tr3005::page, m_page);
    request.Text(tr3005::from, FirstDay()).Text(tr3005::to, WriteDay(today)).Text(tr3005::direction, "0");
    request.Text(tr3005::searchField, "3").Text(tr3005::searchText, OwnExtensions());
    request.Text(tr3005::phoneKind, "0").Text(tr3005::olderRecords, m_asksForLastMonth ? "1" : "0");
    Ask(request, [this](const TrReply& reply) { OnCalls(reply); });
}

void CallScreen::OnCalls(const TrReply& reply) {
    const std::vector<TrRow> calls = reply.Rows(tr3005::reply::calls);
    m_log->AddEarlierCalls(calls);
    const bool isLast = calls.size() < pageSize || ++m_page == mostPages;
    if (isLast) m_page = 0;
    if (isLast && (m_asksForLastMonth || IsThisMonth(FirstDay()))) return AskForMessages();
    m_asksForLastMonth |= isLast;
    AskForCalls();
}

// All pages of each line: the newest may be on the last one.
void CallScreen::AskForMessages() {
    const std::vector<CString> lines = AllUserIds();
    if (m_line >= lines.size()) return;
    TrRequest request(3024, tr3024::length, m_hWnd);
    request.From(m_user).Text(tr3024::list, "R").Text(tr3024::from, FirstDay()).Text(tr3024::to, WriteDay(GetLocalTime()));
    request.Text(tr3024::recipient, lines[m_line]).Number(tr3024::pageSize, messagesOnPage).Number(tr3024::page, m_page);
    Ask(request, [this](const TrReply& reply) { OnMessages(reply); });
}

void CallScreen::OnMessages(const TrReply& reply) {
    const std::vector<TrRow> messages = reply.Rows(tr3024::reply::messages);
    m_log->AddEarlierMessages(messages);
    const bool isLast = messages.empty() || ++m_page * messagesOnPage >= reply.Number(tr3024::reply::total) || m_page == mostPages;
    if (isLast) m_page = 0, ++m_line;
    AskForMessages();
}

// A known caller is shown by name.
void CallScreen::TellCall(const TrReply& event) {
    m_log->TellCall(event);
    const CallEvent call(event);
    if (call.customerKey.IsEmpty() || !m_log->NameOf(call.key).IsEmpty()) return;
    TrRequest request(2012, tr2012::length, m_hWnd);
    request.Text(tr2012::modeNumber, "001").Text(tr2012::mode, "1");
    request.Text(tr2012::customerKey, call.customerKey).Text(tr2012::companyId, GetCompanyID());
    request.Send();
}

void CallScreen::TellMessage(const TrReply& event) {
    m_log->AddMessage(event);
}

void CallScreen::OnCustomer(const TrReply& card) {
    if (!card.Failed()) m_log->NameCustomer(card);
}
