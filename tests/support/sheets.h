#pragma once

#include "documents/sheetfile.h"

// All cells of a sheet up to the last filled ones.
inline std::vector<std::vector<CString>> RowsOf(const Sheet& sheet) {
    std::vector<std::vector<CString>> rows;
    std::size_t width = 0;
    for (const auto& [number, cells] : sheet.rows) width = std::max(width, cells.rbegin()->first + 1);
    for (const auto& [number, cells] : sheet.rows) {
        rows.resize(number + 1, std::vector<CString>(width));
        for (const auto& [column, text] : cells) rows[number][column] = text;
    }
    return rows;
}
