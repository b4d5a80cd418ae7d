#pragma once

#include "documents/BiffRecords.h"

#include <string_view>
#include <unordered_map>
#include <vector>

// The texts of all cells, each kept once. Refers to them: they have to outlive it.
class SharedTexts {
public:
    std::uint32_t Add(std::string_view text);  // its number
    void WriteTo(BiffRecords& records) const;

private:
    std::unordered_map<std::string_view, std::uint32_t> m_numbers;
    std::vector<std::string_view> m_texts;
    std::uint32_t m_uses = 0;
};
