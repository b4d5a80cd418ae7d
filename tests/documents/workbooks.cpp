/*
 * Builds small Excel workbooks record by record in memory and checks what WorkbookReader makes of
 * them. Workbook wraps a test's records in two streams, the overview and the sheet, and Read
 * returns the first sheet. The cells of WorkbookOfAllKinds and the rows expected in
 * HasCellsOfManyKinds must change together; MayHaveAWrongByte damages the same workbook byte by
 * byte.
 */
#include "documents/WorkbookReader.h"
#include "tests/support/sheets.h"

#include <gmock/gmock.h>

#include <bit>

using testing::ElementsAre;

namespace {

using Byte = std::uint8_t;
using Small = std::uint16_t;
using Long = std::uint32_t;

constexpr Small excel95 = 0x500, excel97 = 0x600;

std::uint64_t Bits(double number) {
    return std::bit_cast<std::uint64_t>(number);
}

std::string Text(const char* cp949) {
    const BiffText text(cp949);
    return Packed(static_cast<Small>(text.Length()), static_cast<Byte>(text.isWide)) + text.bytes;
}

// One sheet, A, with these cells; the overview tells what they refer to.
std::string Workbook(const BiffRecords& overview, const BiffRecords& cells, Small version = excel97) {
    // Excel 97 has a flag byte, 0 for narrow letters, after the length. The size 3 keeps that zero
    // from ending the string.
    const std::string name = version == excel97 ? std::string("\1\0A", 3) : std::string("\1A");
    BiffRecords workbook;
    workbook.Add(Biff::Begin, version);
    workbook.Add(overview);
    // The sheet's own Begin stands after BoundSheet (a header of 4, 6 bytes of fields, the name)
    // and the bare header of EndOfFile: for Excel 97, 4 + 6 + 3 + 4 = 17 bytes on. A record added
    // in between would make the place wrong.
    const std::size_t place = workbook.Bytes().size() + 4 + 6 + name.size() + 4;
    workbook.Add(Biff::BoundSheet, Packed(static_cast<Long>(place), Small{0}) + name);
    workbook.Add(Biff::EndOfFile);
    workbook.Add(Biff::Begin, version);
    workbook.Add(cells);
    workbook.Add(Biff::EndOfFile);
    return workbook.Bytes();
}

Sheet Read(const std::string& workbook) {
    return WorkbookReader(workbook).TakeSheets().at(0);
}

std::string WorkbookOfAllKinds() {
    BiffRecords overview;
    overview.Add(Biff::NumberFormat, Packed(Small{164}) + Text("yyyy\"년\" m\"월\" d\"일\" h:mm"));
    // Cells name a format by its position here: 1 is a date, 2 a time and 3 the format 164 defined
    // above.
    for (const int format : {0, 14, 21, 164}) overview.Add(Biff::CellFormat, Small{0}, static_cast<Small>(format));
    // The second text breaks off at the record's end. Its flags announce wide letters, one
    // formatted run and 2 extra bytes. 홍 is here; Continue begins with a new flag, 0, so gd
    // follows in narrow letters, then the run (font) and the extra bytes (pr).
    overview.Add(Biff::SharedTexts,
                 Packed(Long{3}, Long{3}) + Text("공유") + Packed(Small{3}, Byte{0b1101}, Small{1}, Long{2}, u'홍'));
    overview.Add(Biff::Continue, std::string("\0gd", 3) + "fontpr" + Text("끝"));

    BiffRecords cells;
    cells.Add(Biff::SharedTextCell, Small{0}, Small{0}, Small{0}, Long{0});
    cells.Add(Biff::SharedTextCell, Small{0}, Small{1}, Small{0}, Long{1});
    cells.Add(Biff::SharedTextCell, Small{0}, Small{2}, Small{0}, Long{2});
    cells.Add(Biff::SharedTextCell, Small{0}, Small{3}, Small{0}, Long{3});
    cells.Add(Biff::NumberCell, Small{1}, Small{0}, Small{0}, Bits(1'234'567'890'123'450));
    cells.Add(Biff::NumberCell, Small{1}, Small{1}, Small{1}, Bits(45'000.75));
    cells.Add(Biff::NumberCell, Small{1}, Small{2}, Small{2}, Bits(45'000.75));
    // .999999 of a day is 86399.9 seconds, which rounds up to midnight of the next day.
    cells.Add(Biff::NumberCell, Small{1}, Small{3}, Small{3}, Bits(45'000.999999));
    cells.Add(Biff::NumberCell, Small{1}, Small{4}, Small{1}, Bits(1'012'345'678));
    // The low two bits tell how to read the rest: 2 marks an integer and 1 hundredths, so 12345
    // becomes 123.45. With neither, as for 2.5 below, it is the upper half of a double.
    cells.Add(Biff::PackedNumberCell, Small{2}, Small{0}, Small{0}, Long{12'345 << 2 | 3});
    cells.Add(Biff::PackedNumberCells, Small{2}, Small{1}, Small{0}, static_cast<Long>(-7 << 2 | 2), Small{0},
              static_cast<Long>(Bits(2.5) >> 32), Small{2});
    cells.Add(Biff::TextCell, Packed(Small{3}, Small{0}, Small{0}) + Text("그대로"));
    cells.Add(Biff::TruthCell, Small{3}, Small{1}, Small{0}, Byte{1}, Byte{0});
    cells.Add(Biff::TruthCell, Small{3}, Small{2}, Small{0}, Byte{42}, Byte{1});
    cells.Add(Biff::Formula, Small{4}, Small{0}, Small{1}, Bits(45'000), Small{0});
    // The upper 0xFFFF marks a result that is no number. The lowest byte is its kind: 0 a text
    // that follows in FormulaText, 1 a truth value, 2 an error.
    cells.Add(Biff::Formula, Small{4}, Small{1}, Small{0}, std::uint64_t{0xFFFF'0000'0000'0000}, Small{0});
    cells.Add(Biff::FormulaText, Text("홍길동"));
    cells.Add(Biff::Formula, Small{4}, Small{2}, Small{0}, std::uint64_t{0xFFFF'0000'0001'0001}, Small{0});
    cells.Add(Biff::Formula, Small{4}, Small{3}, Small{0}, std::uint64_t{0xFFFF'0000'002A'0002}, Small{0});  // an error
    // If this nested part weren't skipped, its 1 would replace 공유 in the first cell and its
    // EndOfFile would cut off the row below.
    cells.Add(Biff::Begin, Small{0});  // a chart keeps its numbers in cells, too
    cells.Add(Biff::NumberCell, Small{0}, Small{0}, Small{0}, Bits(1));
    cells.Add(Biff::EndOfFile);
    cells.Add(Biff::TextCell, Packed(Small{5}, Small{0}, Small{0}) + Text("below"));
    return Workbook(overview, cells);
}

TEST(Workbook, HasCellsOfManyKinds) {
    const Sheet sheet = Read(WorkbookOfAllKinds());
    EXPECT_EQ(sheet.name, "A");
    EXPECT_THAT(RowsOf(sheet),
                ElementsAre(ElementsAre("공유", "홍gd", "끝", "", ""),
                            ElementsAre("1234567890123450", "2023-03-15", "18:00:00", "2023-03-16 00:00:00", "1012345678"),
                            ElementsAre("123.45", "-7", "2.5", "", ""), ElementsAre("그대로", "TRUE", "", "", ""),
                            ElementsAre("2023-03-15", "홍길동", "TRUE", "", ""), ElementsAre("below", "", "", "", "")));
}

TEST(Workbook, IsReadAsExcel95WroteIt) {
    BiffRecords overview, cells;
    overview.Add(Biff::Since1904, Small{1});
    overview.Add(Biff::NumberFormat, Packed(Small{164}) + "\x0Ayyyy-mm-dd");
    overview.Add(Biff::CellFormat, Small{0}, Small{164});
    cells.Add(Biff::TextCell, Packed(Small{0}, Small{0}, Small{0}, Small{6}) + "홍길동");
    // Day counts from 1904 are 1462 lower: 43538 + 1462 = 45000, the same day as above.
    cells.Add(Biff::NumberCell, Small{0}, Small{1}, Small{0}, Bits(43'538));
    const Sheet sheet = Read(Workbook(overview, cells, excel95));
    EXPECT_EQ(sheet.name, "A");
    EXPECT_THAT(RowsOf(sheet), ElementsAre(ElementsAre("홍길동", "2023-03-15")));
}

TEST(Workbook, IsRefusedWhereItCantBeRead) {
    BiffRecords encryption;
    encryption.Add(Biff::Encryption, Small{1});
    EXPECT_THROW(Read(Workbook(encryption, {})), SheetError);
    EXPECT_THROW(Read(Workbook({}, {}, 0x400)), SheetError);
    // For an empty list, at(0) in Read would throw std::out_of_range, so the reader itself has to
    // refuse.
    EXPECT_THROW(Read(""), SheetError);
}

TEST(Workbook, DoesntFillTheMemory) {
    BiffRecords overview, cells;
    constexpr Small length = 8000;
    overview.Add(Biff::SharedTexts, Packed(Long{1}, Long{1}, length, Byte{0}) + std::string(length, 'x'));
    // Less than a megabyte of cells names one text 65535 times, which would grow to 524 million
    // bytes.
    for (int row = 0; row < 0xFFFF; ++row) cells.Add(Biff::SharedTextCell, static_cast<Small>(row), Small{0}, Small{0}, Long{0});
    EXPECT_THROW(Read(Workbook(overview, cells)), SheetError);

    BiffRecords last;
    last.Add(Biff::NumberCell, Small{0xFFFF}, Small{0xFF}, Small{0}, Bits(1));
    EXPECT_THAT(Read(Workbook({}, last)).rows, testing::SizeIs(1));
}

TEST(Workbook, MayHaveAWrongByte) {
    const std::string good = WorkbookOfAllKinds();
    for (std::size_t place = 0; place < good.size(); ++place) {
        // Flips the lowest bit, the highest, then all eight. The damaged workbook may be read or
        // refused with SheetError; another exception fails the test.
        for (const int change : {1, 0x80, 0xFF}) {
            std::string damaged = good;
            damaged[place] = static_cast<char>(damaged[place] ^ change);
            try {
                WorkbookReader(damaged).TakeSheets();
            } catch (const SheetError&) {
            }
        }
    }
}

}  // namespace
