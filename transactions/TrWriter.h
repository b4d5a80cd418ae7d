#pragma once

#include "platform/text/CString.h"
#include "serverlink/record.h"

#include <string_view>

// Fills the fields of a record, or of one of its rows. What would stand past its end is left out.
class TrWriter {
public:
    TrWriter(char* bytes, int size) : m_bytes(bytes), m_size(size) {}

    TrWriter& Text(Field field, const CString& text);  // from the left, blanks behind it, never half a character
    TrWriter& Number(Field field, double number);      // digits only, zeros before them
    TrWriter& Bytes(Field field, std::string_view bytes);

protected:
    char* m_bytes;
    int m_size;
};
