#include "telephony/alert/CallAlerts.h"

#include "common/formatting.h"
#include "common/keys.h"
#include "store/numbers.h"
#include "store/options/alerts.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/CallEvent.h"
#include "uibase/dialog/mainwindow.h"

#include <algorithm>

namespace {

using Phase = LineEvent::Phase;

// Another company shares its lines for the busy lamps; who calls there is its own business.
bool IsOfOwnCompany(const TrReply& event) {
    return SameKey(event.Text(tr0901::companyId), GetCompanyID());
}

// Whether the user wants to see calls of this colleague's line.
bool ShowsColleague(const CString& userId, const CString& line) {
    switch (AlertedCallsOf(userId)) {
        case AlertedCalls::All: return IsAllowNumber(userId, line);
        case AlertedCalls::OfChosenLines: return IsAppointerNumber(userId, line);
        default: return false;
    }
}

// The number may be that of the line or its extension.
bool IsOwnLine(const CString& number) {
    const std::vector<CString> lines = AllUserIds();
    return std::ranges::any_of(lines, [&](const CString& line) { return line == number || UserWithId(line).lineNumber == number; });
}

bool IsWanted(const AlertedCall& call) {
    if (GetReceptionDelayTime(call.userId) == 0) return false;
    if (call.IsOwn()) return true;
    // The user's other lines tell of their calls themselves, and a colleague whom he calls is no news to him.
    const bool isOfOthers = !IsOwnLine(call.line) && !IsOwnLine(call.number);
    return isOfOthers && !call.number.IsEmpty() && ShowsColleague(call.userId, call.line);
}

void WriteMessage(const AlertedCall& call, const CString& number) {
    MessageResendRow message;
    message.name = call.name;
    message.customerKey = call.customerKey;
    message.number = number;
    AskMainWindow(MainFunction::Message, &message);
}

}  // namespace

void CallAlerts::Tell(const TrReply& event) {
    const CallEvent call(event);
    if (call.phase == CallEvent::Phase::Rings) return Show(event);
    Change(call.key, call.IsOver() ? Phase::Over : Phase::Talks, call.wasTaken);
}

void CallAlerts::Tell(const LineEvent& event) {
    Change(event.callKey, event.phase, event.wasTaken || event.wasDeclined);
}

void CallAlerts::Show(const TrReply& event) {
    const CallEvent told(event);
    const AlertedCall call{
        .key = told.key, .userId = event.UserId(), .line = told.line, .number = told.number, .customerKey = told.customerKey};
    if (told.isOutgoing || Find(call.key) || !IsWanted(call)) return;
    if (!call.IsOwn() && !IsOfOwnCompany(event)) return;
    CallAlert& alert = *m_open.emplace_back(TakeClosed());
    alert.Open(call);
    alert.ShowAt(PlaceOfCalls(call.userId));
}

std::unique_ptr<CallAlert> CallAlerts::TakeClosed() {
    if (m_closed.empty())
        return std::make_unique<CallAlert>(m_skin, [this](const AlertedCall& call, AlertSkin::Button button) { Do(call, button); });
    std::unique_ptr<CallAlert> alert = std::move(m_closed.back());
    m_closed.pop_back();
    return alert;
}

CallAlert* CallAlerts::Find(const CString& callKey) const {
    const auto found = std::ranges::find_if(m_open, [&](const auto& alert) { return SameKey(alert->Call().key, callKey); });
    return found == m_open.end() ? nullptr : found->get();
}

void CallAlerts::Change(const CString& callKey, Phase phase, bool isNotMissed) {
    CallAlert* alert = Find(callKey);
    if (!alert || alert->Call().phase == phase) return;
    const bool wasAnswered = alert->Call().phase != Phase::Rings;
    const bool isDialled = phase == Phase::Dials;  // the server took it for one that comes in
    if (isDialled || (phase == Phase::Over && (wasAnswered || isNotMissed))) return Close(*alert);
    alert->Change(phase);
    if (phase == Phase::Talks && alert->Call().IsOwn()) CloseThoseOfColleagues(alert->Call().number);
}

// The call was picked up: nobody has missed it.
void CallAlerts::CloseThoseOfColleagues(const CString& number) {
    const auto isMeant = [&](const auto& each) { return !each->Call().IsOwn() && each->Call().number == number; };
    for (auto found = std::ranges::find_if(m_open, isMeant); found != m_open.end(); found = std::ranges::find_if(m_open, isMeant))
        Close(**found);
}

void CallAlerts::Do(const AlertedCall& pressed, AlertSkin::Button button) {
    const AlertedCall call = pressed;  // its pop-up may be closed meanwhile
    const CString number = PlainNumber(call.number);
    const Caller caller{.name = call.name, .number = number, .customerKey = call.customerKey, .line = call.userId};
    switch (button) {
        case AlertSkin::Answer: return m_useLine(call, "answer");
        case AlertSkin::HangUp: return m_useLine(call, "hangup");
        case AlertSkin::Hold: return m_useLine(call, "hold");
        case AlertSkin::Unhold: return m_useLine(call, "unhold");
        case AlertSkin::Pickup: return m_useLine(call, "pickup");
        case AlertSkin::Dial:
            if (const CallAlert* alert = Find(call.key)) Close(*alert);  // the dialler comes where it stands
            return AskMainWindow(MainFunction::Call, &caller);
        case AlertSkin::Message: return WriteMessage(call, number);
        case AlertSkin::Card: return AskMainWindow(MainFunction::CustomerCard, &caller);
        case AlertSkin::Close: return Close(*Find(call.key));
    }
}

void CallAlerts::Close(const CallAlert& alert) {
    const auto closing = std::ranges::find_if(m_open, [&](const auto& each) { return each.get() == &alert; });
    (*closing)->Close();
    m_closed.push_back(std::move(*closing));
    m_open.erase(closing);
}
