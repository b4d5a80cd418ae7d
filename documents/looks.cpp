/*
 * Writes the fixed records that open a workbook or a sheet and describe fonts, formats and the
 * window. WriteWorkbook leaves its part open: it writes no EndOfFile, so the list of sheets and
 * the shared texts can follow. The order of its formats matters, because cells name a format by
 * its place in the list.
 */
#include "documents/looks.h"

namespace looks {

namespace {

using Byte = std::uint8_t;
using Small = std::uint16_t;
using Long = std::uint32_t;

constexpr Small general = 0, text = 49;  // kinds of numbers that every program knows

void WriteFont(BiffRecords& records) {
    constexpr Small height = 10 * 20, automaticColour = 0x7FFF, regular = 400;
    constexpr Byte hangul = 129;
    const BiffText name("맑은 고딕");
    // The length counts characters, not bytes; the width mark after it tells how many bytes one
    // takes.
    records.Add(Biff::Font, Packed(height, Small{0}, automaticColour, regular, Small{0}, Byte{0}, Byte{0}, hangul, Byte{0},
                                   static_cast<Byte>(name.Length()), static_cast<Byte>(name.isWide)) +
                                name.bytes);
}

void WriteFormat(BiffRecords& records, Small numbers, Small parent) {
    constexpr Byte atBottom = 0x20;
    constexpr Small noPattern = 0x20C0;
    // The first value is the font: 0, the first of those written.
    records.Add(Biff::CellFormat, Small{0}, numbers, parent, atBottom, Byte{0}, Byte{0}, Byte{0}, Long{0}, Long{0}, noPattern);
}

}  // namespace

void Begin(BiffRecords& records, bool isSheet) {
    constexpr Small version = 0x600, build = 0xDBB, year = 1996;
    records.Add(Biff::Begin, version, isSheet ? Small{0x10} : Small{5}, build, year, Long{0}, Long{6});
}

void WriteWorkbook(BiffRecords& records) {
    constexpr Small utf16 = 1200, scrollBarsAndTabs = 0x38, tabsWidth = 600;
    constexpr Small styles = 15, isStyle = 0xFFF5, isCell = 1, fonts = 4;
    Begin(records, false);
    records.Add(Biff::CodePage, utf16);
    records.Add(Biff::Window1, Small{0}, Small{0}, Small{0x4000}, Small{0x2000}, scrollBarsAndTabs, Small{0}, Small{0}, Small{1},
                tabsWidth);
    for (int i = 0; i < fonts; ++i) WriteFont(records);
    // The formats for styles fill the places 0 to 14, so the two for cells land on 15 and 16, as
    // numberFormat and textFormat say. Another count here would give cells the wrong format.
    for (int i = 0; i < styles; ++i) WriteFormat(records, general, isStyle);
    WriteFormat(records, general, isCell);
    WriteFormat(records, text, isCell);
    records.Add(Biff::Style, Small{0x8000}, Byte{0}, Byte{0xFF});
}

void WriteWindow(BiffRecords& sheet, bool isShown) {
    constexpr Small usual = 0xB6, selectedAndShown = 0x600, automaticColour = 0x40;
    sheet.Add(Biff::Window2, isShown ? Small{usual | selectedAndShown} : usual, Small{0}, Small{0}, automaticColour, Small{0},
              Small{0}, Small{0}, Long{0});
}

}  // namespace looks
