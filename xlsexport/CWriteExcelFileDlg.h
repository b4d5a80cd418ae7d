#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/export/SheetExport.h"

// Saves a table as a spreadsheet where the user wants it.
class CWriteExcelFileDlg : public CESBaseDlgEx {
public:
    CWriteExcelFileDlg(const char* title, const char* fileName, SheetTable table);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void ChooseFolder();
    void Save();
    void OnSaved(WPARAM isWritten, LPARAM);
    void ShowProgress(bool isWriting, int rows);

    const CString m_fileName;
    const SheetTable m_table;
    CString m_suffix;  // the day on which the window was opened
    SheetExport m_export{*this};
};
