/*
 * Collects received bytes in a ring and cuts them into records. PutData appends what came, in
 * pieces of whatever size, and GetPacket hands out one record per call, going by the length field
 * at its head. Both positions wrap at the end of the storage.
 */
#include "serverlink/CCircleQueue.h"

#include "serverlink/record.h"
#include "uibase/common/fields.h"

#include <algorithm>

CCircleQueue::CCircleQueue(int capacity, int longestRecord)
    : m_data(static_cast<std::size_t>(capacity)), m_longestRecord(longestRecord) {}

int CCircleQueue::Room() const {
    return static_cast<int>(m_data.size()) - 1 - Buffered();
}

bool CCircleQueue::PutData(const char* bytes, int length) {
    if (length > Room()) return false;
    const int capacity = static_cast<int>(m_data.size());
    // With a capacity of 10 and the write position at 8, five bytes go in as two at the end and
    // three at the beginning; the position becomes 3.
    const int untilEnd = std::min(length, capacity - m_write);
    std::copy_n(bytes, untilEnd, m_data.begin() + m_write);
    std::copy_n(bytes + untilEnd, length - untilEnd, m_data.begin());
    m_write = (m_write + length) % capacity;
    return true;
}

bool CCircleQueue::GetPacket(std::string& record) {
    if (Buffered() < trheader::shortestRecord) return false;
    const int length = ReadLength();
    if (length < trheader::shortestRecord || length > m_longestRecord) {
        Resynchronise();
        return false;
    }
    // Nothing is taken, so the next call reads the same length again.
    if (length > Buffered()) return false;

    const int untilEnd = std::min(length, static_cast<int>(m_data.size()) - m_read);
    record.assign(&m_data[static_cast<std::size_t>(m_read)], static_cast<std::size_t>(untilEnd));
    record.append(m_data.data(), static_cast<std::size_t>(length - untilEnd));
    Advance(length);
    return true;
}

int CCircleQueue::Buffered() const {
    const int capacity = static_cast<int>(m_data.size());
    // Adding the capacity keeps the difference from going negative: write 3, read 8, capacity 10
    // gives 5.
    return (m_write - m_read + capacity) % capacity;
}

int CCircleQueue::ReadLength() const {
    // Gathered byte by byte, as the field itself may run over the end of the ring.
    char digits[trheader::length.width];
    for (int i = 0; i < trheader::length.width; ++i) digits[i] = m_data[static_cast<std::size_t>(m_read + i) % m_data.size()];
    return GetIntField(digits, trheader::length.width);
}

// A 0x02 may begin a frame of another kind: with fewer than five bytes from there on, the rest of it is waited for.
void CCircleQueue::Resynchronise() {
    const int buffered = Buffered();
    // Looks only at the last bytes, too few for a shortest record. With less room than a longest
    // record needs, nothing is looked at and everything goes, so waiting can't fill the ring.
    const int latest = Room() < m_longestRecord ? buffered : std::max(1, buffered - trheader::shortestRecord + 1);
    for (int i = latest; i < buffered; ++i) {
        if (m_data[static_cast<std::size_t>(m_read + i) % m_data.size()] == '\x02') return;
    }
    Advance(buffered);
}

void CCircleQueue::Advance(int length) {
    m_read = (m_read + length) % static_cast<int>(m_data.size());
}
