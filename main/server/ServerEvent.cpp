#include "main/server/ServerEvent.h"

#include "common/days.h"
#include "common/keys.h"
#include "telephony/Lineport.h"
#include "transactions/CallEvent.h"
#include "transactions/events.h"
#include "transactions/reservedcalls.h"

#include <algorithm>
#include <utility>

namespace {

using Hears = EventListener::Hears;

constexpr UINT untilNextOnes = 300;

// What tells an event from all others; empty: nothing does.
CString IdentityOf(const TrReply& event) {
    const auto of = [&event](Field key, std::initializer_list<Field> others) {
        CString identity = event.Text(key);
        if (!identity.IsEmpty())
            for (const Field other : others) identity += "/" + event.Text(other);
        return identity;
    };
    switch (event.Code()) {
        case trevent::call:
        case trevent::otherCall: return of(tr0901::callKey, {tr0901::userId, tr0901::phase, tr0901::dialled});
        case trevent::message: return of(tr0903::messageKey, {tr0903::userId});
        case trevent::reservedCall: return of(tr0902::key, {tr0902::moment});
        default: return "";
    }
}

// A call that began so long ago by our clock may be over by now. As clocks differ, it is told all the same, after a moment.
bool SeemsLate(const TrReply& event) {
    constexpr int late = 10;  // seconds
    const CallEvent call(event);
    const bool isOfCall = event.Code() == trevent::call || event.Code() == trevent::otherCall;
    const std::optional<SYSTEMTIME> day = ReadDay(call.begun.Left(8));
    if (!isOfCall || call.phase != CallEvent::Phase::Rings || !day) return false;
    const SYSTEMTIME now = GetLocalTime();
    const int begun =
        std::atoi(call.begun.Mid(8, 2)) * 3600 + std::atoi(call.begun.Mid(10, 2)) * 60 + std::atoi(call.begun.Mid(12, 2));
    return DaysBetween(*day, now) * 86400LL + now.wHour * 3600 + now.wMinute * 60 + now.wSecond - begun > late;
}

}  // namespace

EventTeller::EventTeller(CESMainDlg& main)
    : m_main(main), m_calls([](const CString& line, const CString& callKey, const CString& number) {
          return ZlFindCall(line, callKey, number).customerKey;
      }) {}

EventTeller::~EventTeller() {
    ForgetLate();
}

// Each connection tells of the same event by itself.
bool EventTeller::IsNew(const TrReply& event) {
    const CString identity = IdentityOf(event);
    return identity.IsEmpty() || m_known.Add(event.UserId() + "/" + identity);
}

void EventTeller::Tell(const char* packet) {
    const std::string record = m_calls.Completed(TrReply(packet));
    Tell(record, Hears::Everything);
    if (!IsNew(TrReply(record.data()))) return;
    const bool isLate = !m_late.empty() || SeemsLate(TrReply(record.data()));
    if (!isLate) Tell(record, Hears::OfCallsAtHand);
    Tell(record, Hears::EachOnce);
    Tell(TrReply(packet).Copy(), Hears::EachAsTold);
    if (!isLate) return;
    m_late.push_back(record);
    if (!m_timer) m_timer = SetTimer(nullptr, 0, untilNextOnes, [this](HWND, TimerId) { TellLate(); });
}

void EventTeller::Tell(const std::string& record, Hears hears) {
    const TrReply reply(record.data());
    const ServerEvent event{reply.Code(), record.data(), reply};
    for (const EventListener& listener : EventListeners()) {
        if (listener.hears != hears || std::ranges::find(listener.codes, event.code) == listener.codes.end()) continue;
        if (!listener.concerns || listener.concerns(event)) listener.hear(m_main, event);
    }
}

void EventTeller::TellLate() {
    const std::vector<std::string> late = std::move(m_late);
    ForgetLate();
    const auto has = [&](const CallEvent& call, CallEvent::Phase phase) {
        return std::ranges::any_of(late, [&](const std::string& record) {
            const CallEvent other(TrReply(record.data()));
            return SameKey(other.key, call.key) && other.line == call.line && other.phase == phase;
        });
    };
    for (const std::string& record : late) {
        const CallEvent call(TrReply(record.data()));
        const bool hasComeAndGone = has(call, CallEvent::Phase::Rings) && has(call, CallEvent::Phase::Over);
        if (!hasComeAndGone) Tell(record, Hears::OfCallsAtHand);
    }
}

void EventTeller::ForgetLate() {
    KillTimer(nullptr, std::exchange(m_timer, 0));
    m_late.clear();
}
