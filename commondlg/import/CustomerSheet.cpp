/*
 * Turns a workbook into customers: it picks one sheet, finds out which column holds which text,
 * and tidies each row. Rows with a name, mobile or phone number become customers in the order of
 * the sheet; other rows with some text are just counted. The columns are settled once per sheet,
 * before the rows are read.
 */
#include "commondlg/import/CustomerSheet.h"

#include "common/formatting.h"
#include "commondlg/import/GetOnlyNumber.h"
#include "documents/sheetfile.h"

#include <algorithm>

namespace {

using Kind = ImportColumn::Kind;
using Columns = std::array<std::size_t, ImportedCustomer::columns>;

// No cell has this index, so a column that was not found leaves its text empty in CustomerOf.
constexpr std::size_t noColumn = SIZE_MAX;

bool IsHeadOf(const ImportColumn& column, CString text) {
    text.Trim();
    return text == column.head || text == column.otherHead;
}

std::size_t FindColumn(const Sheet& sheet, const ImportColumn& column) {
    const auto heads = sheet.rows.find(0);
    if (heads == sheet.rows.end()) return noColumn;
    const auto found = std::ranges::find_if(heads->second, [&](const auto& head) { return IsHeadOf(column, head.second); });
    return found == heads->second.end() ? noColumn : found->first;
}

bool HasHeads(const Sheet& sheet) {
    using C = ImportedCustomer;
    // One of these three heads is enough to take the first row for a row of heads.
    return std::ranges::any_of(std::initializer_list{C::Name, C::Mobile, C::Phone},
                               [&](C::Column column) { return FindColumn(sheet, importColumns[column]) != noColumn; });
}

// The one that has the customers.
const Sheet& ChosenSheet(const std::vector<Sheet>& workbook) {
    // Heads count for more than the usual name, and a sheet with rows below the first is the next
    // choice. The last resort is the first sheet, so the workbook must not be empty.
    const auto usual = std::ranges::find(workbook, CString("Sheet1"), &Sheet::name);
    if (usual != workbook.end() && HasHeads(*usual)) return *usual;
    if (const auto named = std::ranges::find_if(workbook, HasHeads); named != workbook.end()) return *named;
    const auto filled =
        std::ranges::find_if(workbook, [](const Sheet& sheet) { return sheet.rows.upper_bound(0) != sheet.rows.end(); });
    return filled == workbook.end() ? workbook.front() : *filled;
}

Columns ColumnsOf(const Sheet& sheet) {
    const bool hasHeads = HasHeads(sheet);
    Columns columns{};
    // Without heads, the letter F gives index 5. With heads, a missing column stays missing and
    // does not fall back to its letter.
    for (std::size_t i = 0; i < columns.size(); ++i)
        columns[i] = hasHeads ? FindColumn(sheet, importColumns[i]) : static_cast<std::size_t>(importColumns[i].letter - 'A');
    return columns;
}

// A spreadsheet that takes them for numbers drops the zero before them: 25551236 is a number of Seoul, 4524 a postcode there.
bool LacksZero(const CString& digits, Kind kind, bool isNumber) {
    if (digits.IsEmpty() || digits[0] == '0') return false;
    const int length = digits.GetLength();
    if (kind == Kind::Postcode) return length == 4;
    return length == 9 || length == 10 || (isNumber && length == 8 && digits[0] == '2');
}

CString Tidy(CString text, Kind kind) {
    text.Trim();
    if (kind == Kind::Text) return text;
    CString digits;
    GetOnlyNumber(&digits, text, text.GetLength());
    // The cell 4524 becomes 04524 as a postcode. "2555-1236" gets no zero: its dash shows that it
    // was typed as text. The zero must come before FormatPhoneNumber, which places the dashes. A
    // text over 1024 bytes leaves digits empty.
    if (LacksZero(digits, kind, digits == text)) digits = "0" + digits;
    if (kind == Kind::PhoneNumber) FormatPhoneNumber(digits);
    return digits;
}

ImportedCustomer CustomerOf(const SheetRow& cells, const Columns& columns) {
    ImportedCustomer customer;
    for (std::size_t i = 0; i < columns.size(); ++i)
        if (const auto cell = cells.find(columns[i]); cell != cells.end())
            customer.texts[i] = Tidy(cell->second, importColumns[i].kind);
    return customer;
}

}  // namespace

CustomerSheet CustomerSheet::Read(const std::vector<Sheet>& workbook) {
    CustomerSheet read;
    if (workbook.empty()) return read;
    const Sheet& sheet = ChosenSheet(workbook);
    const Columns columns = ColumnsOf(sheet);
    for (const auto& [number, row] : sheet.rows) {
        // Row 0 is skipped even in a sheet without known heads.
        if (number == 0) continue;
        ImportedCustomer customer = CustomerOf(row, columns);
        if (customer.IsSomebody())
            read.customers.push_back(std::move(customer));
        else if (!customer.IsBlank())
            ++read.left;
    }
    return read;
}
