/*
 * Keeps the calls of a telephone exchange. Each party to a call is a CallSide in m_sides, and
 * sides with the same call number belong together. The operations look up a side by number and
 * state, act on it, and return an empty string or the reason for refusing. States are set only in
 * Change, which also records a copy for TakeChanges. A line that merges its calls has several
 * sides in one call, the extra ones marked hasJoined.
 */
#include "outside/exchange/Switchboard.h"

#include "common/keys.h"
#include "serverlink/RecordSocket.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int longestForwarding = 5;  // lines that forward to each other must not go round for ever
constexpr const char* noCall = "통화 중이 아닙니다.";

// Drops just these four signs, so "(0) 12-34" becomes "01234".
CString Digits(const CString& number) {
    CString digits = number;
    for (char sign : {'-', ' ', '(', ')'}) digits.Remove(sign);
    return digits;
}

}  // namespace

// What m_findLine doesn't know stays a bare number, and Add then treats it as outside.
CString Switchboard::Resolved(const CString& dialled, const CString& by) const {
    const CString number = Digits(dialled), line = m_findLine(number, by);
    return line.IsEmpty() ? number : line;
}

// Where the call rings, after lines have forwarded it. A line rings for whom it forwards its calls to.
CString Switchboard::Called(const CString& dialled, const CString& by) const {
    CString called = Resolved(dialled, by);
    // If 11 forwards to 12 and 12 to 13, a call to 11 rings at 13. A forwarding that leads back to
    // the caller isn't followed, so the call rings at the line before it.
    for (int i = 0; i < longestForwarding; ++i) {
        const auto forward = m_forwards.find(called);
        if (forward == m_forwards.end() || forward->second == by) break;
        called = forward->second;
    }
    return called;
}

// The states are tried in the given order, so a talking side is found before a ringing one
// wherever they stand in m_sides. An empty which fits any side; otherwise it is the other party's
// number or the side's own key.
const CallSide* Switchboard::Find(const CString& number, std::initializer_list<State> inOrder, const CString& which) const {
    for (const State state : inOrder) {
        const auto found = std::ranges::find_if(m_sides, [&](const CallSide& side) {
            const bool isMeant = which.IsEmpty() || side.other == which || SameKey(side.key, which);
            return isMeant && side.number == number && side.state == state;
        });
        if (found != m_sides.end()) return &*found;
    }
    return nullptr;
}

// The cast is sound because this overload runs only on a switchboard that isn't const.
CallSide* Switchboard::Find(const CString& number, std::initializer_list<State> inOrder, const CString& which) {
    return const_cast<CallSide*>(std::as_const(*this).Find(number, inOrder, which));
}

// Joined sides are left out, so a line with several sides in the call counts once.
std::vector<CallSide*> Switchboard::Others(const CallSide& side) {
    std::vector<CallSide*> others;
    for (CallSide& each : m_sides) {
        if (each.call == side.call && each.number != side.number && !each.hasJoined) others.push_back(&each);
    }
    return others;
}

// Callers go on using references to other sides after this, so m_sides has to be a container that
// doesn't move its elements when it grows.
CallSide& Switchboard::Add(int call, const CString& number, const CString& other, State state, CallSide::Way way) {
    CallSide& side = m_sides.emplace_back(NewKey(), call, number, other);
    side.isLine = !m_findLine(number, number).IsEmpty();
    side.way = way;
    // Has to be set before Change, which records the side as it is at that moment.
    side.wasCalled = state != State::Dials;
    Change(side, state);
    return side;
}

void Switchboard::Change(CallSide& side, State state) {
    side.state = state;
    side.since = RecordSocket::Now();
    // A copy, so the end of a side is still reported after Leave has erased it.
    m_changes.push_back(side);
}

// Passing a side as but spares the talks in its call; with null the line's talks are all held.
void Switchboard::HoldTalks(const CString& line, const CallSide* but) {
    for (CallSide& side : m_sides) {
        const bool isKept = but && side.call == but->call;
        if (side.number == line && side.state == State::Talks && !isKept) Change(side, State::Held);
    }
}

// Brings a side into its talk: the line's talks in other calls are held first, then those who
// waited for it follow. When 11 has dialled 12 and 12 answers, 12 goes from Rings to Talks and 11
// from Dials to Talks.
void Switchboard::Connect(CallSide& side) {
    if (side.isLine) HoldTalks(side.number, &side);
    if (side.state != State::Talks) Change(side, State::Talks);
    for (CallSide& each : m_sides) {
        if (each.call != side.call) continue;
        const bool wasHeldToo = each.number == side.number && each.state == State::Held;
        // A joined side that still dials waits for one certain party, so it only starts talking
        // when that one connects.
        const bool hasWaited =
            each.number != side.number && each.state == State::Dials && (!each.hasJoined || each.other == side.number);
        if (wasHeldToo || hasWaited) Change(each, State::Talks);
    }
}

// Whoever has lost the other one talks with somebody else in the call now.
void Switchboard::Acquaint(int call) {
    for (CallSide& side : m_sides) {
        if (side.call != call || side.hasJoined) continue;
        const std::vector<CallSide*> others = Others(side);
        // Nothing to do while the known party is still there, or when nobody else is.
        if (others.empty() || std::ranges::any_of(others, [&](auto* other) { return other->number == side.other; })) continue;
        side.other = others.front()->number;
        // The state stays the same; the call to Change is what reports the new party.
        Change(side, side.state);
    }
}

// A call is over when nobody is left who could talk to another.
void Switchboard::Leave(CallSide& side) {
    const std::vector<CallSide*> others = Others(side);
    // With 11, 12 and 13 in a call, 12 and 13 go on when 11 leaves. With only 12 left, or with
    // nothing but ringing sides, the call ends for them as well.
    const bool goesOn = others.size() > 1 && !std::ranges::all_of(others, [](auto* other) { return other->state == State::Rings; });
    // Copied because side is erased below. For the same reason callers must not touch their side
    // after Leave.
    const int call = side.call;
    Change(side, State::Over);
    if (goesOn) {
        EndWith(side);
    } else {
        for (CallSide& each : m_sides)
            if (each.call == call && each.state != State::Over) Change(each, State::Over);
    }
    std::erase_if(m_sides, [](const CallSide& each) { return each.state == State::Over; });
    Acquaint(call);
}

// What a line has joined ends with the call itself, or with whom it was for.
void Switchboard::EndWith(const CallSide& gone) {
    for (CallSide& each : m_sides) {
        if (each.call != gone.call || each.state == State::Over) continue;
        const auto joined = std::ranges::find_if(m_sides, [&](const CallSide& other) {
            return other.hasJoined && other.call == each.call && other.number == each.number && other.state != State::Over;
        });
        // Say 11 talks with 12 and has joined its call with 13. If 13 goes, the joined side of 11
        // ends. If 12 goes, the first side ends and the joined one becomes the ordinary side, so
        // that Others counts 11 again.
        const bool hadTwoCalls = joined != m_sides.end(), wasForGone = each.other == gone.number && hadTwoCalls;
        if (wasForGone && !each.hasJoined) joined->hasJoined = false;
        if (wasForGone || each.number == gone.number) Change(each, State::Over);
    }
}

CString Switchboard::Call(const CString& from, const CString& to) {
    const CString called = Called(to, from);
    if (called.IsEmpty()) return "전화번호가 없습니다.";
    if (called == from) return "본인 번호로는 전화할 수 없습니다.";
    // Only lines are kept from dialling the same number twice at once; an outside number may do
    // so.
    if (!m_findLine(from, from).IsEmpty() && Find(from, {State::Dials}, called)) return "이미 그 번호로 전화를 거는 중입니다.";
    // Comes after the checks, so a refused call doesn't put the current talk on hold.
    HoldTalks(from);
    const int call = ++m_lastCall;
    // The two sides mirror each other: each one's other is the number of its counterpart.
    Add(call, from, called, State::Dials);
    Add(call, called, from, State::Rings);
    return "";
}

CString Switchboard::Answer(const CString& who, const CString& call) {
    CallSide* side = Find(who, {State::Rings}, call);
    if (!side) return "울리는 전화가 없습니다.";
    // Connect also holds whatever else the line is talking in.
    Connect(*side);
    return "";
}

CString Switchboard::HangUp(const CString& who, const CString& call) {
    CallSide* side = Find(who, {State::Talks, State::Dials, State::Rings, State::Held}, call);
    if (!side) return noCall;
    // Hanging up a joined side sends off the party at its far end and not the line itself, which
    // stays with the rest. That party's side is the one whose other is who.
    if (CallSide* guest = side->hasJoined ? Find(side->other, {State::Talks, State::Rings, State::Held}, who) : nullptr)
        side = guest;
    Leave(*side);
    return "";
}

CString Switchboard::Hold(const CString& line) {
    if (!Find(line, {State::Talks})) return noCall;
    HoldTalks(line);
    return "";
}

CString Switchboard::Unhold(const CString& line, const CString& call) {
    CallSide* side = Find(line, {State::Held}, call);
    if (!side) return "보류한 통화가 없습니다.";
    // A talk the line has in another call goes on hold in turn.
    Connect(*side);
    return "";
}

CString Switchboard::Pickup(const CString& line, const CString& ringing, const CString& call) {
    CallSide* side = Find(Resolved(ringing, line), {State::Rings}, call);
    if (!side) return "그 번호에는 울리는 전화가 없습니다.";
    if (side->other == line) return "본인이 건 전화는 당겨받을 수 없습니다.";
    // The new side must be there before the old one leaves: Leave then finds the caller and the
    // new side and lets the call go on. In the reverse order only the caller would remain and the
    // call would end.
    Connect(Add(side->call, line, side->other, State::Rings, CallSide::Way::PickedUp));
    PassOn(*side, line, CallSide::Way::PickedUp);
    return "";
}

// Who waits for the one that rang waits for the other one now.
void Switchboard::PassOn(CallSide& side, const CString& to, CallSide::Way way) {
    // Read before Leave sets the state to Over. Like way, it is then part of the record of the
    // side's end.
    side.wentOn = side.state == State::Rings;
    side.way = way;
    // Needed for joined sides only, as Acquaint passes over them. It has to come before Leave,
    // where EndWith would end a joined side that is still meant for the one going.
    for (CallSide& each : m_sides)
        if (each.call == side.call && each.hasJoined && each.other == side.number) each.other = to;
    Leave(side);
}

CString Switchboard::Transfer(const CString& line, const CString& to, const CString& call) {
    CallSide* side = Find(line, {State::Talks, State::Rings, State::Held}, call);
    if (!side) return noCall;
    const CString called = Called(to, line);
    if (called.IsEmpty() || called == line || called == side->other) return "그 번호로는 돌려줄 수 없습니다.";
    // Added before PassOn for the same reason as in Pickup. If the new number is outside, it rings
    // until AnswerOutside connects it.
    Add(side->call, called, side->other, State::Rings, CallSide::Way::HandedOver);
    PassOn(*side, called, CallSide::Way::HandedOver);
    return "";
}

CString Switchboard::Confer(const CString& line, const CString& with) {
    // A held call is preferred as the one to keep, so a talk begun meanwhile is merged into the
    // earlier one.
    CallSide* kept = Find(line, {State::Held, State::Talks, State::Dials});
    if (!kept) return noCall;
    const CString called = Called(with, line);
    // If with leads to the line itself, nobody is rung and the line's own calls are just merged.
    if (called != line) {
        const std::vector<CallSide*> others = Others(*kept);
        const bool isThere = std::ranges::any_of(others, [&](const CallSide* other) { return other->number == called; });
        if (!isThere) Add(kept->call, called, line, State::Rings);
    }
    std::vector<CallSide*> merged;
    for (CallSide& side : m_sides) {
        // Calls still ringing at the line stay out, since it hasn't answered them.
        if (side.number == line && &side != kept && side.state != State::Rings) merged.push_back(&side);
    }
    for (CallSide* side : merged) Join(*side, kept->call);
    if (kept->state == State::Held) Change(*kept, State::Talks);
    return "";
}

void Switchboard::Join(CallSide& side, int call) {
    if (side.call == call) return;
    // The others move first: Others goes by side.call, and after the next line it would find the
    // parties of the wrong call.
    for (CallSide* other : Others(side)) other->call = call;
    side.call = call;
    side.hasJoined = true;
    if (side.state == State::Held) Change(side, State::Talks);
}

// Only the direct target is stored; Called follows further forwardings when a call comes, so later
// changes to them count. An empty number ends the forwarding.
CString Switchboard::Forward(const CString& line, const CString& to) {
    const CString number = Resolved(to, line);
    if (number == line) return "본인 번호로는 착신전환할 수 없습니다.";
    if (number.IsEmpty())
        m_forwards.erase(line);
    else
        m_forwards[line] = number;
    return "";
}

bool Switchboard::RingsOutside() const {
    return std::ranges::any_of(m_sides, [](const CallSide& side) { return !side.isLine && side.state == State::Rings; });
}

void Switchboard::AnswerOutside(int after) {
    // With after at 3 and a clock at 100, sides ringing since 97 or earlier are answered. Connect
    // neither adds nor erases sides, so the loop over m_sides stays valid.
    const std::int64_t latest = RecordSocket::Now() - after;
    for (CallSide& side : m_sides) {
        if (!side.isLine && side.state == State::Rings && side.since <= latest) Connect(side);
    }
}

// With several calls on the line, a talk comes before a dialled, a ringing and a held one.
const CallSide* Switchboard::At(const CString& line) const {
    return Find(line, {State::Talks, State::Dials, State::Rings, State::Held});
}

// Returns copies, which outlast the sides erased in Leave.
std::vector<CallSide> Switchboard::SidesOf(const CString& line) const {
    std::vector<CallSide> sides;
    std::ranges::copy_if(m_sides, std::back_inserter(sides), [&](const CallSide& side) { return side.number == line; });
    return sides;
}

std::vector<CallSide> Switchboard::TakeChanges() {
    // Empties the record, so each change is handed out once, in the order it happened.
    return std::exchange(m_changes, {});
}
