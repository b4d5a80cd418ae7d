#pragma once

#include "platform/text/CString.h"

#include <vector>

// What its recipients haven't got, and are to get another time.
struct FailedMessage {
    CString text{};                   // as it was sent
    std::vector<CString> pictures{};  // their addresses
    CString reservedTime{};           // yyyymmddhhmmss; empty: now
};
