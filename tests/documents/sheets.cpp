/*
 * Writes tables as workbook files, reads them back and compares the two, so writer and reader are
 * tested against each other. The limits of the format are covered as well: long texts, more rows
 * than a sheet can take, and cells that are too long. The remaining tests deal with failure, where
 * a SheetError is the one exception allowed and an existing file has to survive.
 */
#include "tests/support/sheets.h"
#include "documents/sheetfile.h"
#include "tests/support/TemporaryFolder.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

using testing::Each;
using testing::ElementsAre;
using testing::SizeIs;

namespace {

class Sheets : public testing::Test {
protected:
    std::vector<Sheet> WrittenAndRead(const SheetTable& table) const {
        WriteSheetFile(m_path.c_str(), table);
        return ReadSheetFile(m_path.c_str());
    }

    TemporaryFolder m_folder;
    // Depends on the folder, which therefore has to be declared first.
    std::string m_path = m_folder.Path("list.xls");
};

TEST_F(Sheets, KeepTextsAsTheyAreAndNumbersWhereAColumnSaysSo) {
    // Only the last column is marked as numeric. That is why "1,234" loses its comma while the
    // telephone number and "0012" keep their leading zeros and "=1+1" stays a text.
    const SheetTable table{{{"고객명"}, {"전화번호"}, {"건수", true}},
                           {{"홍길동 'A'", "01012345678", "1,234"}, {"", "=1+1", "-2.5"}, {}, {"뷁", "0012", "1234567890123450"}}};
    const std::vector<Sheet> sheets = WrittenAndRead(table);
    ASSERT_THAT(sheets, SizeIs(1));
    EXPECT_EQ(sheets[0].name, "Sheet1");
    // The row without cells still takes up its place, so the one after it comes fifth.
    EXPECT_THAT(RowsOf(sheets[0]),
                ElementsAre(ElementsAre("고객명", "전화번호", "건수"), ElementsAre("홍길동 'A'", "01012345678", "1234"),
                            ElementsAre("", "=1+1", "-2.5"), Each(""), ElementsAre("뷁", "0012", "1234567890123450")));
}

// Texts of all lengths, so that records end at every place that there is.
TEST_F(Sheets, KeepLongTextsWhole) {
    SheetTable table{{{"메모"}, {"비고"}}, {}};
    for (int length = 1; length < 1200; length += 7) {
        CString korean;
        // Mixes one narrow character into every five, so that the texts aren't made of wide ones
        // alone.
        for (int i = 0; i < length; ++i) korean += i % 5 ? "가" : "b";
        table.rows.push_back({korean, CString('x', length * 6)});
    }
    const std::vector<std::vector<CString>> rows = RowsOf(WrittenAndRead(table)[0]);
    ASSERT_THAT(rows, SizeIs(table.rows.size() + 1));
    for (std::size_t i = 0; i < table.rows.size(); ++i) EXPECT_EQ(rows[i + 1], table.rows[i]) << i;
}

TEST_F(Sheets, GoOnInAFurtherSheet) {
    SheetTable table{{{"순번"}}, {}};
    for (int i = 0; i < 70'000; ++i) table.rows.push_back({CString::Formatted("%d", i)});
    const std::vector<Sheet> sheets = WrittenAndRead(table);
    ASSERT_THAT(sheets, SizeIs(2));
    // A sheet has 65,536 rows and the heading takes one, which leaves 65,535 for data: 0 to 65534.
    // The second sheet repeats the heading and takes the other 4,465.
    EXPECT_THAT(sheets[0].rows, SizeIs(65'536));
    EXPECT_EQ(sheets[0].rows.at(65'535).at(0), "65534");
    EXPECT_THAT(sheets[1].rows, SizeIs(70'000 - 65'535 + 1));
    EXPECT_EQ(sheets[1].rows.at(0).at(0), "순번");
    EXPECT_EQ(sheets[1].rows.at(1).at(0), "65535");
    EXPECT_EQ(sheets[1].rows.rbegin()->second.at(0), "69999");
}

TEST_F(Sheets, LeaveTheOldFileWhenTheNewOneCantBeWritten) {
    WriteSheetFile(m_path.c_str(), {{{"old"}}, {}});
    // A cell of an .xls file can hold 32,767 characters at most, so this one must be refused.
    EXPECT_THROW(WriteSheetFile(m_path.c_str(), {{{"memo"}}, {{CString('x', 40'000)}}}), SheetError);
    EXPECT_THROW(WriteSheetFile(m_folder.Path("nowhere/list.xls").c_str(), {{{"a"}}, {}}), SheetError);
    EXPECT_THAT(RowsOf(ReadSheetFile(m_path.c_str())[0]), ElementsAre(ElementsAre("old")));
}

TEST_F(Sheets, MayHaveAWrongByte) {
    WriteSheetFile(m_path.c_str(), {{{"고객명"}, {"건수", true}}, {{"홍길동", "12"}}});
    // Opened for reading and writing together, which keeps the content; for writing alone it would
    // be emptied.
    std::fstream file(m_path, std::ios::binary | std::ios::in | std::ios::out);
    for (std::streamoff place = 0; place < static_cast<std::streamoff>(std::filesystem::file_size(m_path)); ++place) {
        const int good = file.seekg(place).get();
        // Inverting all bits makes sure that the byte really differs. The flush is needed because
        // the reader opens the file by itself and wouldn't see what is still in the buffer.
        file.seekp(place).put(static_cast<char>(~good)).flush();
        // Both outcomes are fine, as some bytes don't matter to the reader. Any other exception
        // would fail the test.
        try {
            ReadSheetFile(m_path.c_str());
        } catch (const SheetError&) {
        }
        file.seekp(place).put(static_cast<char>(good)).flush();
    }
    // Every byte has been put back, so the heading and the one row must be readable again.
    EXPECT_THAT(ReadSheetFile(m_path.c_str())[0].rows, SizeIs(2));
}

TEST_F(Sheets, RefuseWhatIsNoWorkbook) {
    // The name ends in .xls but the content is plain text, so the reader has to judge by the
    // content.
    m_folder.Write("list.xls", "a,b,c\n1,2,3\n");
    EXPECT_THROW(ReadSheetFile(m_path.c_str()), SheetError);
    EXPECT_THROW(ReadSheetFile(m_folder.Path("missing.xls").c_str()), SheetError);
}

}  // namespace
