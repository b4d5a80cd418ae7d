#pragma once

// The direction of a call by the state that the server's lists give it.
inline const char* CallKindName(int state) {
    switch (state) {
        case 1:
        case 11:
        case 12:
        case 13: return "수신";
        case 2:
        case 21:
        case 22:
        case 23: return "발신";
        case 3:
        case 6:
        case 7:
        case 14:
        case 24:
        case 44: return "부재";
        default: return "기타";
    }
}

// How a call went, by the same state. A mobile phone of the company tells only that it rang, never that nobody answered.
inline const char* CallStateName(int state, bool isMobile) {
    switch (state) {
        case 1:
        case 13: return "수신";
        case 2:
        case 23: return "발신";
        case 3: return "부재";
        case 4: return "돌려주기";
        case 6:
        case 24: return "발신부재";
        case 7:
        case 14: return "수신부재";
        case 11: return isMobile ? "수신부재" : "수신링";
        case 12: return "수신통화중";
        case 21: return isMobile ? "발신부재" : "발신링";
        case 22: return "발신통화중";
        case 32: return "당겨받기통화중";
        case 33: return "당겨받기";
        case 41:
        case 51: return "돌려주기링";
        case 42:
        case 52: return "돌려주기통화";
        case 43:
        case 53: return "돌려주기종료";
        case 44:
        case 54: return "돌려주기부재";
        default: return "";
    }
}
