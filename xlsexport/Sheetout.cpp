#include "xlsexport/Sheetout.h"

#include "store/records.h"
#include "uibase/dialog/opendialogs.h"
#include "xlsexport/CWriteExcelFileDlg.h"

namespace {

template <class Items>
auto At(const Items& items, int index) -> typename Items::value_type {
    return index < static_cast<int>(items.size()) ? items[index] : typename Items::value_type{};
}

SheetTable CopyOf(const _ESExcelGrid& source) {
    SheetTable table;
    for (int col = 0; col < source.columnCount; ++col) table.columns.push_back({At(source.headers, col)});
    for (int row = 0; row < source.rowCount; ++row) {
        const std::vector<CString>* cells = At(source.rows, row);
        std::vector<CString>& copy = table.rows.emplace_back();
        for (int col = 0; cells && col < source.columnCount; ++col) copy.push_back(At(*cells, col));
    }
    return table;
}

}  // namespace

int ShowWriteExcel(int, const char* title, const char* fileName, const _ESExcelGrid* table) {
    OpenDialog<CWriteExcelFileDlg>(title, fileName, CopyOf(*table));
    return 1;
}
