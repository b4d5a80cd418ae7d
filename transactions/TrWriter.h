#pragma once

#include "platform/text/CString.h"
#include "transactions/layout.h"

#include <string_view>
#include <type_traits>

// Fills the fields of a record, or of one of its rows. What would stand past its end is left out.
class TrWriter {
public:
    TrWriter(char* bytes, int size) : m_bytes(bytes), m_size(size) {}

    TrWriter& Text(Field field, const CString& text);  // from the left, blanks behind it, never half a character
    template <class Known>
    TrWriter& Text(CodeField<Known> field, std::type_identity_t<Known> meaning) {
        return Text(field, Code(meaning).Text());
    }
    TrWriter& Number(Field field, double number);  // digits only, zeros before them
    TrWriter& Bytes(Field field, std::string_view bytes);

protected:
    char* m_bytes;
    int m_size;
};
