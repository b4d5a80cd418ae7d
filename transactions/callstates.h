#pragma once

// How a call of the server's lists went, by the state that they give it.
struct CallState {
    int code;
    const char *name, *kind;  // kind: 수신, 발신, 부재 or 기타
    bool isOutgoing = false, wasAnswered = true, isOver = true;
};
const CallState& FindCallState(int code);

// A mobile phone of the company tells only that it rang, never that nobody answered.
const char* CallStateName(int code, bool isMobile);
