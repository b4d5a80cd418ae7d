#pragma once

#include "serverlink/record.h"

#include <optional>
#include <span>
#include <string_view>
#include <vector>

// Takes received bytes and cuts records out of them.
class RecordBuffer {
public:
    explicit RecordBuffer(std::size_t longestRecord = trheader::longestRecord);

    // Where the next bytes go. There is always room for the longest record; earlier records are gone from here on.
    std::span<char> Room();
    void Add(std::size_t length);

    std::optional<std::string_view> Next();  // the next whole record
    // After a length that can't be true nobody knows where the next record begins.
    bool HasLostFrame() const { return m_hasLostFrame; }

private:
    std::size_t Buffered() const { return m_end - m_begin; }
    std::vector<char> m_data;
    std::size_t m_longestRecord;
    std::size_t m_begin = 0, m_end = 0;
    bool m_hasLostFrame = false;
};
