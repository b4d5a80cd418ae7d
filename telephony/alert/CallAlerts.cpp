#include "telephony/alert/CallAlerts.h"

#include "store/Ledgerbase.h"
#include "telephony/alert/AlertLook.h"
#include "transactions/events.h"
#include "uibase/dialog/mainwindow.h"

#include <algorithm>

namespace {

using Phase = LineEvent::Phase;

constexpr std::size_t mostOpen = 4;
constexpr int distance = 8;

// Whose calls the user wants to see beside the own ones.
bool ShowsColleague(const CString& userId, const CString& line) {
    enum { OwnCalls, AllCalls, CallsOfDesignated };
    switch (GetCIDPopup(userId)) {
        case AllCalls: return IsAllowNumber(userId, line);
        case CallsOfDesignated: return IsAppointerNumber(userId, line);
        default: return false;
    }
}

bool IsAnyUsers(const CString& line) {
    std::vector<CString> users;
    GetAllUserID(users);
    return std::ranges::find(users, line) != users.end();
}

bool IsWanted(const AlertedCall& call) {
    if (GetReceptionDelayTime(call.userId) == 0) return false;
    // Another line of the same user tells of its calls itself.
    return call.IsOwn() || (!IsAnyUsers(call.line) && !call.number.IsEmpty() && ShowsColleague(call.userId, call.line));
}

void OpenFunction(WPARAM function, const void* data) {
    if (GetMainFrame()) GetMainFrame()->SendMessage(WM_OPEN_FUNCTION, function, reinterpret_cast<LPARAM>(data));
}

}  // namespace

void CallAlerts::Tell(const TrReply& event) {
    const CString phase = event.Text(tr0901::phase);
    if (phase == "R") return Show(event);
    Change(event.Text(tr0901::callKey), phase == "L" ? Phase::Talks : Phase::Over);
}

void CallAlerts::Show(const TrReply& event) {
    AlertedCall call{.key = event.Text(tr0901::callKey),
                     .userId = event.UserId(),
                     .line = event.Text(tr0901::userId),
                     .number = event.Text(tr0901::otherNumber)};
    if (event.Number(tr0901::customerCount) > 0) call.customerKey = event.Text(tr0901::customerKey);
    const bool isKnown = std::ranges::any_of(m_alerts, [&](const auto& alert) { return alert->Call().key == call.key; });
    if (event.Text(tr0901::dialled) == "1" || isKnown || !IsWanted(call)) return;
    if (m_alerts.size() == mostOpen) Close(m_alerts.front()->Call().key);
    m_alerts.push_back(std::make_unique<CallAlert>(
        call, [this](const AlertedCall& pressedCall, CallAlert::Action action) { Do(pressedCall, action); }));
    Arrange();
}

void CallAlerts::Change(const CString& callKey, Phase phase) {
    const auto alert = std::ranges::find_if(m_alerts, [&](const auto& each) { return each->Call().key == callKey; });
    if (alert == m_alerts.end() || (*alert)->Call().phase == phase) return;
    const bool wasAnswered = (*alert)->Call().phase != Phase::Rings;
    if (phase == Phase::Over && wasAnswered) return Close(callKey);
    (*alert)->Change(phase);
}

void CallAlerts::Do(const AlertedCall& call, CallAlert::Action action) {
    CString number = call.number;
    number.Remove('-');
    switch (action) {
        case CallAlert::Answer: return m_useLine(call, "answer");
        case CallAlert::HangUp: return m_useLine(call, "hangup");
        case CallAlert::Hold: return m_useLine(call, "hold");
        case CallAlert::Unhold: return m_useLine(call, "unhold");
        case CallAlert::Pickup: return m_useLine(call, "pickup");
        case CallAlert::Dial: return OpenFunction(4, number.GetString());
        case CallAlert::Card: return OpenFunction(11, (call.userId + "|" + call.customerKey + "|" + number).GetString());
        case CallAlert::Message: {
            _tagESTemplate recipient;
            recipient.first = call.name;
            recipient.second = number;
            recipient.third = call.customerKey;
            return OpenFunction(9, &recipient);
        }
        case CallAlert::Close: return Close(call.key);
    }
}

void CallAlerts::Close(const CString& callKey) {
    const CString key = callKey;  // of the one that goes
    std::erase_if(m_alerts, [&](const auto& alert) { return alert->Call().key == key; });
    Arrange();
}

// From the corner that the user has chosen towards the middle of the screen.
void CallAlerts::Arrange() {
    enum { RightBottom = 0, LeftBottom = 2, RightTop = 3, LeftTop = 4, Centre = 5 };
    const CRect screen = GetWorkArea(GetMainFrame() ? CRect(GetMainFrame()->GetWindowRect()).CenterPoint() : CPoint());
    const int gap = alertlook::Scaled(distance);
    int taken = gap;
    for (const auto& alert : m_alerts) {
        const CSize size = CRect(alert->GetWindowRect()).Size();
        const int position = GetReceptionPopupPosition(alert->Call().userId);
        const bool isLeft = position == LeftBottom || position == LeftTop, isTop = position == RightTop || position == LeftTop;
        CPoint place(isLeft ? screen.left + gap : screen.right - gap - size.cx,
                     isTop ? screen.top + taken : screen.bottom - taken - size.cy);
        if (position == Centre) place = {screen.CenterPoint().x - size.cx / 2, screen.CenterPoint().y - size.cy / 2 + taken - gap};
        alert->ShowAt(place);
        taken += size.cy + gap;
    }
}
