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
