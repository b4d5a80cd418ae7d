#pragma once

#include "common/Code.h"
#include "serverlink/record.h"

// What the tables of the transactions are made of, beside Field.

// A field with one letter that has a meaning.
template <class Meaning>
struct CodeField : Field {
    constexpr explicit CodeField(int offset) : Field{offset, 1} {}
};

// Rows of equal length behind each other. Their fields count from the start of the row.
struct RowBlock {
    Field count;
    int first = 0;
    int rowLength = 0;
    int most = 0;             // in one request; 0: as many as fit
    int behind = 0;           // blanks that a record has after its last row
    bool plainCount = false;  // without zeros before it
};

// A long answer comes in blocks. The request for the next one gives back the key that the last one brought.
struct NextBlock {
    Field key;
    // How the reply's header says that another block follows. Blank it says so with a key alone, or never.
    enum class More { UnlessZero, UnlessZeroOrBlank, IfOne } more = More::UnlessZero;
    // What a request marks by '0' for the first block and by '1' for each further one.
    enum class Mark { FollowUp, Second, Both } mark = Mark::FollowUp;

    static constexpr Field second{88, 1};
    constexpr Field Marked() const { return mark == Mark::FollowUp ? trheader::followUp : second; }
};
