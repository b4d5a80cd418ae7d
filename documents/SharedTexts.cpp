/*
 * Numbers texts in the order of their first appearance and writes them as one list that may run
 * over several records. Add hands out the numbers while cells are written; WriteTo comes last,
 * since the list begins with the counts of uses and of distinct texts.
 */
#include "documents/SharedTexts.h"

#include <algorithm>

namespace {

// A long list that goes on in further records wherever one is full, but never within a character.
class LongRecord {
public:
    LongRecord(BiffRecords& records, Biff kind, std::string start) : m_records(records), m_kind(kind), m_data(std::move(start)) {}
    ~LongRecord() { Flush(); }

    void Add(const BiffText& text) {
        constexpr std::size_t headSize = 3;
        // The head and a first character have to fit together, so a nearly full record ends before
        // them.
        if (m_data.size() + headSize + text.Width() > longestRecord) Flush();
        Append(m_data, static_cast<std::uint16_t>(text.Length()));
        m_data += static_cast<char>(text.isWide);
        for (std::string_view rest = text.bytes;;) {
            // Rounded down to whole characters: with 5 bytes free and 2 bytes a character, 4 are
            // used.
            const std::size_t fitting = (longestRecord - m_data.size()) / text.Width() * text.Width();
            m_data += rest.substr(0, fitting);
            if (rest.size() <= fitting) return;
            rest.remove_prefix(fitting);
            Flush();
            // A continued text states its width again at the start of the new record.
            m_data += static_cast<char>(text.isWide);
        }
    }

private:
    void Flush() {
        m_records.Add(m_kind, m_data);
        m_kind = Biff::Continue;
        m_data.clear();
    }

    BiffRecords& m_records;
    Biff m_kind;
    std::string m_data;
};

}  // namespace

std::uint32_t SharedTexts::Add(std::string_view text) {
    ++m_uses;
    const auto [place, isNew] = m_numbers.try_emplace(text, static_cast<std::uint32_t>(m_texts.size()));
    if (isNew) m_texts.push_back(text);
    return place->second;
}

void SharedTexts::WriteTo(BiffRecords& records) const {
    LongRecord list(records, Biff::SharedTexts, Packed(m_uses, static_cast<std::uint32_t>(m_texts.size())));
    for (const std::string_view text : m_texts) list.Add(BiffText(text));
}
