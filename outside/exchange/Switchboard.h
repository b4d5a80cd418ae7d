#pragma once

#include "platform/text/CString.h"

#include <cstdint>
#include <functional>
#include <list>
#include <map>
#include <vector>

// Whoever takes part in a call: a line of the company, or somebody outside.
struct CallSide {
    enum class State { Dials, Rings, Talks, Held, Over };
    enum class Way { Called, PickedUp, HandedOver };  // how a line came to its call

    CString key;     // of its own for each side
    int call;        // those with the same number hear each other
    CString number;  // a line's user id
    CString other;   // who called, or was called
    bool isLine = false;
    bool wasCalled = false;
    State state = State::Dials;
    std::int64_t since = 0;  // in this state: see RecordSocket::Now
    Way way = Way::Called;
    bool wentOn = false;     // over while it rang: a colleague has it
    bool hasJoined = false;  // the line's second call with the same people; it ends with the other one
};

// A telephone exchange: connects the lines of a company with each other and with numbers outside. What a line asks for returns why
// it can't be; empty: it is done.
class Switchboard {
public:
    // The line that has this number, or this extension for whoever dials it; empty: it is outside.
    using FindLine = std::function<CString(const CString& number, const CString& dialledBy)>;
    Switchboard(int firstKey, FindLine findLine) : m_nextKey(firstKey), m_findLine(std::move(findLine)) {}

    CString Call(const CString& from, const CString& to);
    // The call is the one at hand, or that with this key, or with this other number.
    CString Answer(const CString& who, const CString& call = "");
    CString HangUp(const CString& who, const CString& call = "");
    CString Hold(const CString& line);
    CString Unhold(const CString& line, const CString& call = "");
    CString Pickup(const CString& line, const CString& ringing, const CString& call = "");
    CString Transfer(const CString& line, const CString& to, const CString& call = "");
    CString Confer(const CString& line, const CString& with);         // its own number: all its calls become one
    CString Forward(const CString& line, const CString& to);          // nowhere: ends it
    CString Called(const CString& dialled, const CString& by) const;  // where it rings

    bool RingsOutside() const;
    void AnswerOutside(int after);  // whoever outside has been ringing for so many seconds

    const CallSide* At(const CString& line) const;  // what the line's lamp shows; none: nothing goes on there

    std::vector<CallSide> SidesOf(const CString& line) const;
    CString NewKey() { return CString::Formatted("%020d", m_nextKey++); }  // of a call
    std::vector<CallSide> TakeChanges();                                   // since the last time, in their order

private:
    using State = CallSide::State;

    CallSide* Find(const CString& number, std::initializer_list<State> inOrder, const CString& which = "");
    const CallSide* Find(const CString& number, std::initializer_list<State> inOrder, const CString& which = "") const;
    std::vector<CallSide*> Others(const CallSide& side);
    CString Resolved(const CString& dialled, const CString& by) const;
    CallSide& Add(int call, const CString& number, const CString& other, State state, CallSide::Way way = CallSide::Way::Called);
    void PassOn(CallSide& side, const CString& to, CallSide::Way way);
    void Change(CallSide& side, State state);
    void Connect(CallSide& side);
    void HoldTalks(const CString& line, const CallSide* but = nullptr);
    void Acquaint(int call);
    void Join(CallSide& side, int call);
    void Leave(CallSide& side);
    void EndWith(const CallSide& gone);

    int m_nextKey, m_lastCall = 0;
    FindLine m_findLine;
    std::list<CallSide> m_sides;
    std::map<CString, CString> m_forwards;
    std::vector<CallSide> m_changes;
};
