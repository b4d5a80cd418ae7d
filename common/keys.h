#pragma once

#include "platform/text/CString.h"

#include <algorithm>

// The server knows its records by numbers: "12" and "00000000012" name the same one. A key goes back to it as it came.

// Without what stands before its first digit that counts.
inline std::string_view BareKey(const CString& key) {
    const std::string_view text = key.Text();
    return {std::ranges::find_if(text, [](char each) { return each != '0' && each != ' '; }), text.end()};
}

inline bool SameKey(const CString& one, const CString& other) {
    return BareKey(one) == BareKey(other);
}

// Zeros name no record.
inline CString KeyOrNone(const CString& key) {
    return BareKey(key).empty() ? CString() : key;
}

// For searches: std::ranges::find_if(rows, HasKey(key), &Row::key).
inline auto HasKey(const CString& key) {
    return [key](const CString& other) { return SameKey(key, other); };
}

// For sets and maps.
struct KeyOrder {
    bool operator()(const CString& one, const CString& other) const { return BareKey(one) < BareKey(other); }
};
