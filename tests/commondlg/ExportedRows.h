/*
 * Presses a window's export button while the export path points to a temporary folder, waits for
 * the closing message and reads the sheet that was written. The old path is put back before the
 * result is looked at, so both ways out leave it as it was. The rows are in memory before the
 * folder is removed.
 */
#pragma once

#include "platform/text/codepage.h"
#include "store/Ledgerbase.h"
#include "tests/support/BoxReader.h"
#include "tests/support/messages.h"
#include "tests/support/sheets.h"
#include "tests/support/TemporaryFolder.h"

// What a window's export button writes, its heads first. None: it has told the user something else than success.
inline std::vector<std::vector<CString>> ExportedRows(CWnd& window) {
    constexpr WPARAM exportButton = 4147;
    const TemporaryFolder folder;
    CString before;
    ESPATHGetExecPath(before);
    ESPATHSetExecPath(folder.Path("").c_str());
    // No declines what the window may ask; the texts are kept to tell how it ended.
    BoxReader boxes(BoxReader::No);
    window.SendMessage(WM_BUTTON_CLICK, exportButton);
    // The first box only says that saving goes on, so the wait passes over it to the next one.
    Until([&] { return !boxes.texts.empty() && boxes.texts.back() != "엑셀파일을 저장합니다."; });
    ESPATHSetExecPath(before);

    for (const auto& file : std::filesystem::recursive_directory_iterator(folder.Path("")))
        if (file.is_regular_file() && boxes.texts.back().Find("저장 완료") >= 0)
            return RowsOf(ReadSheetFile(CString(Cp949FromUtf8(file.path().string()))).front());
    return {};
}
