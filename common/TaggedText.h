#pragma once

#include "platform/text/CString.h"

#include <vector>

// Values by their tags in one text: "number:01012345678|state:rings".
class TaggedText {
public:
    TaggedText() = default;
    explicit TaggedText(const CString& text);

    TaggedText& Set(const char* tag, const CString& value);
    CString operator[](const char* tag) const;  // empty when it isn't there
    CString Text() const;

private:
    struct Pair {
        CString tag, value;
    };
    std::vector<Pair> m_pairs;
};
