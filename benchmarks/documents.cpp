/*
 * Times writing a sheet of 20,000 rows with WriteSheetFile against writing the same table with
 * libxlsxwriter. The table is built once, before either is timed, and both files go to one
 * temporary folder.
 */
#include "benchmarks/measure.h"
#include "documents/sheetfile.h"
#include "tests/support/TemporaryFolder.h"

#include <xlsxwriter.h>

#include <cstdint>

namespace {

constexpr int rows = 20'000, columns = 10;

// Like a call list: some columns tell rows apart, others say one of a few things.
CString Text(int row, int column) {
    // The unsigned product wraps around, so the text depends on the cell alone and each run writes
    // the same table.
    const auto mixed = static_cast<std::uint32_t>(row * columns + column) * 2654435761U;
    // Row 0 has 00000-00 in column 0, 35761-632 in column 1 and 00006-0000 in column 2. Even
    // columns know only seven texts each.
    return CString::Formatted("%05u-%0*u", column % 2 ? mixed % 100'000 : mixed % 7, 2 + column % 8, column % 2 ? mixed >> 22 : 0);
}

SheetTable Table() {
    SheetTable table;
    for (int column = 0; column < columns; ++column) table.columns.push_back({CString::Formatted("Column %d", column)});
    for (int row = 0; row < rows; ++row) {
        table.rows.emplace_back();
        for (int column = 0; column < columns; ++column) table.rows.back().push_back(Text(row, column));
    }
    return table;
}

void WriteWithLibxlsxwriter(const std::string& path, const SheetTable& table) {
    lxw_workbook* const workbook = workbook_new(path.c_str());
    lxw_worksheet* const sheet = workbook_add_worksheet(workbook, nullptr);
    for (std::size_t column = 0; column < table.columns.size(); ++column)
        worksheet_write_string(sheet, 0, static_cast<lxw_col_t>(column), table.columns[column].head, nullptr);
    // Row 0 of the sheet holds the heads, so the table's rows start one lower. Each must have a
    // text for every column.
    for (std::size_t row = 0; row < table.rows.size(); ++row)
        for (std::size_t column = 0; column < table.columns.size(); ++column)
            worksheet_write_string(sheet, static_cast<lxw_row_t>(row + 1), static_cast<lxw_col_t>(column), table.rows[row][column],
                                   nullptr);
    // libxlsxwriter writes the file only here and frees the workbook, so this call must be inside
    // the measured time.
    workbook_close(workbook);
}

}  // namespace

int main() {
    const TemporaryFolder folder;
    const SheetTable table = Table();
    const Comparison result = Compare(
        9, [&] { WriteSheetFile(folder.Path("list.xls").c_str(), table); },
        [&] { WriteWithLibxlsxwriter(folder.Path("list.xlsx"), table); });
    return Report("xls-write", result, 0.5, "libxlsxwriter") ? 0 : 1;
}
