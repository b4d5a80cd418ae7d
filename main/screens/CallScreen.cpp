#include "main/screens/CallScreen.h"

#include "transactions/customers.h"
#include "transactions/events.h"
#include "transactions/TrRequest.h"

namespace {

const DialogForm& Form() {
    static const DialogForm form(
        "", SubScreen::width, SubScreen::height,
        {{SubScreen::list, 0, 0, SubScreen::width, SubScreen::height, Becomes<CGridworkMng>(CallLog::Form())}}, PageStyle);
    return form;
}

}  // namespace

const MessageTable& CallScreen::Messages() const {
    static const MessageTable table = MessageTable::After(Table()).On(WM_SERVER_REPLY, 2012, &CallScreen::OnCustomer);
    return table;
}

CallScreen::CallScreen(CESMainDlg& main) : SubScreen(Form(), main) {}

BOOL CallScreen::OnInitDialog() {
    SubScreen::OnInitDialog();
    m_log.emplace(List());
    return TRUE;
}

// A known caller is shown by name.
void CallScreen::TellCall(const TrReply& event) {
    m_log->TellCall(event);
    if (event.Text(tr0901::phase) != "R" || event.Number(tr0901::customerCount) == 0) return;
    TrRequest request(2012, tr2012::length, m_hWnd);
    request.Text(tr2012::modeNumber, "001").Text(tr2012::mode, "1");
    request.Text(tr2012::customerKey, event.Text(tr0901::customerKey)).Text(tr2012::companyId, GetCompanyID());
    request.Send();
}

void CallScreen::TellMessage(const TrReply& event) {
    m_log->AddMessage(event);
}

void CallScreen::OnCustomer(const TrReply& card) {
    if (!card.Failed()) m_log->NameCustomer(card);
}
