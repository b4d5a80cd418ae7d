#include "uibase/export/SheetExport.h"

#include "common/paths.h"
#include "platform/system/shell.h"
#include "uibase/messagebox/messages.h"

bool SheetExport::Write(SheetTable table, const CString& path) {
    if (IsWriting() || table.rows.empty()) return false;
    m_folder = GetPathDir(path);
    m_errands.Run(
        [table = std::move(table), path](const StopSignal&) {
            try {
                CreateDirectoryTree(GetPathDir(path));
                WriteSheetFile(path, table);
                return true;
            } catch (const SheetError&) {
                return false;
            }
        },
        [window = m_window.m_hWnd](bool isWritten) { ::PostMessage(window, WM_EXPORT_DONE, isWritten); });
    return true;
}

// The window may be closed while it asks.
void SheetExport::TellOutcome(WPARAM isWritten) {
    if (!isWritten) {
        ShowMessage(0, m_what + " 저장 실패", nullptr, "", MB_OK);
        return;
    }
    const CString folder = m_folder;
    if (Confirms(m_window, m_what + " 저장 완료\r\n\r\n저장 폴더 열기(예), 종료(아니요)\r\n")) OpenFile(folder);
}

CString AskSheetPath(CWnd& window, const CString& name) {
    return AskFileToSave(&window, {.title = name + " 저장",
                                   .filter = "xls Files (*.xls)|*.xls|All Files (*.*)|*.*|",
                                   .name = name + "_" + GetTodayText(),
                                   .defaultExtension = "xls"});
}
