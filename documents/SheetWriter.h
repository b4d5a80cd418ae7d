#pragma once

#include "documents/SharedTexts.h"
#include "documents/sheetfile.h"

// Turns a table into the records of a workbook.
class SheetWriter {
public:
    explicit SheetWriter(const SheetTable& table);

    const std::string& Records() const { return m_workbook.Bytes(); }

private:
    BiffRecords SheetFrom(std::size_t firstRow);
    void WriteColumnWidths(BiffRecords& sheet) const;
    void WriteRow(BiffRecords& sheet, int place, const std::vector<CString>& cells);
    void WriteText(BiffRecords& sheet, int row, std::size_t column, const CString& text);
    void WriteWorkbook(const std::vector<BiffRecords>& sheets);

    const SheetTable& m_table;
    std::vector<std::size_t> m_widths;  // in bytes of the longest text
    SharedTexts m_texts;
    BiffRecords m_workbook;
};
