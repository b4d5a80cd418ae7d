/*
 * Translates state codes into what a lamp shows and what its line allows. FindLampCode looks up
 * the table below, StateOfCall goes the other way from a telephone event to such a code, and
 * AbsenceOf reads the separate absence status.
 */
#include "phonedlg/blf/lampcodes.h"

#include <algorithm>
#include <cstdlib>

namespace {

// Flags not named in a row are false. Code 98 has no canCall, yet TakesCalls accepts it by its
// number; 99 is refused.
constexpr LampCode lampCodes[] = {
    {.code = 0, .face = LampFace::Idle, .canCall = true},
    {.code = 1, .face = LampFace::Rings},
    {.code = 2, .face = LampFace::Dials},
    {.code = 3, .face = LampFace::Idle, .canCall = true},
    {.code = 4, .face = LampFace::Same},
    {.code = 6, .face = LampFace::Idle, .canCall = true},
    {.code = 7, .face = LampFace::Idle, .canCall = true},
    {.code = 11, .face = LampFace::Rings, .canAnswer = true, .canHandOver = true},
    {.code = 12, .face = LampFace::TalksToCaller, .canHangUp = true, .canHandOver = true},
    {.code = 13, .face = LampFace::Idle, .canCall = true},
    {.code = 14, .face = LampFace::Idle, .canCall = true},
    {.code = 21, .face = LampFace::Dials, .canHangUp = true},
    {.code = 22, .face = LampFace::TalksToCalled, .canHangUp = true, .canHandOver = true},
    {.code = 23, .face = LampFace::Idle, .canCall = true},
    {.code = 24, .face = LampFace::Idle, .canCall = true},
    {.code = 32, .face = LampFace::TalksToCaller, .canHangUp = true, .canHandOver = true},
    {.code = 33, .face = LampFace::Idle, .canCall = true},
    {.code = 41, .face = LampFace::Rings, .canAnswer = true, .canHandOver = true},
    {.code = 42, .face = LampFace::TalksToCaller, .canHangUp = true, .canHandOver = true},
    {.code = 43, .face = LampFace::Idle, .canCall = true},
    {.code = 44, .face = LampFace::Idle, .canCall = true},
    {.code = 51, .face = LampFace::Rings, .canAnswer = true, .canHandOver = true},
    {.code = 52, .face = LampFace::TalksToCaller, .canHangUp = true, .canHandOver = true},
    {.code = 53, .face = LampFace::Idle, .canCall = true},
    {.code = 54, .face = LampFace::Idle, .canCall = true},
    {.code = 98, .face = LampFace::LoggedOut},
    {.code = 99, .face = LampFace::LoggedOut},
    {.code = 300, .face = LampFace::Away},
};

}  // namespace

LampCode FindLampCode(const CString& state) {
    // Leading zeros don't matter: "00" gives 0. Text without digits also gives 0 and so counts as
    // a free line, while "05" gives 5, which isn't in the table, and yields Same.
    const int code = std::atoi(state);
    const auto known = std::ranges::find(lampCodes, code, &LampCode::code);
    return known == std::end(lampCodes) ? LampCode{.code = LampCode::unknown, .face = LampFace::Same} : *known;
}

const char* StateOfCall(LineEvent::Phase phase) {
    using Phase = LineEvent::Phase;
    switch (phase) {
        case Phase::Dials: return "21";
        case Phase::Rings: return "11";
        case Phase::Talks:
        // A held call still belongs to the line, so it can be hung up or handed over like one in
        // progress.
        case Phase::Held: return "12";
        default: return "00";
    }
}

int AbsenceOf(const CString& status) {
    if (status.Left(1) != "1") return 0;
    // Takes the two digits after the first: "11200" gives 12, which is beyond 9 and so becomes
    // awayWithoutReason.
    const int reason = std::atoi(status.Mid(1, 2));
    return reason >= 1 && reason <= 9 ? reason : awayWithoutReason;
}
