#pragma once

#include "platform/text/CString.h"

struct FoundCompany {
    CString id{}, name{}, number{};
    CString registered{};  // yyyymmddhhmmss
    CString address{};     // from where it is served, when it shares lines
};
