#pragma once

#include "grid/CGridworkCtrl.h"
#include "grid/exports/names.h"

#include <string_view>

inline CGridworkCtrl& Of(CWnd* grid) {
    auto& control = static_cast<CGridworkCtrl&>(*grid);
    control.MayHaveChanged();
    return control;
}

// The first bytes of a text, or all of it when it ends before or the length is negative.
std::string_view FirstBytes(const char* text, int length);
std::string_view Trimmed(std::string_view text);
std::string_view TrimmedWhenOn(const CGridworkCtrl& grid, const char* text, int length);
std::string TipText(const char* text, std::size_t longest);  // in bytes
std::string WithThousands(std::string_view number);          // zero is "0", what is no number is empty

// 0 when there is no such cell.
int SetCell(CGridworkCtrl& grid, int row, int col, std::string_view text, COLORREF fore, short check = 0);
int SetAndRedrawCell(CGridworkCtrl& grid, int row, int col, std::string_view text, COLORREF fore);
std::string Masked(const CGridworkCtrl& grid, int col, std::string_view text);
