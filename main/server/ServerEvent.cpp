#include "main/server/ServerEvent.h"

#include "telephony/Lineport.h"
#include "transactions/events.h"
#include "transactions/reservedcalls.h"

#include <algorithm>

namespace {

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
        case trevent::otherCall: return of(tr0901::callKey, {tr0901::userId, tr0901::phase});
        case trevent::message: return of(tr0903::messageKey, {tr0903::userId});
        case trevent::reservedCall: return of(tr0902::key, {tr0902::moment});
        default: return "";
    }
}

}  // namespace

EventTeller::EventTeller(CESMainDlg& main)
    : m_main(main), m_calls([](const CString& line, const CString& callKey, const CString& number) {
          return ZlFindCall(line, callKey, number).customerKey;
      }) {}

// Each connection tells of the same event by itself.
bool EventTeller::IsNew(const TrReply& event) {
    const CString identity = IdentityOf(event);
    return identity.IsEmpty() || m_known.Add(event.UserId() + "/" + identity);
}

void EventTeller::Tell(const char* packet) {
    const std::string completed = m_calls.Completed(TrReply(packet));
    const TrReply record(completed.data());
    const ServerEvent event{record.Code(), completed.data(), record};
    const bool isNew = IsNew(record);
    for (const EventListener& listener : EventListeners()) {
        if (!isNew && listener.hears == EventListener::Hears::EachOnce) continue;
        if (std::ranges::find(listener.codes, event.code) == listener.codes.end()) continue;
        if (!listener.concerns || listener.concerns(event)) listener.hear(m_main, event);
    }
}
