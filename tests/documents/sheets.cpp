#include "documents/BiffRecords.h"
#include "documents/formularesults.h"
#include "documents/sheetfile.h"
#include "tests/support/TemporaryFolder.h"

#include <gmock/gmock.h>

#include <bit>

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
    std::string m_path = m_folder.Path("list.xls");
};

TEST_F(Sheets, KeepTextsAsTheyAreAndNumbersWhereAColumnSaysSo) {
    const SheetTable table{{{"고객명"}, {"전화번호"}, {"건수", true}},
                           {{"홍길동 'A'", "01012345678", "1,234"}, {"", "=1+1", "-2.5"}, {"뷁", "0012", "1234567890123450"}, {}}};
    const std::vector<Sheet> sheets = WrittenAndRead(table);
    ASSERT_THAT(sheets, SizeIs(1));
    EXPECT_EQ(sheets[0].name, "Sheet1");
    EXPECT_THAT(sheets[0].rows,
                ElementsAre(ElementsAre("고객명", "전화번호", "건수"), ElementsAre("홍길동 'A'", "01012345678", "1234"),
                            ElementsAre("", "=1+1", "-2.5"), ElementsAre("뷁", "0012", "1234567890123450"), Each("")));
}

// Texts of all lengths, so that records end at every place that there is.
TEST_F(Sheets, KeepLongTextsWhole) {
    SheetTable table{{{"메모"}, {"비고"}}, {}};
    for (int length = 1; length < 1200; length += 7) {
        CString korean;
        for (int i = 0; i < length; ++i) korean += i % 5 ? "가" : "b";
        table.rows.push_back({korean, CString('x', length * 6)});
    }
    const std::vector<Sheet> sheets = WrittenAndRead(table);
    ASSERT_THAT(sheets[0].rows, SizeIs(table.rows.size() + 1));
    for (std::size_t i = 0; i < table.rows.size(); ++i) EXPECT_EQ(sheets[0].rows[i + 1], table.rows[i]) << i;
}

TEST_F(Sheets, GoOnInAFurtherSheet) {
    SheetTable table{{{"순번"}}, {}};
    for (int i = 0; i < 70'000; ++i) table.rows.push_back({CString::Formatted("%d", i)});
    const std::vector<Sheet> sheets = WrittenAndRead(table);
    ASSERT_THAT(sheets, SizeIs(2));
    EXPECT_THAT(sheets[0].rows, SizeIs(65'536));
    EXPECT_THAT(sheets[0].rows.back(), ElementsAre("65534"));
    ASSERT_THAT(sheets[1].rows, SizeIs(70'000 - 65'535 + 1));
    EXPECT_THAT(sheets[1].rows[0], ElementsAre("순번"));
    EXPECT_THAT(sheets[1].rows[1], ElementsAre("65535"));
    EXPECT_THAT(sheets[1].rows.back(), ElementsAre("69999"));
}

TEST_F(Sheets, LeaveTheOldFileWhenTheNewOneCantBeWritten) {
    WriteSheetFile(m_path.c_str(), {{{"old"}}, {}});
    EXPECT_THROW(WriteSheetFile(m_path.c_str(), {{{"memo"}}, {{CString('x', 40'000)}}}), SheetError);
    EXPECT_THROW(WriteSheetFile(m_folder.Path("nowhere/list.xls").c_str(), {{{"a"}}, {}}), SheetError);
    EXPECT_THAT(ReadSheetFile(m_path.c_str())[0].rows, ElementsAre(ElementsAre("old")));
}

TEST_F(Sheets, RefuseWhatIsNoWorkbook) {
    m_folder.Write("list.xls", "a,b,c\n1,2,3\n");
    EXPECT_THROW(ReadSheetFile(m_path.c_str()), SheetError);
    EXPECT_THROW(ReadSheetFile(m_folder.Path("missing.xls").c_str()), SheetError);
}

TEST(Formulas, AreReadWithWhatTheyCameTo) {
    using Small = std::uint16_t;
    BiffRecords sheet, workbook;
    const auto formula = [&](Small row, std::uint64_t result) {
        sheet.Add(Biff::Formula, row, Small{2}, Small{0}, result, Small{0});
    };
    sheet.Add(Biff::Begin, Small{0});
    formula(1, std::bit_cast<std::uint64_t>(1'234'567'890'123'450.0));
    formula(2, 0xFFFF'0000'0000'0000);
    const BiffText text("홍길동");
    sheet.Add(Biff::FormulaText, Packed(Small{3}, std::uint8_t{1}) + text.bytes);
    formula(3, 0xFFFF'0000'0000'0002);  // an error
    sheet.Add(Biff::EndOfFile);
    workbook.Add(Biff::BoundSheet, std::uint32_t{17}, Small{0}, std::uint8_t{1}, std::uint8_t{0}, std::uint8_t{'A'});
    workbook.Add(Biff::EndOfFile);
    ASSERT_EQ(workbook.Bytes().size(), 17u);
    workbook.Add(sheet);
    const std::vector<FormulaResult> results = ReadFormulaResults(workbook.Bytes()).at("A");
    ASSERT_THAT(results, SizeIs(3));
    EXPECT_EQ(results[0].text, "1234567890123450");
    EXPECT_EQ(results[1].text, "홍길동");
    EXPECT_EQ(results[1].row * 10 + results[1].column, 22u);
    EXPECT_EQ(results[2].text, "");
}

}  // namespace
