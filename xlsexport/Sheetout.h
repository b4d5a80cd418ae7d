#pragma once

#include "platform/export.h"
#include "platform/text/CString.h"
#include "store/records.h"

#include <vector>

// A table for programs that have none of our lists. Heads and cells that are missing are empty.
struct _ESExcelGrid {
    int rowCount = 0;
    int columnCount = 0;
    std::vector<CString> headers;
    std::vector<const std::vector<CString>*> rows;
};

// Opens a window that saves a copy of the table as a spreadsheet. Always 1; the flag says nothing.
extern "C" PELTA_EXPORT int ShowWriteExcel(int flag, const char* title, const char* fileName, const _ESExcelGrid* table);
