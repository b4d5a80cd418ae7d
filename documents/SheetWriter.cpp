/*
 * Lays a table out as sheets of at most 65,535 rows plus a head, then joins them behind the
 * workbook's common records. The constructor does it all: it measures the columns, builds the
 * sheets and composes the workbook. The sheets have to come first, because writing their cells
 * fills the shared texts and because the workbook's list of sheets needs their sizes to tell where
 * they begin.
 */
#include "documents/SheetWriter.h"

#include "documents/looks.h"

#include <algorithm>
#include <bit>
#include <charconv>
#include <cmath>
#include <optional>

namespace {

using Small = std::uint16_t;
using Long = std::uint32_t;

constexpr std::size_t rowsBelowHead = 65'535, mostColumns = 256, longestText = 32'767;
// A byte of text gets slightly more than a character's width. 10 bytes give 2,650, while 300 would
// give 79,500 and are held at 65,280, which still fits 16 bits.
constexpr std::size_t widthOfByte = 265, widest = 255 * 256;  // 256 are a character

std::optional<double> NumberOf(const CString& text) {
    CString plain = text;
    plain.Remove(',');
    double number;
    const char* const end = plain.GetString() + plain.GetLength();
    // Takes the whole text or nothing: "1,234.5" becomes 1234.5, but "12 kg", "1e5" and an empty
    // text give no number. The fixed form still accepts "inf" and "nan", hence the check for
    // finite numbers.
    const auto [rest, error] = std::from_chars(plain.GetString(), end, number, std::chars_format::fixed);
    if (error != std::errc() || rest != end || !std::isfinite(number)) return std::nullopt;
    return number;
}

}  // namespace

SheetWriter::SheetWriter(const SheetTable& table) : m_table(table) {
    if (table.columns.size() > mostColumns) throw SheetError("A sheet has no more than 256 columns");
    for (const SheetColumn& column : table.columns) m_widths.push_back(static_cast<std::size_t>(column.head.GetLength()));
    for (const auto& cells : table.rows) {
        for (std::size_t i = 0; i < std::min(cells.size(), m_widths.size()); ++i)
            m_widths[i] = std::max(m_widths[i], static_cast<std::size_t>(cells[i].GetLength()));
    }
    std::vector<BiffRecords> sheets;
    std::size_t written = 0;
    // Runs once even for a table without rows, which gives a sheet with just its heads; 65,536
    // rows give two sheets.
    do {
        sheets.push_back(SheetFrom(written));
        written += rowsBelowHead;
    } while (written < table.rows.size());
    WriteWorkbook(sheets);
}

BiffRecords SheetWriter::SheetFrom(std::size_t firstRow) {
    const std::size_t rows = std::min(rowsBelowHead, m_table.rows.size() - firstRow);
    BiffRecords sheet;
    looks::Begin(sheet, true);
    WriteColumnWidths(sheet);
    // The bounds are one past the last row and column. The head adds a row, so 65,536 is possible
    // and needs 32 bits.
    sheet.Add(Biff::Dimensions, Long{0}, static_cast<Long>(rows + 1), Small{0}, static_cast<Small>(m_widths.size()), Small{0});
    for (std::size_t i = 0; i < m_widths.size(); ++i) WriteText(sheet, 0, i, m_table.columns[i].head);
    for (std::size_t i = 0; i < rows; ++i) WriteRow(sheet, static_cast<int>(i + 1), m_table.rows[firstRow + i]);
    looks::WriteWindow(sheet, firstRow == 0);
    sheet.Add(Biff::EndOfFile);
    return sheet;
}

void SheetWriter::WriteColumnWidths(BiffRecords& sheet) const {
    for (std::size_t i = 0; i < m_widths.size(); ++i) {
        const auto column = static_cast<Small>(i);
        const auto width = static_cast<Small>(std::min(m_widths[i] * widthOfByte, widest));
        sheet.Add(Biff::ColumnInfo, column, column, width, looks::textFormat, Small{0}, Small{0});
    }
}

void SheetWriter::WriteRow(BiffRecords& sheet, int place, const std::vector<CString>& cells) {
    for (std::size_t i = 0; i < std::min(cells.size(), m_widths.size()); ++i) {
        const std::optional<double> number = m_table.columns[i].isNumber ? NumberOf(cells[i]) : std::nullopt;
        if (!number) {
            WriteText(sheet, place, i, cells[i]);
        } else {
            sheet.Add(Biff::NumberCell, static_cast<Small>(place), static_cast<Small>(i), looks::numberFormat,
                      std::bit_cast<std::uint64_t>(*number));
        }
    }
}

void SheetWriter::WriteText(BiffRecords& sheet, int row, std::size_t column, const CString& text) {
    if (text.IsEmpty()) return;
    if (text.Text().size() > longestText) throw SheetError("A cell holds no more than 32,767 bytes");
    sheet.Add(Biff::SharedTextCell, static_cast<Small>(row), static_cast<Small>(column), looks::textFormat,
              m_texts.Add(text.Text()));
}

void SheetWriter::WriteWorkbook(const std::vector<BiffRecords>& sheets) {
    BiffRecords texts;
    m_texts.WriteTo(texts);
    texts.Add(Biff::EndOfFile);

    const auto listFrom = [&sheets](std::size_t place) {
        BiffRecords list;
        for (std::size_t i = 0; i < sheets.size(); ++i) {
            const std::string name = "Sheet" + std::to_string(i + 1);
            const auto length = static_cast<std::uint8_t>(name.size());
            list.Add(Biff::BoundSheet, Packed(static_cast<Long>(place), Small{0}, length, std::uint8_t{0}) + name);
            place += sheets[i].Bytes().size();
        }
        return list;
    };
    looks::WriteWorkbook(m_workbook);
    // The list's length doesn't depend on the places in it, so a first call with 0 measures it.
    // The second call starts at the size of all that stands before the first sheet and adds up the
    // sheets' sizes from there.
    m_workbook.Add(listFrom(m_workbook.Bytes().size() + listFrom(0).Bytes().size() + texts.Bytes().size()));
    m_workbook.Add(texts);
    for (const BiffRecords& sheet : sheets) m_workbook.Add(sheet);
}
