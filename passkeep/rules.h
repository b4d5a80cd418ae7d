#pragma once

#include "platform/text/CString.h"

constexpr int longestPassword = 20;

// Why a new password that was typed twice can't be taken; empty: it can.
inline const char* PasswordProblem(const CString& first, const CString& second) {
    if (first.IsEmpty()) return "새 비밀번호를 입력하세요";
    return first == second ? "" : "비밀번호가 서로 다릅니다";
}
