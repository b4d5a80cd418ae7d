/*
 * Saves the rows of a list as a sheet file and checks the contents, the message about the outcome,
 * and windows that close too early. SheetExport::Write takes a table and only starts the work. The
 * outcome reaches the window later as WM_EXPORT_DONE, which ListWindow collects in m_done, so
 * messages must be delivered before a test looks at it. TellOutcome shows the result to the user
 * in a box.
 */
#include "tests/support/messages.h"
#include "tests/support/sheets.h"
#include "tests/support/TemporaryFolder.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/DialogForm.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/export/SheetExport.h"
#include "uibase/messagebox/CESMessageBox.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

constexpr int listId = 4050, messageText = 1120;
// Offset and width within a row of 20 bytes. The rows below are padded to fit: "서울, 김" takes 8
// bytes and two blanks.
constexpr Field name{0, 10}, count{10, 7}, key{17, 3};

class ListWindow : public CDialog {
public:
    ListWindow() : CDialog(form) {
        Create();
        // Created after the dialog, whose placeholder with the same id it needs. The last column
        // has no rate and does not appear in the saved sheet.
        m_list.Create(listId, this,
                      GridForm{.columns = {{.head = "고객명", .rate = 50, .field = name},
                                           {.head = "선택", .rate = 10, .kind = ColumnKind::Check},
                                           {.head = "건수", .rate = 40, .field = count, .type = FieldNumber, .isCount = true},
                                           {.head = "key", .field = key}}});
    }

    CGridworkMng m_list;
    SheetExport m_export{*this};
    std::vector<WPARAM> m_done;

protected:
    const MessageTable& Messages() const override {
        // Starts from the table of the base class, so its handlers stay in force beside the one
        // added here.
        static const MessageTable table = MessageTable::After(Table()).On(WM_EXPORT_DONE, &ListWindow::OnExportDone);
        return table;
    }

private:
    void OnExportDone(WPARAM isWritten, LPARAM) { m_done.push_back(isWritten); }

    static inline const DialogForm form{"", 300, 100, {{listId, 10, 10, 280, 80, ""}}};
};

TEST(SheetExport, SavesWhatTheListShows) {
    const TemporaryFolder folder;
    const CString path = folder.Path("download/list.xls").c_str();
    ListWindow window;
    EXPECT_FALSE(window.m_export.Write(SheetOf(window.m_list), path)) << "there is nothing to save";

    const std::vector<TrRow> rows{TrRow("서울, 김  0001234abc"), TrRow("Lee       0000007def")};
    window.m_list.AddRows(rows);
    // The second way to a table: heads first, then rows given directly instead of being read from
    // the list. Both ways must lead to the same file.
    SheetTable collected = SheetHeadsOf(window.m_list);
    AddRows(collected, window.m_list, rows);
    for (const SheetTable& table : {SheetOf(window.m_list), collected}) {
        EXPECT_TRUE(window.m_export.Write(table, path));
        // While one export is under way, a further one is refused. The exporter is free again once
        // the outcome has arrived, as the next round of the loop shows.
        EXPECT_FALSE(window.m_export.Write(table, path)) << "a second click";
        EXPECT_TRUE(Until([&] { return !window.m_done.empty(); }));
        EXPECT_THAT(window.m_done, ElementsAre(TRUE));
        window.m_done.clear();
        // The count 0001234 is saved as 1234, the check column stays as an empty cell, and the
        // comma in the name does not split it.
        EXPECT_THAT(RowsOf(ReadSheetFile(path)[0]), ElementsAre(ElementsAre("고객명", "선택", "건수"),
                                                                ElementsAre("서울, 김", "", "1234"), ElementsAre("Lee", "", "7")));
    }

    // list.xls is a file by now, so nothing can be written below it. Write still returns true, as
    // the failure shows up only during the work and comes with the message.
    EXPECT_TRUE(window.m_export.Write(collected, path + "/below-a-file.xls"));
    EXPECT_TRUE(Until([&] { return !window.m_done.empty(); }));
    EXPECT_THAT(window.m_done, ElementsAre(FALSE));
}

TEST(SheetExport, AsksOverAWindowThatMayClose) {
    auto window = std::make_unique<ListWindow>();
    window->m_export.TellOutcome(FALSE);
    const auto shown = [](const char* text) {
        auto* const box = dynamic_cast<CESMessageBox*>(CWnd::GetActiveWindow());
        return box && box->GetDlgItemText(messageText).Find(text) >= 0 ? box : nullptr;
    };
    ASSERT_TRUE(Until([&] { return shown("엑셀파일 저장 실패"); }));
    CloseOpenDialogs();

    // The successful outcome is told in a call that stays open with its box. The timer destroys
    // the window, and with it the exporter, in the middle of that call, which must then return
    // without touching either.
    const TimerId timer = SetTimer(nullptr, 0, 20, [&](HWND, TimerId) {
        if (shown("엑셀파일 저장 완료")) window.reset();
    });
    window->m_export.TellOutcome(TRUE);
    KillTimer(nullptr, timer);
    EXPECT_FALSE(window);
}

TEST(SheetExport, OutlivesItsWindow) {
    const TemporaryFolder folder;
    const CString path = folder.Path("list.xls").c_str();
    {
        ListWindow window;
        // Enough rows that the window is likely to go while the file is still being written. The
        // file must be complete nevertheless: 30,000 rows and the head.
        window.m_export.Write({{{"순번"}}, std::vector<std::vector<CString>>(30'000, {"1"})}, path);
    }
    DeliverAll();
    EXPECT_EQ(ReadSheetFile(path)[0].rows.size(), 30'001u);
}

TEST(SheetExport, NamesFilesWithinTheDownloadFolder) {
    // Slashes and the colon become underscores. Without a slash the leading dots are just part of
    // a file name and do not lead out of the folder.
    EXPECT_TRUE(DownloadPath("../상담 1/2: 메모").Text().ends_with("/download/.._상담 1_2_ 메모.xls"));
}

}  // namespace
