#pragma once

#include "platform/text/CString.h"

#include <vector>

// Why the starter can't go on: what the user is told, one message after the other.
struct StarterError {
    std::vector<CString> messages;
    bool keepsForm = false;  // the form stays as it is until the user stops the update
};

inline constexpr const char* noConnection = "서버와 연결이 되지 않습니다. 다시 연결하세요";
inline constexpr const char* connectionLost = "서버와 연결이 끊어졌습니다. 다시 연결하세요";
inline constexpr const char* sendFailed = "서버 전송 실패";
