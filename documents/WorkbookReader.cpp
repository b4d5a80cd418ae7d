/*
 * Reads a workbook in two passes over one string of records. The constructor settles the form of
 * texts from the version, then ReadOverview gathers the shared texts, formats, number patterns and
 * places of sheets, and ReadSheet needs these to fill the sheets. A cell goes from TextOf, which
 * turns its value into text, to Put, which stores it and keeps count of the total. Cells without
 * text are not stored.
 */
#include "documents/WorkbookReader.h"

#include <bit>
#include <ranges>

namespace {

using Byte = std::uint8_t;
using Small = std::uint16_t;
using Long = std::uint32_t;

// Small numbers take four bytes: the upper part of a double, or a whole number; either may be a hundred times too large.
double Unpacked(Long packed) {
    // The two lowest bits are marks and not part of the number: 4,939 is 1,234 * 4 + 3, so it is
    // whole and a hundredfold, and comes to 12.34. The signed shift keeps negative numbers
    // negative.
    constexpr Long isHundredfold = 1, isWhole = 2, marks = 3;
    const double number =
        packed & isWhole ? static_cast<std::int32_t>(packed) >> 2 : std::bit_cast<double>(std::uint64_t{packed & ~marks} << 32);
    return packed & isHundredfold ? number / 100 : number;
}

CString Truth(bool value) {
    return value ? "TRUE" : "FALSE";
}

}  // namespace

WorkbookReader::WorkbookReader(std::string_view records) {
    constexpr Small excel95 = 0x500, excel97 = 0x600;
    BiffReader start(records, m_form);
    const Small version = start.Next() && start.Kind() == Biff::Begin ? start.Take<Small>() : Small{0};
    if (version != excel95 && version != excel97) throw SheetError("This is no workbook, or a very old one");
    if (version == excel95) m_form = BiffReader::Texts::Bytes;

    ReadOverview(records);
    // Going from the last place to the first, a sheet's records end where the following sheet
    // begins. Places at or past the end of the file are skipped, and those sheets stay without
    // rows.
    for (std::size_t end = records.size(); const auto& [place, number] : m_places | std::views::reverse) {
        if (place >= end) continue;
        ReadSheet(records.substr(place, end - place), m_sheets[number]);
        end = place;
    }
}

void WorkbookReader::ReadOverview(std::string_view records) {
    BiffReader record(records, m_form);
    while (record.Next() && record.Kind() != Biff::EndOfFile) {
        switch (record.Kind()) {
            case Biff::Encryption: throw SheetError("The workbook is encrypted");
            case Biff::Since1904: m_isSince1904 = record.Take<Small>() != 0; break;
            case Biff::SharedTexts: ReadSharedTexts(record); break;
            case Biff::NumberFormat: ReadNumberLook(record); break;
            case Biff::CellFormat:
                record.Skip(sizeof(Small));  // its font
                m_formats.push_back(record.Take<Small>());
                break;
            case Biff::BoundSheet: ReadSheetName(record); break;
            default: break;
        }
    }
}

void WorkbookReader::ReadSharedTexts(BiffReader& record) {
    record.Skip(sizeof(Long));  // how often they are used
    // The count is just a claim, so the list also ends when the record has no more.
    for (Long left = record.Take<Long>(); left > 0 && record.HasMore(); --left)
        m_sharedTexts.push_back(record.TakeText(record.Take<Small>()));
}

void WorkbookReader::ReadNumberLook(BiffReader& record) {
    const Small number = record.Take<Small>();
    const Small length = m_form == BiffReader::Texts::Bytes ? record.Take<Byte>() : record.Take<Small>();
    m_looks[number] = LookFrom(record.TakeText(length).Text());
}

void WorkbookReader::ReadSheetName(BiffReader& record) {
    const Long place = record.Take<Long>();
    record.Skip(sizeof(Byte));  // whether it is hidden
    const bool isChart = record.Take<Byte>() != 0;
    if (isChart) return;
    // The size before the sheet is added is its index. If two sheets name one place, the later one
    // gets the cells.
    m_places[place] = m_sheets.size();
    m_sheets.push_back({record.TakeText(record.Take<Byte>()), {}});
}

void WorkbookReader::ReadSheet(std::string_view records, Sheet& sheet) {
    constexpr std::size_t furtherCell = 6, lastColumn = 2;
    BiffReader record(records, m_form);
    Cell formula{};
    int depth = 0;  // charts have records of their own
    while (record.Next()) {
        if (record.Kind() == Biff::Begin) ++depth;
        // The sheet ends with the record that closes its own Begin; those of charts inside it
        // bring the depth back to 1.
        if (record.Kind() == Biff::EndOfFile && --depth <= 0) return;
        if (depth != 1) continue;
        // A formula's text follows in a record that names no cell, so it goes to the cell of the
        // last formula.
        if (record.Kind() == Biff::FormulaText) {
            Put(sheet, formula, record.TakeText(record.Take<Small>()));
            continue;
        }
        Cell cell{record.Take<Small>(), record.Take<Small>(), record.Take<Small>()};
        if (record.Kind() == Biff::Formula) formula = cell;
        Put(sheet, cell, TextOf(cell, record));
        // A further cell takes 6 bytes, a format and a number, and the final 2 bytes hold the last
        // column. With 14 bytes left the loop runs at 14 and at 8 and stops at 2.
        while (record.Kind() == Biff::PackedNumberCells && record.Left() >= furtherCell + lastColumn) {
            ++cell.column;
            cell.format = record.Take<Small>();
            Put(sheet, cell, TextOf(cell, record));
        }
    }
}

CString WorkbookReader::TextOf(const Cell& cell, BiffReader& record) const {
    switch (record.Kind()) {
        case Biff::NumberCell: return NumberOf(cell, std::bit_cast<double>(record.Take<std::uint64_t>()));
        case Biff::PackedNumberCell:
        case Biff::PackedNumberCells: return NumberOf(cell, Unpacked(record.Take<Long>()));
        case Biff::TextCell:
        case Biff::RichTextCell: return record.TakeText(record.Take<Small>());
        case Biff::SharedTextCell: {
            const Long number = record.Take<Long>();
            return number < m_sharedTexts.size() ? m_sharedTexts[number] : CString();
        }
        case Biff::TruthCell: {
            const Byte value = record.Take<Byte>();
            const bool isError = record.Take<Byte>() != 0;
            return isError ? CString() : Truth(value);
        }
        case Biff::Formula: return ResultOf(cell, record.Take<std::uint64_t>());
        default: return {};
    }
}

// Its upper bytes tell a number from what else a formula may come to.
CString WorkbookReader::ResultOf(const Cell& formula, std::uint64_t result) const {
    constexpr std::uint64_t isNoNumber = 0xFFFF;
    constexpr Byte isTruth = 1;
    // A double whose upper 16 bits are all set is not a number, so no finite result is lost by
    // this test.
    if (result >> 48 != isNoNumber) return NumberOf(formula, std::bit_cast<double>(result));
    return static_cast<Byte>(result) == isTruth ? Truth(result >> 16 & 0xFF) : CString();  // a text follows, or there is none
}

CString WorkbookReader::NumberOf(const Cell& cell, double number) const {
    // A format outside the list counts as pattern 0. Patterns from the file go before the usual
    // ones.
    const Small format = cell.format < m_formats.size() ? m_formats[cell.format] : Small{0};
    const auto look = m_looks.find(format);
    return NumberText(number, look == m_looks.end() ? UsualLook(format) : look->second, m_isSince1904);
}

// A few bytes of a cell may name a long text, so a small file could fill the memory.
void WorkbookReader::Put(Sheet& sheet, const Cell& cell, CString text) {
    constexpr std::size_t mostText = 256 << 20;
    if (text.IsEmpty()) return;
    // Counted at every use, so a shared text named by 1,000 cells counts 1,000 times.
    m_textSize += text.Text().size();
    if (m_textSize > mostText) throw SheetError("The workbook has too much text");
    sheet.rows[cell.row][cell.column] = std::move(text);
}
