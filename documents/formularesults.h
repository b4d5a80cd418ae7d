#pragma once

#include "platform/text/CString.h"

#include <map>
#include <string_view>
#include <vector>

struct FormulaResult {
    std::size_t row, column;
    CString text;
};

// What a workbook's formulas came to when it was saved, by the names of its sheets. Takes the records of the file.
std::map<CString, std::vector<FormulaResult>> ReadFormulaResults(std::string_view workbook);
