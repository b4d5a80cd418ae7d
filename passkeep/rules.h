#pragma once

#include "platform/text/CString.h"

constexpr int longestPassword = 20;

struct PasswordChange {
    CString former, password;
};

// Why a new password that was typed twice can't be taken; empty: it can.
inline const char* PasswordProblem(const PasswordChange& typed, const CString& again) {
    if (typed.former.IsEmpty()) return "현재 비밀번호를 입력하세요";
    if (typed.password.IsEmpty()) return "새 비밀번호를 입력하세요";
    return typed.password == again ? "" : "비밀번호가 서로 다릅니다";
}
