/*
 * Exports a small table through the save window, reads the written file back and compares its
 * rows, with the column titles as the first.
 */
#include "common/paths.h"
#include "tests/support/BoxReader.h"
#include "tests/support/messages.h"
#include "tests/support/sheets.h"
#include "tests/support/TemporaryFolder.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/opendialogs.h"
#include "xlsexport/Sheetout.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(SheetWindow, SavesEveryCellOfItsOwnCopy) {
    constexpr int folderField = 4061, saveButton = 4067;
    const TemporaryFolder folder;
    std::vector<CString> quoted = {"it's", "가"}, shorter = {"b"};
    _ESExcelGrid table{2, 2, {"이름"}, {&quoted, &shorter}};
    ShowWriteExcel(0, "", "목록", &table);
    // The table only points to its columns, so this change would show in the file if the window
    // hadn't copied the cells. The shorter column is filled up with an empty cell.
    quoted = {"changed"};

    CWnd* window = CWnd::FromHandle(FindWindow(nullptr, "엑셀 저장"));
    ASSERT_TRUE(window);
    EditSetWindowText(window->GetDlgItem(folderField), folder.Path("").c_str(), 1);
    BoxReader boxes(BoxReader::No);
    window->SendMessage(WM_BUTTON_CLICK, saveButton);
    ASSERT_TRUE(Until([&] { return boxes.texts.size() == 1; }));
    const auto sheets = ReadSheetFile(PathText(folder.Path("")) + "목록_" + GetTodayText() + ".xls");
    EXPECT_THAT(RowsOf(sheets.at(0)), ElementsAre(ElementsAre("이름", ""), ElementsAre("it's", "가"), ElementsAre("b", "")));
    CloseOpenDialogs();
}
