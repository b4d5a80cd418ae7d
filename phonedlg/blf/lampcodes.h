#pragma once

#include "telephony/Lineport.h"

// What a line does, as the server tells it by a code of two digits.

constexpr int loggedOut = 98;

enum class LampFace { Same, Idle, Rings, Dials, TalksToCaller, TalksToCalled, LoggedOut, Away };  // Same: as it was

struct LampCode {
    int code;
    LampFace face;
    // What can be done with the line itself
    bool canCall = false;
    bool canAnswer = false;
    bool canHangUp = false;
    bool canHandOver = false;

    bool TakesCalls() const { return canCall || code == loggedOut; }  // a telephone rings also while its user is logged out
    static constexpr int unknown = -1;
};

LampCode FindLampCode(const CString& state);  // an unknown state changes nothing and allows nothing

const char* StateOfCall(LineEvent::Phase phase);  // Over: the line is free

// Why somebody isn't at his desk: 0 present, 1 to 9 a reason of the company's, awayWithoutReason.
constexpr int awayWithoutReason = 10;
int AbsenceOf(const CString& status);  // "00000" present, "10000" away, "10300" away for reason 3
