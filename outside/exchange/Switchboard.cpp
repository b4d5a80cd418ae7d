#include "outside/exchange/Switchboard.h"

#include "serverlink/RecordSocket.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int longestForwarding = 5;  // lines that forward to each other must not go round for ever
constexpr const char* noCall = "통화 중이 아닙니다.";

CString Digits(const CString& number) {
    CString digits = number;
    for (char sign : {'-', ' ', '(', ')'}) digits.Remove(sign);
    return digits;
}

}  // namespace

CString Switchboard::Resolved(const CString& dialled) const {
    const CString number = Digits(dialled), line = m_findLine(number);
    return line.IsEmpty() ? number : line;
}

CString Switchboard::Called(const CString& dialled) const {
    CString called = Resolved(dialled);
    for (int i = 0; i < longestForwarding; ++i) {
        const auto forward = m_forwards.find(called);
        if (forward == m_forwards.end()) break;
        called = forward->second;
    }
    return called;
}

const CallSide* Switchboard::Find(const CString& number, std::initializer_list<State> inOrder, const CString& which) const {
    for (const State state : inOrder) {
        const auto found = std::ranges::find_if(m_sides, [&](const CallSide& side) {
            const bool isMeant = which.IsEmpty() || side.other == which || side.key == which;
            return isMeant && side.number == number && side.state == state;
        });
        if (found != m_sides.end()) return &*found;
    }
    return nullptr;
}

CallSide* Switchboard::Find(const CString& number, std::initializer_list<State> inOrder, const CString& which) {
    return const_cast<CallSide*>(std::as_const(*this).Find(number, inOrder, which));
}

std::vector<CallSide*> Switchboard::Others(const CallSide& side) {
    std::vector<CallSide*> others;
    for (CallSide& each : m_sides) {
        if (each.call == side.call && &each != &side) others.push_back(&each);
    }
    return others;
}

CallSide& Switchboard::Add(int call, const CString& number, const CString& other, State state) {
    CallSide& side = m_sides.emplace_back(CString::Formatted("%020d", m_nextKey++), call, number, other);
    side.isLine = !m_findLine(number).IsEmpty();
    side.wasCalled = state != State::Dials;
    Change(side, state);
    return side;
}

void Switchboard::Change(CallSide& side, State state) {
    side.state = state;
    side.since = RecordSocket::Now();
    m_changes.push_back(side);
}

void Switchboard::HoldTalks(const CString& line, const CallSide* but) {
    for (CallSide& side : m_sides) {
        if (side.number == line && side.state == State::Talks && &side != but) Change(side, State::Held);
    }
}

void Switchboard::Connect(CallSide& side) {
    if (side.isLine) HoldTalks(side.number, &side);
    if (side.state != State::Talks) Change(side, State::Talks);
    for (CallSide* other : Others(side)) {
        if (other->state == State::Dials) Change(*other, State::Talks);
    }
}

// Whoever has lost the other one talks with somebody else in the call now.
void Switchboard::Acquaint(int call) {
    for (CallSide& side : m_sides) {
        if (side.call != call) continue;
        const std::vector<CallSide*> others = Others(side);
        if (others.empty() || std::ranges::any_of(others, [&](auto* other) { return other->number == side.other; })) continue;
        side.other = others.front()->number;
        Change(side, side.state);
    }
}

// A call is over when nobody is left who could talk to another.
void Switchboard::Leave(CallSide& side) {
    const std::vector<CallSide*> others = Others(side);
    const bool goesOn = others.size() > 1 && !std::ranges::all_of(others, [](auto* other) { return other->state == State::Rings; });
    Change(side, State::Over);
    if (!goesOn) {
        for (CallSide* other : others) Change(*other, State::Over);
    }
    const int call = side.call;
    std::erase_if(m_sides, [](const CallSide& each) { return each.state == State::Over; });
    Acquaint(call);
}

CString Switchboard::Call(const CString& from, const CString& to) {
    const CString called = Called(to);
    if (called.IsEmpty()) return "전화번호가 없습니다.";
    if (called == from) return "자기 번호로는 전화할 수 없습니다.";
    if (!m_findLine(from).IsEmpty() && Find(from, {State::Dials}, called)) return "이미 그 번호로 전화를 거는 중입니다.";
    HoldTalks(from);
    const int call = ++m_lastCall;
    Add(call, from, called, State::Dials);
    Add(call, called, from, State::Rings);
    return "";
}

CString Switchboard::Answer(const CString& who, const CString& call) {
    CallSide* side = Find(who, {State::Rings}, call);
    if (!side) return "울리는 전화가 없습니다.";
    Connect(*side);
    return "";
}

CString Switchboard::HangUp(const CString& who, const CString& call) {
    CallSide* side = Find(who, {State::Talks, State::Dials, State::Rings, State::Held}, call);
    if (!side) return noCall;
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
    Connect(*side);
    return "";
}

CString Switchboard::Pickup(const CString& line, const CString& ringing) {
    CallSide* side = Find(Resolved(ringing), {State::Rings});
    if (!side) return "그 번호에는 울리는 전화가 없습니다.";
    if (side->other == line) return "자기가 건 전화는 당겨받을 수 없습니다.";
    Connect(Add(side->call, line, side->other, State::Rings));
    Leave(*side);
    return "";
}

CString Switchboard::Transfer(const CString& line, const CString& to) {
    CallSide* side = Find(line, {State::Talks, State::Rings, State::Held});
    if (!side) return noCall;
    const CString called = Called(to);
    if (called.IsEmpty() || called == line || called == side->other) return "그 번호로는 돌려줄 수 없습니다.";
    Add(side->call, called, side->other, State::Rings);
    Leave(*side);
    return "";
}

CString Switchboard::Confer(const CString& line, const CString& with) {
    CallSide* kept = Find(line, {State::Held, State::Talks, State::Dials});
    if (!kept) return noCall;
    const CString called = Called(with);
    if (called != line) {
        const std::vector<CallSide*> others = Others(*kept);
        const bool isThere = std::ranges::any_of(others, [&](const CallSide* other) { return other->number == called; });
        if (!isThere) Add(kept->call, called, line, State::Rings);
    }
    std::vector<CallSide*> merged;
    for (CallSide& side : m_sides) {
        if (side.number == line && &side != kept && side.state != State::Rings) merged.push_back(&side);
    }
    for (CallSide* side : merged) {
        for (CallSide* other : Others(*side)) other->call = kept->call;
        side->call = 0;
        Leave(*side);
    }
    if (kept->state == State::Held) Change(*kept, State::Talks);
    return "";
}

CString Switchboard::Forward(const CString& line, const CString& to) {
    const CString number = Resolved(to);
    if (number == line) return "자기 번호로는 착신전환할 수 없습니다.";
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
    const std::int64_t latest = RecordSocket::Now() - after;
    for (CallSide& side : m_sides) {
        if (!side.isLine && side.state == State::Rings && side.since <= latest) Connect(side);
    }
}

const CallSide* Switchboard::At(const CString& line) const {
    return Find(line, {State::Talks, State::Dials, State::Rings, State::Held});
}

std::vector<CallSide> Switchboard::SidesOf(const CString& line) const {
    std::vector<CallSide> sides;
    std::ranges::copy_if(m_sides, std::back_inserter(sides), [&](const CallSide& side) { return side.number == line; });
    return sides;
}

std::vector<CallSide> Switchboard::TakeChanges() {
    return std::exchange(m_changes, {});
}
