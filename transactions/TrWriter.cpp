#include "transactions/TrWriter.h"

#include "common/fields.h"
#include "platform/text/codepage.h"

#include <algorithm>
#include <cstring>

TrWriter& TrWriter::Text(Field field, const CString& text) {
    std::string_view fitting = WholeCharacters(text.Text(), static_cast<std::size_t>(field.width));
    Bytes(field, std::string(fitting).append(static_cast<std::size_t>(field.width) - fitting.size(), ' '));
    return *this;
}

TrWriter& TrWriter::Number(Field field, double number) {
    char digits[32];
    const int width = std::min<int>(field.width, sizeof digits - 1);
    SetDoubleField(digits, number, width, 0);
    return Bytes(field, {digits, static_cast<std::size_t>(width)});
}

TrWriter& TrWriter::Bytes(Field field, std::string_view bytes) {
    const int fitting = std::min({field.width, static_cast<int>(bytes.size()), m_size - field.offset});
    if (fitting > 0) std::memcpy(m_bytes + field.offset, bytes.data(), static_cast<std::size_t>(fitting));
    return *this;
}
