#pragma once

#include "platform/text/CString.h"

#include <map>
#include <stdexcept>
#include <vector>

// Spreadsheets as Excel 97 to 2003 keeps them (".xls"). Both functions may take a while: call them where no window waits.

struct SheetColumn {
    CString head;
    bool isNumber = false;  // texts that are no numbers stay texts
};

struct SheetTable {
    std::vector<SheetColumn> columns;
    std::vector<std::vector<CString>> rows;  // missing cells are empty
};

using SheetRow = std::map<std::size_t, CString>;  // its filled cells, by column

struct Sheet {
    CString name;
    std::map<std::size_t, SheetRow> rows;  // those that have filled cells
};

struct SheetError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The whole table or a SheetError; what stood there before stays until then. What one sheet can't hold goes on in the next, under
// the same heads.
void WriteSheetFile(const char* path, const SheetTable& table);

std::vector<Sheet> ReadSheetFile(const char* path);
