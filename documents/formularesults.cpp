/*
 * Collects the stored results of formulas straight from the bytes of a workbook's records.
 * ReadFormulaResults goes through the records up to the first EndOfFile, and for a sheet named
 * there jumps to its place and lets ResultsIn walk that sheet. TakeRecord moves the view along as
 * it reads, and At checks the bounds, so short records give zeros instead of reads past the end.
 */
#include "documents/formularesults.h"

#include "documents/BiffRecords.h"
#include "documents/numbertext.h"
#include "platform/text/codepage.h"

#include <glib.h>

#include <bit>
#include <memory>
#include <optional>

namespace {

// Low byte first; 0 past the end.
template <std::unsigned_integral Number>
Number At(std::string_view bytes, std::size_t place) {
    Number number = 0;
    for (std::size_t i = 0; i < sizeof number && place + i < bytes.size(); ++i)
        number = static_cast<Number>(number | static_cast<Number>(static_cast<unsigned char>(bytes[place + i])) << 8 * i);
    return number;
}

struct Record {
    Biff kind;
    std::string_view data;
};

std::optional<Record> TakeRecord(std::string_view& bytes) {
    constexpr std::size_t headSize = 4;
    if (bytes.size() < headSize) return {};
    // A length that runs past the end is cut to what is there, so the view can be moved on by it
    // and the loops come to an end.
    const Record record{static_cast<Biff>(At<std::uint16_t>(bytes, 0)), bytes.substr(headSize, At<std::uint16_t>(bytes, 2))};
    bytes.remove_prefix(headSize + record.data.size());
    return record;
}

// At first a byte that says how wide the characters are.
CString TextIn(std::string_view data, std::size_t length) {
    const bool isWide = At<std::uint8_t>(data, 0) & 1;
    std::vector<gunichar2> characters;
    // Ends at the stated length or with the data, whichever comes first. Character i starts at 1 +
    // 2i when wide, at 1 + i otherwise.
    for (std::size_t i = 0; i < length && 1 + i * (1 + isWide) < data.size(); ++i)
        characters.push_back(isWide ? At<std::uint16_t>(data, 1 + 2 * i) : At<std::uint8_t>(data, 1 + i));
    const std::unique_ptr<char, decltype(&g_free)> text(
        g_utf16_to_utf8(characters.data(), static_cast<glong>(characters.size()), nullptr, nullptr, nullptr), &g_free);
    // The conversion gives null for broken UTF-16, such as half a surrogate pair; the text is then
    // empty.
    return text ? CString(Cp949FromUtf8(text.get())) : CString();
}

CString ResultOf(std::string_view formula) {
    // Row, column and format take 2 bytes each before it. Its own last 2 bytes, at 12 and 13, tell
    // whether it is a number.
    constexpr std::size_t result = 6;
    constexpr std::uint16_t isNoNumber = 0xFFFF;
    constexpr std::uint8_t isTruth = 1;
    if (At<std::uint16_t>(formula, result + 6) != isNoNumber)
        return NumberText(std::bit_cast<double>(At<std::uint64_t>(formula, result)));
    if (At<std::uint8_t>(formula, result) != isTruth) return {};  // a text follows, or there is none
    return At<std::uint8_t>(formula, result + 2) ? "TRUE" : "FALSE";
}

std::vector<FormulaResult> ResultsIn(std::string_view sheet) {
    std::vector<FormulaResult> results;
    int depth = 0;  // charts have records of their own
    while (const std::optional<Record> record = TakeRecord(sheet)) {
        const auto& [kind, data] = *record;
        if (kind == Biff::Begin) ++depth;
        if (kind == Biff::EndOfFile && --depth <= 0) break;
        if (depth != 1) continue;
        // Formulas enter the list even when their result is empty, so a text that follows finds
        // its formula at the end of the list.
        if (kind == Biff::Formula)
            results.push_back({At<std::uint16_t>(data, 0), At<std::uint16_t>(data, 2), ResultOf(data)});
        else if (kind == Biff::FormulaText && !results.empty() && data.size() > 2)
            results.back().text = TextIn(data.substr(2), At<std::uint16_t>(data, 0));
    }
    return results;
}

}  // namespace

std::map<CString, std::vector<FormulaResult>> ReadFormulaResults(std::string_view workbook) {
    constexpr std::size_t nameLength = 6, name = 7;
    std::map<CString, std::vector<FormulaResult>> results;
    std::string_view rest = workbook;
    while (const std::optional<Record> record = TakeRecord(rest)) {
        const auto& [kind, data] = *record;
        if (kind == Biff::EndOfFile) break;
        const std::size_t place = At<std::uint32_t>(data, 0);
        // The name begins with its width byte at 7, and its length stands at 6. Of two sheets with
        // one name, the later replaces the earlier.
        if (kind == Biff::BoundSheet && data.size() > name && place < workbook.size())
            results[TextIn(data.substr(name), At<std::uint8_t>(data, nameLength))] = ResultsIn(workbook.substr(place));
    }
    return results;
}
