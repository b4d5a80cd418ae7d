/*
 * Completes call events with what earlier events of the same call told: direction, customer and
 * time of answer. Completed works on a copy of the bytes, finds or starts the call's entry, learns
 * from the event and writes the result back into the copy. Other events pass unchanged.
 */
#include "transactions/HeardCalls.h"

#include "common/days.h"
#include "common/keys.h"
#include "transactions/callstates.h"
#include "transactions/events.h"
#include "transactions/TrWriter.h"

#include <algorithm>

namespace {

constexpr const char *begins = "R", *isAnswered = "L", *isOver = "O";

bool IsOfOwnLine(const TrReply& event) {
    // The header's field may be narrower than the record's, so only as much as fits there is
    // compared.
    return event.UserId() == event.Text(tr0901::userId).Left(trheader::userId.width);
}

// The state is that of the line's lamp, which may show another call: then it says nothing of this one.
bool SeemsOutgoing(const TrReply& event, const CString& phase) {
    const CallState& state = FindCallState(event.Number(tr0901::state));
    // A call that is over needs a state that is over; otherwise the state must be open and agree
    // on whether the call was answered.
    const bool isOfThisCall = phase == isOver ? state.isOver : !state.isOver && state.wasAnswered == (phase == isAnswered);
    return state.code != 0 && isOfThisCall ? state.isOutgoing : event.Text(tr0901::dialled) == "1";
}

// Some servers write a beginning even then.
bool WasUnanswered(const TrReply& event) {
    const CallState& state = FindCallState(event.Number(tr0901::state));
    return state.isOver && !state.wasAnswered;
}

}  // namespace

std::string HeardCalls::Completed(const TrReply& event) {
    std::string bytes = event.Copy();
    if (event.Code() != trevent::call && event.Code() != trevent::otherCall) return bytes;
    TrWriter record(bytes.data(), static_cast<int>(bytes.size()));
    const CString phase = event.Code() == trevent::call ? CString(begins) : event.Text(tr0901::phase);
    if (phase != begins && phase != isAnswered && phase != isOver) {  // it is held, or something else that only lamps show
        record.Number(trheader::code, trevent::otherLineChanged);
        return bytes;
    }
    Call& call = Find(event);
    LearnDirection(call, event, phase);
    // Only the first such event counts; repeated ones must not move the time.
    if (phase == isAnswered && call.answeredAt.IsEmpty()) call.answeredAt = WriteMoment(GetLocalTime());
    record.Text(tr0901::phase, phase).Text(tr0901::dialled, *call.isOutgoing ? "1" : "0");
    if (*call.isOutgoing && call.customerKey.IsEmpty() && m_calledCustomer)
        call.customerKey = m_calledCustomer(call.line, call.key, event.Text(tr0901::otherNumber));
    if (!call.customerKey.IsEmpty()) record.Number(tr0901::customerCount, 1).Text(tr0901::customerKey, call.customerKey);
    // A beginning is replaced if it is missing, or if the state says unanswered and no answer was
    // heard. In the second case answeredAt is empty and so blanks the server's time.
    const bool isOpen = event.Moment(tr0901::beginTime).IsEmpty() || (WasUnanswered(event) && call.answeredAt.IsEmpty());
    if (phase == isOver && isOpen) record.Text(tr0901::beginTime, call.answeredAt);
    return bytes;
}

// A call without a key never matches and gets a new entry each time. At 1000 entries the oldest
// goes first.
HeardCalls::Call& HeardCalls::Find(const TrReply& event) {
    constexpr std::size_t most = 1000;
    const CString line = event.Text(tr0901::userId), key = event.Text(tr0901::callKey);
    const auto known = std::ranges::find_if(m_calls, [&](const Call& each) { return each.line == line && SameKey(each.key, key); });
    if (known != m_calls.end() && !key.IsEmpty()) return *known;
    if (m_calls.size() == most) m_calls.pop_front();
    return m_calls.emplace_back(line, key);
}

void HeardCalls::LearnDirection(Call& call, const TrReply& event, const CString& phase) {
    const bool comesIn = event.Code() == trevent::call, isOwnBeginning = phase == begins && IsOfOwnLine(event);
    // An incoming event settles the direction even against an earlier one. The own line's
    // beginning settles it only while nothing is certain; a guess merely fills a gap and may be
    // corrected.
    if (comesIn || (isOwnBeginning && !call.isCertain)) {
        call.isOutgoing = !comesIn;
        call.isCertain = true;
    }
    if (!call.isOutgoing) call.isOutgoing = SeemsOutgoing(event, phase);
}
