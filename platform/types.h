#pragma once

#include <cstddef>
#include <cstdint>

using BYTE = std::uint8_t;
using WORD = std::uint16_t;
using DWORD = std::uint32_t;
using UINT = unsigned int;
using BOOL = int;
using LONG = std::int32_t;
using COLORREF = std::uint32_t;  // 0x00BBGGRR
using WPARAM = std::uintptr_t;
using LPARAM = std::intptr_t;
using LRESULT = std::intptr_t;

constexpr BOOL FALSE = 0;
constexpr BOOL TRUE = 1;

// A window's number: at most 10 decimal digits, unique among the user's running programs.
using HWND = struct WindowHandle*;

constexpr WORD LOWORD(LPARAM value) {
    return static_cast<WORD>(value & 0xFFFF);
}
constexpr WORD HIWORD(LPARAM value) {
    return static_cast<WORD>((value >> 16) & 0xFFFF);
}
constexpr int GET_X_LPARAM(LPARAM value) {
    return static_cast<std::int16_t>(LOWORD(value));
}
constexpr int GET_Y_LPARAM(LPARAM value) {
    return static_cast<std::int16_t>(HIWORD(value));
}
constexpr LPARAM MAKELONG(int low, int high) {
    return static_cast<LPARAM>(static_cast<std::uint32_t>(low & 0xFFFF) | (static_cast<std::uint32_t>(high & 0xFFFF) << 16));
}
constexpr LPARAM MAKELPARAM(int low, int high) {
    return MAKELONG(low, high);
}

// A row and a column of a list, whole, as its notifications carry them in lParam.
constexpr LPARAM PackCell(int row, int column) {
    return static_cast<LPARAM>((static_cast<std::uint64_t>(column) << 32) | static_cast<std::uint32_t>(row));
}
constexpr int RowOfCell(LPARAM cell) {
    return static_cast<std::int32_t>(cell);
}
constexpr int ColumnOfCell(LPARAM cell) {
    return static_cast<std::int32_t>(cell >> 32);
}

constexpr COLORREF RGB(int red, int green, int blue) {
    return static_cast<COLORREF>((red & 0xFF) | ((green & 0xFF) << 8) | ((blue & 0xFF) << 16));
}
constexpr int GetRValue(COLORREF colour) {
    return static_cast<int>(colour & 0xFF);
}
constexpr int GetGValue(COLORREF colour) {
    return static_cast<int>((colour >> 8) & 0xFF);
}
constexpr int GetBValue(COLORREF colour) {
    return static_cast<int>((colour >> 16) & 0xFF);
}

constexpr COLORREF CLR_NONE = 0xFFFFFFFF;

// number * numerator / denominator in 64 bits, rounded to the nearest whole number; -1 when it can't be told.
constexpr int MulDiv(int number, int numerator, int denominator) {
    if (denominator == 0) return -1;
    std::int64_t product = static_cast<std::int64_t>(number) * numerator;
    std::int64_t divisor = denominator;
    if (divisor < 0) {
        product = -product;
        divisor = -divisor;
    }
    return static_cast<int>((product < 0 ? product - divisor / 2 : product + divisor / 2) / divisor);
}
