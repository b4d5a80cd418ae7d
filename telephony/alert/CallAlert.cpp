#include "telephony/alert/CallAlert.h"

#include "common/keys.h"
#include "store/options/alerts.h"
#include "store/process.h"
#include "transactions/customers.h"
#include "transactions/TrRequest.h"

#include <utility>

namespace {

using Phase = LineEvent::Phase;

}  // namespace

const MessageTable& CallAlert::Messages() const {
    static const MessageTable table = MessageTable::After(Table()).On(WM_SERVER_REPLY, 2012, &CallAlert::OnCustomer);
    return table;
}

CallAlert::CallAlert(const AlertSkin& skin, Pressed pressed) : AlertWindow(skin), m_skin(skin), m_pressed(std::move(pressed)) {}

void CallAlert::Open(const AlertedCall& call) {
    m_call = call;
    Begin(static_cast<char>(GetReceptionSize(call.userId)));
    Change(call.phase);
    AskForCustomer();
}

void CallAlert::Close() {
    m_call = {};
    Leave();
}

void CallAlert::AskForCustomer() {
    if (m_call.customerKey.IsEmpty()) return;
    TrRequest request(2012, tr2012::length, m_hWnd);
    request.Text(tr2012::modeNumber, "001").Text(tr2012::mode, "1");
    request.Text(tr2012::customerKey, m_call.customerKey).Text(tr2012::companyId, GetCompanyID());
    request.Send(m_call.userId);
}

void CallAlert::OnCustomer(const TrReply& card) {
    if (card.Failed() || !SameKey(card.Text(tr2012::customerKey), m_call.customerKey)) return;  // that of the call before
    m_call.name = card.Text(tr2012::name);
    m_call.details = card.Text(tr2012::companyName);
    const CString memo = card.Text(tr2012::memo);
    if (!m_call.details.IsEmpty() && !memo.IsEmpty()) m_call.details += "\n";
    m_call.details += memo;
    Invalidate();
}

void CallAlert::Change(Phase phase) {
    m_call.phase = phase;
    SetWindowText(Title());
    OfferButtons();
    StayFor(CanBeHandled() ? untilClosed : GetReceptionDelayTime(m_call.userId));
    Invalidate();
}

AlertMatters CallAlert::Matters() const {
    if (m_call.phase == Phase::Over) return AlertMatters::MissedCall;
    return m_call.IsOwn() ? AlertMatters::OwnCall : AlertMatters::ColleaguesCall;
}

bool CallAlert::CanBeHandled() const {
    return m_call.phase != Phase::Over && ZlTakesRequests(m_call.line);
}

void CallAlert::OfferButtons() {
    ClearButtons();
    const bool isRinging = m_call.phase == Phase::Rings, hasNumber = !m_call.number.IsEmpty();
    if (m_call.phase == Phase::Over && hasNumber)
        Offer(AlertSkin::Dial);
    else if (CanBeHandled())
        Offer(isRinging ? AlertSkin::Answer : m_call.phase == Phase::Held ? AlertSkin::Unhold : AlertSkin::Hold);
    else if (isRinging && !m_call.IsOwn() && ZlTakesRequests(m_call.userId))
        Offer(AlertSkin::Pickup);
    if (hasNumber) Offer(AlertSkin::Message);
    Offer(AlertSkin::Card);
    if (CanBeHandled()) AddLastButton(AlertSkin::HangUp, m_skin[AlertSkin::HangUp]);
    AddCloseButton(AlertSkin::Close, m_skin.CloseButton(m_call.phase));
}
