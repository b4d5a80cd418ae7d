#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

// What a record of an Excel 97 workbook (BIFF8) may hold; longer ones go on in records of their own.
constexpr std::size_t longestRecord = 8224;

enum class Biff : std::uint16_t {
    Formula = 0x06,
    EndOfFile = 0x0A,
    Since1904 = 0x22,
    Encryption = 0x2F,
    Font = 0x31,
    Continue = 0x3C,
    Window1 = 0x3D,
    CodePage = 0x42,
    ColumnInfo = 0x7D,
    BoundSheet = 0x85,
    PackedNumberCells = 0xBD,
    RichTextCell = 0xD6,
    CellFormat = 0xE0,
    SharedTexts = 0xFC,
    SharedTextCell = 0xFD,
    Dimensions = 0x200,
    NumberCell = 0x203,
    TextCell = 0x204,
    TruthCell = 0x205,
    FormulaText = 0x207,
    Window2 = 0x23E,
    PackedNumberCell = 0x27E,
    Style = 0x293,
    NumberFormat = 0x41E,
    Begin = 0x809,
};

// Whole numbers as they stand in the file, low byte first.
template <std::integral Number>
void Append(std::string& bytes, Number value) {
    for (std::size_t i = 0; i < sizeof value; ++i) bytes += static_cast<char>(value >> 8 * i);
}

template <std::integral... Numbers>
std::string Packed(Numbers... values) {
    std::string bytes;
    (Append(bytes, values), ...);
    return bytes;
}

// How a text is kept: one byte for each character where that is enough.
struct BiffText {
    explicit BiffText(std::string_view cp949);

    std::size_t Length() const { return bytes.size() / Width(); }
    std::size_t Width() const { return isWide ? 2 : 1; }

    bool isWide;
    std::string bytes;
};

// Records one after the other.
class BiffRecords {
public:
    void Add(Biff kind, std::string_view data = {});
    template <std::integral... Numbers>
    void Add(Biff kind, Numbers... values) {
        Head(kind, (sizeof(Numbers) + ...));
        (Append(m_bytes, values), ...);
    }

    void Add(const BiffRecords& others) { m_bytes += others.m_bytes; }

    const std::string& Bytes() const { return m_bytes; }

private:
    void Head(Biff kind, std::size_t length);

    std::string m_bytes;
};
