#include "common/paths.h"
#include "store/paths.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/export/SheetExport.h"

namespace {

std::vector<int> VisibleColumns(const CGridworkMng& list) {
    std::vector<int> columns;
    for (int col = 0; col < list.ColumnCount(); ++col)
        if (GridworkGetColumnVisible(list, col)) columns.push_back(col);
    return columns;
}

// A spreadsheet can only sum up numbers without commas.
CString WithoutThousands(const CString& text) {
    CString plain = text;
    RemoveCommas(plain);
    return FormatThousands(plain, text.GetLength()) == text ? plain : text;
}

}  // namespace

SheetTable SheetHeadsOf(const CGridworkMng& list) {
    SheetTable table;
    for (const int col : VisibleColumns(list)) table.columns.push_back({list.GetHeadData(0, col), list.IsCount(col)});
    return table;
}

SheetTable SheetOf(const CGridworkMng& list) {
    SheetTable table = SheetHeadsOf(list);
    const std::vector<int> columns = VisibleColumns(list);
    for (int row = 0; row < GridworkGetRowCount(list); ++row) {
        table.rows.emplace_back();
        for (const int col : columns) table.rows.back().push_back(WithoutThousands(list.GetItemData(row, col, true)));
    }
    return table;
}

void AddRows(SheetTable& table, const CGridworkMng& list, const std::vector<TrRow>& rows) {
    const std::vector<int> columns = VisibleColumns(list);
    for (const TrRow& row : rows) {
        table.rows.emplace_back();
        for (const int col : columns) table.rows.back().push_back(WithoutThousands(list.TextOf(row, col)));
    }
}

CString DownloadPath(CString name) {
    for (const char separator : {'/', '\\', ':', '*', '?', '"', '<', '>', '|'}) name.Replace(separator, '_');
    CString folder;
    ESPATHGetDownloadPath(folder);
    const CString path = folder + "/" + name;
    CString file = path + ".xls";
    for (int copy = 2; GetPathType(file) != 0; ++copy) file = path + CString::Formatted(" (%d).xls", copy);
    return file;
}
