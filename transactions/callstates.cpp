/*
 * Translates the server's numeric call states into a name, a kind and three flags. Both functions
 * search one constant table, CallStateName after replacing two codes for mobile phones, and a code
 * that is not in the table gives a fixed unknown state instead of an error.
 */
#include "transactions/callstates.h"

#include <algorithm>
#include <iterator>

namespace {

constexpr const char *incoming = "수신", *outgoing = "발신", *missed = "부재", *other = "기타";
constexpr int rings = 11, rangUnanswered = 14, dials = 21, dialledUnanswered = 24;

// Its flags keep their defaults, so an unlisted code counts as an answered incoming call that is
// over; its empty name or code 0 tells it apart.
constexpr CallState unknown{.code = 0, .name = "", .kind = other};
// Entries name only the flags that differ from the defaults of CallState: not outgoing, answered,
// over. A new state that still rings therefore needs both wasAnswered and isOver set to false.
constexpr CallState states[] = {
    {.code = 1, .name = "수신", .kind = incoming},
    {.code = 2, .name = "발신", .kind = outgoing, .isOutgoing = true},
    {.code = 3, .name = "부재", .kind = missed, .wasAnswered = false},
    {.code = 4, .name = "돌려주기", .kind = other},
    {.code = 6, .name = "발신부재", .kind = missed, .isOutgoing = true, .wasAnswered = false},
    {.code = 7, .name = "수신부재", .kind = missed, .wasAnswered = false},
    {.code = rings, .name = "수신링", .kind = incoming, .wasAnswered = false, .isOver = false},
    {.code = 12, .name = "수신통화중", .kind = incoming, .isOver = false},
    {.code = 13, .name = "수신", .kind = incoming},
    {.code = rangUnanswered, .name = "수신부재", .kind = missed, .wasAnswered = false},
    {.code = dials, .name = "발신링", .kind = outgoing, .isOutgoing = true, .wasAnswered = false, .isOver = false},
    {.code = 22, .name = "발신통화중", .kind = outgoing, .isOutgoing = true, .isOver = false},
    {.code = 23, .name = "발신", .kind = outgoing, .isOutgoing = true},
    {.code = dialledUnanswered, .name = "발신부재", .kind = missed, .isOutgoing = true, .wasAnswered = false},
    {.code = 32, .name = "당겨받기통화중", .kind = other, .isOver = false},
    {.code = 33, .name = "당겨받기", .kind = other},
    {.code = 41, .name = "돌려주기링", .kind = other, .wasAnswered = false, .isOver = false},
    {.code = 42, .name = "돌려주기통화", .kind = other, .isOver = false},
    {.code = 43, .name = "돌려주기종료", .kind = other},
    {.code = 44, .name = "돌려주기부재", .kind = missed, .wasAnswered = false},
    {.code = 51, .name = "돌려주기링", .kind = other, .wasAnswered = false, .isOver = false},
    {.code = 52, .name = "돌려주기통화", .kind = other, .isOver = false},
    {.code = 53, .name = "돌려주기종료", .kind = other},
    {.code = 54, .name = "돌려주기부재", .kind = other, .wasAnswered = false},
};

}  // namespace

const CallState& FindCallState(int code) {
    // The search goes by code, so entries may stand in any order, but of two with the same code
    // only the first would be found. The returned reference is to static data and stays valid.
    const auto* const state = std::ranges::find(states, code, &CallState::code);
    return state == std::end(states) ? unknown : *state;
}

const char* CallStateName(int code, bool isMobile) {
    // For a mobile phone 11 is named as 14 and 21 as 24, so a ringing state reads as unanswered.
    // Only the name changes: FindCallState(11) still reports a call that is not over.
    if (isMobile && code == rings) code = rangUnanswered;
    if (isMobile && code == dials) code = dialledUnanswered;
    return FindCallState(code).name;
}
