/*
 * Turns texts and data into record bytes, each record led by its kind and length.
 */
#include "documents/BiffRecords.h"

#include "platform/text/codepage.h"

#include <algorithm>

BiffText::BiffText(std::string_view cp949)
    : isWide(std::any_of(cp949.begin(), cp949.end(), [](char byte) { return byte & 0x80; })) {
    // A single byte from 0x80 up makes the whole text wide.
    if (!isWide) {
        bytes = cp949;
        return;
    }
    for (const char16_t character : Utf16FromCp949(cp949)) Append(bytes, static_cast<std::uint16_t>(character));
}

void BiffRecords::Head(Biff kind, std::size_t length) {
    Append(m_bytes, static_cast<std::uint16_t>(kind));
    // Only 16 bits are kept, so longer data must be split beforehand.
    Append(m_bytes, static_cast<std::uint16_t>(length));
}

void BiffRecords::Add(Biff kind, std::string_view data) {
    Head(kind, data.size());
    m_bytes += data;
}
