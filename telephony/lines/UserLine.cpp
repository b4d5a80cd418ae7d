#include "telephony/lines/UserLine.h"

#include "common/days.h"
#include "common/keys.h"
#include "platform/window/CWnd.h"
#include "recordings/Tapedeck.h"
#include "store/options/recording.h"
#include "store/process.h"
#include "store/recordcodes.h"
#include "store/users.h"
#include "telephony/lines/ExchangeBackend.h"
#include "telephony/lines/RecorderBackend.h"
#include "transactions/calls.h"
#include "transactions/TrRequest.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>
#include <utility>

namespace {

using Phase = LineEvent::Phase;

Phase PhaseNamed(const CString& state) {
    constexpr std::pair<const char*, Phase> names[] = {
        {"dials", Phase::Dials}, {"rings", Phase::Rings}, {"talks", Phase::Talks}, {"held", Phase::Held}};
    for (const auto& [name, phase] : names) {
        if (state == name) return phase;
    }
    return Phase::Over;
}

std::unique_ptr<LineBackend> BackendOf(const CString& userId, const LineBackend::Told& told) {
    const _ESUserInfo user = UserWithId(userId);
    const LineProduct product = user.phoneType;
    const CString password = user.webPassword.Text();
    if (product == LineProduct::Centrex || product == LineProduct::ImsCentrex)
        return std::make_unique<ExchangeBackend>(userId, password, told);
    if (RecorderBackend::ReportsCallsOf(userId)) return std::make_unique<RecorderBackend>(userId, password, told);
    return nullptr;
}

}  // namespace

UserLine::UserLine(const CString& userId, CallReports& reports, Told told)
    : m_userId(userId),
      m_reports(reports),
      m_told(std::move(told)),
      m_backend(BackendOf(userId, [this](const TaggedText& event) { Hear(event); })) {}

bool UserLine::Has(Phase phase) const {
    return std::ranges::find(m_calls, phase, &LineCall::phase) != m_calls.end();
}

LineEvent UserLine::CallAtHand() const {
    for (const Phase phase : {Phase::Talks, Phase::Dials, Phase::Rings, Phase::Held}) {
        const auto call = std::ranges::find(m_calls, phase, &LineCall::phase);
        if (call != m_calls.end()) return *call;
    }
    return {.phase = Phase::Over};
}

// A call that was asked for but doesn't dial yet has no key: its number finds it.
LineEvent UserLine::Find(const CString& callKey, const CString& number) const {
    const auto isMeant = [&](const LineCall& call) {
        return callKey.IsEmpty() ? call.number == number : SameKey(call.callKey, callKey);
    };
    const auto call = std::ranges::find_if(m_calls, isMeant);
    if (call != m_calls.end()) return *call;
    const auto note = std::ranges::find(m_notes, number, &CallNote::number);
    if (note == m_notes.end()) return {.phase = Phase::Over};
    return {.phase = Phase::Dials,
            .userId = m_userId,
            .number = number,
            .customerKey = note->customerKey,
            .customerPopup = note->customerPopup};
}

// A second press of the button calls nobody twice.
void UserLine::Call(const CString& number, const CallNote& note) {
    const auto isDialled = [&](const LineCall& call) { return !call.cameIn && call.number == note.number; };
    const bool isOn = std::ranges::any_of(m_calls, isDialled) || std::ranges::count(m_notes, note.number, &CallNote::number) > 0;
    if (!isOn && Ask("call", number)) m_notes.push_back(note);
}

void UserLine::Answer() {
    const auto ringing =
        std::ranges::find_if(m_calls, [](const LineCall& call) { return call.phase == Phase::Rings && !call.isBeingAnswered; });
    if (ringing == m_calls.end()) return;
    ringing->isBeingAnswered = true;
    Ask("answer");
}

bool UserLine::Ask(const char* what, const CString& number, const CString& callKey) {
    if (m_backend->Ask(TaggedText().Set("do", what).Set("number", number).Set("key", callKey))) {
        if (what == std::string_view("hangup")) Decline(callKey);
        return true;
    }
    const CString userId = m_userId;
    const char* question = "전화 회선이 교환기와 연결되어 있지 않습니다.\r\n다시 연결하시겠습니까?";
    if (ShowMessage(1, question, nullptr, "", MB_YESNO) == IDYES) ZlLogin(userId);  // which replaces this object
    return false;
}

// The call's pop-up learns at once that the user has declined: the server may tell that the call is over before the line does.
void UserLine::Decline(const CString& callKey) {
    const bool endsAnother = callKey.IsEmpty() && (Has(Phase::Talks) || Has(Phase::Dials));
    const auto isMeant = [&](const LineCall& call) {
        return call.phase == Phase::Rings && (callKey.IsEmpty() || SameKey(call.callKey, callKey));
    };
    const auto call = std::ranges::find_if(m_calls, isMeant);
    if (endsAnother || call == m_calls.end()) return;
    call->wasDeclined = true;
    LineEvent declined = *call;
    declined.phase = Phase::Over;
    m_told(declined);
}

void UserLine::Hear(const TaggedText& event) {
    const CString state = event["state"];
    if (state == "lost") return LoseCalls();
    if (state == "refused" && event["do"] == "call") TakeNote();
    if (state == "refused") return ShowMessageFreeBox(event["why"], MB_OK);
    if (state == "locked" && GetMainFrame()) GetMainFrame()->PostMessage(WM_EXCHANGE_CONNECT_FAILED);
    if (!event["key"].IsEmpty()) HearOfCall(event);
}

void UserLine::HearOfCall(const TaggedText& event) {
    const CString key = event["key"];
    const Phase phase = PhaseNamed(event["state"]);
    auto call = std::ranges::find(m_calls, key, &LineCall::callKey);
    const bool isNew = call == m_calls.end();
    if (isNew && phase == Phase::Over) return;
    if (isNew) {
        m_calls.emplace_back();
        call = std::prev(m_calls.end());
        call->userId = m_userId;
        call->callKey = key;
        call->number = event["number"];  // and stays, whoever joins later
        call->cameIn = event["called"] == "1";
        if (phase == Phase::Dials) call->note = TakeNote();
        call->customerKey = call->note.customerKey;
        call->customerPopup = call->note.customerPopup;
    }
    call->phase = phase;
    call->wasTaken = event["taken"] == "1";
    call->recording = event["recording"];
    const bool isAnswered = phase == Phase::Talks && call->answeredAt.IsEmpty();
    if (isAnswered) call->answeredAt = WriteMoment(GetLocalTime());
    const LineCall told = *call;
    if (phase == Phase::Over) m_calls.erase(call);
    if (phase == Phase::Over || isAnswered || isNew) Report(told, phase == Phase::Over ? "O" : isAnswered ? "L" : "R");
    Tell(told);
}

// Calls are dialled in the order in which they were asked for. One that is dialled at the telephone itself has no note.
CallNote UserLine::TakeNote() {
    if (m_notes.empty()) return {};
    CallNote note = std::move(m_notes.front());
    m_notes.pop_front();
    return note;
}

void UserLine::LoseCalls() {
    m_notes.clear();
    for (LineCall& call : std::exchange(m_calls, {})) {
        call.phase = Phase::Over;
        if (!HasTelephony()) Report(call, "O");  // without an exchange nobody else does
        Tell(call);
    }
}

void UserLine::Tell(const LineCall& call) const {
    const LineEvent& event = call;
    m_told(event);
    if (GetMainFrame()) GetMainFrame()->SendMessage(WM_LINE_EVENT, 0, reinterpret_cast<LPARAM>(&event));
}

void UserLine::Report(const LineCall& call, const char* phase) const {
    const _ESUserInfo user = UserWithId(m_userId);
    TrRequest report(1000, tr1000::length, m_reports.Window());
    report.Text(tr1000::phase, phase).Text(tr1000::companyId, user.companyId.Text()).Text(tr1000::userKey, user.userKey.Text());
    report.Text(tr1000::userId, m_userId).Text(tr1000::callKey, call.callKey).Text(tr1000::otherNumber, call.number);
    report.Text(tr1000::kind, call.note.isReserved ? "R" : "").Text(tr1000::customerKey, call.customerKey);
    report.Text(tr1000::dialled, call.cameIn ? "0" : "1").Text(tr1000::recording, call.recording);
    report.Text(tr1000::moment, WriteMoment(GetLocalTime())).Text(tr1000::text, call.note.text);
    const bool isOnSite = phase == std::string_view("O") && !call.answeredAt.IsEmpty() && IsRecordedBySite(m_userId);
    if (isOnSite)
        m_reports.AddWithRecording(report, {call.number, call.answeredAt, WriteMoment(GetLocalTime())});
    else
        m_reports.Add(report);
}
