/*
 * Turns one call record into a CallEvent, with a phase, a plain number and flags that tell a
 * missed call from one taken elsewhere.
 */
#include "transactions/CallEvent.h"

#include "common/formatting.h"

namespace {

CallEvent::Phase PhaseOf(const TrRow& record) {
    const CString phase = record.Text(tr0901::phase);
    return phase == "R" ? CallEvent::Phase::Rings : phase == "L" ? CallEvent::Phase::Talks : CallEvent::Phase::Over;
}

// Who hides his number may come with a word in its place.
CString NumberIn(const TrRow& record) {
    const CString number = PlainNumber(record.Text(tr0901::otherNumber));
    return number.FindOneOf("0123456789") < 0 ? CString() : number;
}

bool IsTakenState(int state) {
    constexpr int pickedUp = 33, handedOver = 43;
    return state == pickedUp || state == handedOver;
}

}  // namespace

// Members are set in the order of their declaration: wasAnswered needs phase, and wasTaken needs
// both. A record that is over, has no beginning time and has state 33 counts as taken, so not as
// missed.
CallEvent::CallEvent(const TrRow& record)
    : phase(PhaseOf(record)),
      key(record.Text(tr0901::callKey)),
      line(record.Text(tr0901::userId)),
      number(NumberIn(record)),
      customerKey(record.Number(tr0901::customerCount) > 0 ? record.Text(tr0901::customerKey) : CString()),
      begun(record.Text(tr0901::date) + record.Text(tr0901::time)),
      isOutgoing(record.Text(tr0901::dialled) == "1"),
      wasAnswered(phase == Phase::Talks || !record.Moment(tr0901::beginTime).IsEmpty()),
      wasTaken(IsOver() && !wasAnswered && IsTakenState(record.Number(tr0901::state))) {}
