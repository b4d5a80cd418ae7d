#pragma once

#include "common/FixedText.h"

// A field of a record with one letter, by what the letter means: an enum of char has the letters that are known. Any other stays as
// it came.
template <class Meaning>
class Code : FixedText<1> {
public:
    Code() = default;  // blank
    Code(Meaning meaning) { bytes[0] = static_cast<char>(meaning); }
    Code(const CString& letter) : FixedText(letter) {}

    operator Meaning() const { return Meaning{bytes[0]}; }
    using FixedText::Text;
};
