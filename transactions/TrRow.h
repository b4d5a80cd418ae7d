#pragma once

#include "platform/text/CString.h"
#include "transactions/layout.h"

#include <cstdint>
#include <string_view>
#include <vector>

// Reads the fields of a record, or of one of its rows. What would stand past its end reads as blank.
class TrRow {
public:
    explicit TrRow(std::string_view bytes) : m_bytes(bytes) {}

    CString Text(Field field) const;  // without the blanks behind it
    int Number(Field field) const;
    std::int64_t LongNumber(Field field) const;  // of more than nine digits
    CString Moment(Field field) const;           // a date or a time; zeros are none
    std::string_view Bytes(Field field) const;
    template <class Known>
    Code<Known> Meaning(CodeField<Known> field) const {
        return Text(field);
    }

    std::vector<TrRow> Rows(const RowBlock& rows) const;
    // From an offset to the end: texts of any length, each ended by a zero.
    std::vector<CString> Texts(int offset) const;

protected:
    std::string_view m_bytes;
};
