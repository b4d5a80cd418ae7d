#pragma once

#include "platform/text/codepage.h"
#include "platform/text/CString.h"

#include <algorithm>
#include <cstring>

// A field of a record: text of a fixed width, filled up with blanks, without a terminator.
template <std::size_t width>
struct FixedText {
    char bytes[width];

    FixedText() { std::memset(bytes, ' ', width); }
    FixedText(const char* text) { *this = text; }

    FixedText& operator=(const char* text) {
        const std::string_view fitting = WholeCharacters(text ? text : "", width);
        const std::size_t size = std::min(fitting.size(), width);
        std::memmove(bytes, fitting.data(), size);
        std::memset(bytes + size, ' ', width - size);
        return *this;
    }

    // Without the blanks behind it.
    CString Text() const { return CString(bytes, static_cast<int>(strnlen(bytes, width))).TrimRight(); }
    bool operator==(const char* text) const { return Text() == text; }
};
