#pragma once

#include "common/Errands.h"
#include "documents/sheetfile.h"

class CGridworkMng;
class TrRow;

constexpr UINT WM_EXPORT_DONE = 0x2410;  // wParam 1: the file is written, 0: it isn't

// Saves what a window lists as a spreadsheet. The window has its whole table at hand and goes on meanwhile:
//     m_export.Write(SheetOf(m_list), DownloadPath("문자수신거부_" + GetTodayText()));
// Its table of messages has .On(WM_EXPORT_DONE, &C::OnExportDone), which calls
//     m_export.TellOutcome(isWritten);
class SheetExport {
public:
    explicit SheetExport(CWnd& window, CString what = "엑셀파일") : m_window(window), m_what(std::move(what)) {}

    bool Write(SheetTable table, const CString& path);        // false: there are no rows, or the last ones are still being written
    void Fail() { m_window.PostMessage(WM_EXPORT_DONE, 0); }  // what it would write isn't all there
    bool IsWriting() const { return m_errands.IsBusy(); }
    void TellOutcome(WPARAM isWritten);  // tells the user how it went, and offers to open the folder

private:
    CWnd& m_window;
    CString m_what;
    CString m_folder;
    Errands m_errands;
};

// What a list shows: the texts of its visible columns, numbers without their commas.
SheetTable SheetOf(const CGridworkMng& list);
// The same columns without a row, and rows of replies as the list would show them: for what a window collects page by page.
SheetTable SheetHeadsOf(const CGridworkMng& list);
void AddRows(SheetTable& table, const CGridworkMng& list, const std::vector<TrRow>& rows);

// A new workbook of this name in the user's download folder, beside any that have it.
CString DownloadPath(CString name);
// Asks the user where to save it. Empty: cancelled.
CString AskSheetPath(CWnd& window, const CString& name);
