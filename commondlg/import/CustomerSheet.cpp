#include "commondlg/import/CustomerSheet.h"

#include "common/formatting.h"
#include "commondlg/import/GetOnlyNumber.h"
#include "documents/sheetfile.h"

#include <algorithm>

namespace {

enum class Written { AsText, AsPostcode, AsPhoneNumber };

struct SheetPlace {
    const char* head;
    char letter;  // where it usually stands
    Written written = Written::AsText;
    const char* otherHead = head;

    bool IsNamed(CString text) const {
        text.Trim();
        return text == head || text == otherHead;
    }
};

constexpr std::array<SheetPlace, ImportedCustomer::columns> places{{{"이름", 'A'},
                                                                    {"그룹명", 'B'},
                                                                    {"이동전화", 'C', Written::AsPhoneNumber},
                                                                    {"회사전화", 'D', Written::AsPhoneNumber},
                                                                    {"팩스", 'F', Written::AsPhoneNumber, "FAX"},
                                                                    {"이메일", 'M'},
                                                                    {"우편번호", 'K', Written::AsPostcode},
                                                                    {"주소", 'L'},
                                                                    {"회사명", 'G'},
                                                                    {"부서명", 'H'},
                                                                    {"직책", 'I'},
                                                                    {"인물메모", 'N', Written::AsText, "메모"}}};
using Columns = std::array<std::size_t, ImportedCustomer::columns>;

constexpr std::size_t noColumn = SIZE_MAX;

std::size_t FindColumn(const Sheet& sheet, const SheetPlace& place) {
    const auto heads = sheet.rows.find(0);
    if (heads == sheet.rows.end()) return noColumn;
    const auto found = std::ranges::find_if(heads->second, [&](const auto& head) { return place.IsNamed(head.second); });
    return found == heads->second.end() ? noColumn : found->first;
}

bool HasHeads(const Sheet& sheet) {
    using C = ImportedCustomer;
    return std::ranges::any_of(std::initializer_list{C::Name, C::Mobile, C::Phone},
                               [&](C::Column column) { return FindColumn(sheet, places[column]) != noColumn; });
}

// The one that has the customers.
const Sheet& ChosenSheet(const std::vector<Sheet>& workbook) {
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
    for (std::size_t i = 0; i < places.size(); ++i)
        columns[i] = hasHeads ? FindColumn(sheet, places[i]) : static_cast<std::size_t>(places[i].letter - 'A');
    return columns;
}

// A spreadsheet that takes them for numbers drops the zero before them: 25551236 is a number of Seoul, 4524 a postcode there.
bool LacksZero(const CString& digits, Written written, bool isNumber) {
    if (digits.IsEmpty() || digits[0] == '0') return false;
    const int length = digits.GetLength();
    if (written == Written::AsPostcode) return length == 4;
    return length == 9 || length == 10 || (isNumber && length == 8 && digits[0] == '2');
}

CString Tidy(CString text, Written written) {
    text.Trim();
    if (written == Written::AsText) return text;
    CString digits;
    GetOnlyNumber(&digits, text, text.GetLength());
    if (LacksZero(digits, written, digits == text)) digits = "0" + digits;
    if (written == Written::AsPhoneNumber) FormatPhoneNumber(digits);
    return digits;
}

ImportedCustomer CustomerOf(const SheetRow& cells, const Columns& columns) {
    ImportedCustomer customer;
    for (std::size_t i = 0; i < columns.size(); ++i)
        if (const auto cell = cells.find(columns[i]); cell != cells.end())
            customer.texts[i] = Tidy(cell->second, places[i].written);
    return customer;
}

}  // namespace

CustomerSheet CustomerSheet::Read(const std::vector<Sheet>& workbook) {
    CustomerSheet read;
    if (workbook.empty()) return read;
    const Sheet& sheet = ChosenSheet(workbook);
    const Columns columns = ColumnsOf(sheet);
    for (const auto& [number, row] : sheet.rows) {
        if (number == 0) continue;
        ImportedCustomer customer = CustomerOf(row, columns);
        if (customer.IsSomebody())
            read.customers.push_back(std::move(customer));
        else if (!customer.IsBlank())
            ++read.left;
    }
    return read;
}
