/*
 * Collects received bytes in one fixed block and cuts them into records by the length that each
 * begins with. A reader repeats Room, Add, and Next until it returns nothing; what Next returns
 * points into the block and holds only until the next Room.
 */
#include "serverlink/RecordBuffer.h"

#include "common/fields.h"

#include <algorithm>

RecordBuffer::RecordBuffer(std::size_t longestRecord) : m_data(10 * longestRecord), m_longestRecord(longestRecord) {}

std::span<char> RecordBuffer::Room() {
    std::copy(m_data.begin() + static_cast<std::ptrdiff_t>(m_begin), m_data.begin() + static_cast<std::ptrdiff_t>(m_end),
              m_data.begin());
    m_end = Buffered();
    m_begin = 0;
    return std::span(m_data).subspan(m_end);
}

void RecordBuffer::Add(std::size_t length) {
    m_end += length;
}

std::optional<std::string_view> RecordBuffer::Next() {
    if (m_hasLostFrame || Buffered() < trheader::shortestRecord) return {};
    const char* const record = &m_data[m_begin];
    const int told = GetIntField(record, trheader::length.width);
    const auto length = static_cast<std::size_t>(std::max(told, 0));
    // A length of 4 ends the cutting for good, while a plausible one that has not fully arrived is
    // tried again after the next Add.
    m_hasLostFrame = length < trheader::shortestRecord || length > m_longestRecord;
    if (m_hasLostFrame || length > Buffered()) return {};
    m_begin += length;
    return std::string_view(record, length);
}
