/*
 * Sorts rows by several keys. Each row gets a 64-bit weight from its first key, worked out once,
 * and the keys themselves are compared only where two weights are equal. The rows move into
 * entries for the sort and back into m_rows afterwards. Descending order turns the comparison
 * round and not the result, so rows with equal keys keep their order both ways.
 */
#include "grid/data/GridRows.h"
#include "grid/data/numbers.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <limits>

namespace {

// The first key as a whole number that sorts like it, so that most rows are told apart without looking at their texts.
struct Entry {
    std::uint64_t weight;
    std::unique_ptr<CInfoBodyRow> row;
};

std::uint64_t WeightOf(double number) {
    constexpr std::uint64_t sign = std::uint64_t{1} << 63;
    // Negative zero equals zero but has other bits, so both are given the same ones.
    const auto bits = std::bit_cast<std::uint64_t>(number == 0 ? 0.0 : number);
    // The bits of negative numbers grow with their magnitude, so inverting them puts -2 below -1.
    // Setting the sign bit of the others lifts them above all negative ones.
    return bits & sign ? ~bits : bits | sign;
}

// The first eight bytes, padded with blanks.
std::uint64_t WeightOf(const std::string& text) {
    char bytes[8];
    std::memset(bytes, ' ', sizeof bytes);
    std::memcpy(bytes, text.data(), std::min(text.size(), sizeof bytes));
    std::uint64_t weight = 0;
    // The first byte ends up highest, so weights compare as the bytes do. Without the cast a byte
    // above 127 could be negative and spoil the bits before it.
    for (char byte : bytes) weight = weight << 8 | static_cast<unsigned char>(byte);
    return weight;
}

int Sign(bool less, bool greater) {
    return greater - less;
}

int CompareTexts(const std::string& a, const std::string& b) {
    const std::size_t common = std::min(a.size(), b.size());
    if (int order = std::memcmp(a.data(), b.data(), common)) return order;
    // The shorter text counts as padded with blanks, in line with its weight: "ab" equals "ab  ",
    // while "ab" and a tab comes before "ab".
    for (std::size_t i = common; i < a.size(); ++i)
        if (a[i] != ' ') return static_cast<unsigned char>(a[i]) > ' ' ? 1 : -1;
    for (std::size_t i = common; i < b.size(); ++i)
        if (b[i] != ' ') return static_cast<unsigned char>(b[i]) > ' ' ? -1 : 1;
    return 0;
}

class RowOrder {
public:
    RowOrder(const std::vector<SortKey>& keys, bool descending) : m_keys(keys), m_descending(descending) {}

    std::uint64_t Weight(const CInfoBodyRow& row) const {
        const std::string& text = TextOf(row, m_keys.front());
        if (m_keys.front().numeric) return WeightOf(Number(text));
        if (text.empty()) return m_descending ? 0 : std::numeric_limits<std::uint64_t>::max();
        return WeightOf(text);
    }

    bool operator()(const Entry& a, const Entry& b) const {
        if (a.weight != b.weight) return m_descending ? a.weight > b.weight : a.weight < b.weight;
        for (const SortKey& key : m_keys)
            if (int order = Compare(TextOf(*a.row, key), TextOf(*b.row, key), key.numeric))
                return m_descending ? order > 0 : order < 0;
        return false;
    }

private:
    static const std::string& TextOf(const CInfoBodyRow& row, const SortKey& key) { return row.cells[key.column].text; }

    // Without a number: last when ascending, as 0 when descending.
    double Number(const std::string& text) const {
        if (text.empty()) return m_descending ? 0 : std::numeric_limits<double>::max();
        return NumberIn(text);
    }

    int Compare(const std::string& a, const std::string& b, bool numeric) const {
        if (numeric) return Sign(Number(a) < Number(b), Number(a) > Number(b));
        // An empty a against a filled b gives 1 when ascending and -1 when descending, which
        // operator() reads as coming later in both cases.
        if (a.empty() || b.empty()) return Sign(a.empty() && !b.empty(), !a.empty() && b.empty()) * (m_descending ? 1 : -1);
        return CompareTexts(a, b);
    }

    const std::vector<SortKey>& m_keys;
    bool m_descending;
};

}  // namespace

void GridRows::Sort(const std::vector<SortKey>& keys, bool descending) {
    if (keys.empty()) return;
    const RowOrder order(keys, descending);
    std::vector<Entry> entries;
    entries.reserve(m_rows.size());
    // Braces evaluate from left to right, so the weight is read before the row is moved away.
    for (auto& row : m_rows) entries.push_back({order.Weight(*row), std::move(row)});
    std::stable_sort(entries.begin(), entries.end(), order);
    std::transform(entries.begin(), entries.end(), m_rows.begin(), [](Entry& entry) { return std::move(entry.row); });
}
