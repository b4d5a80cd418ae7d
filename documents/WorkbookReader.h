#pragma once

#include "documents/BiffReader.h"
#include "documents/numbertext.h"
#include "documents/sheetfile.h"

// Turns the records of a workbook, which may come from anybody, into its sheets.
class WorkbookReader {
public:
    explicit WorkbookReader(std::string_view records);  // or a SheetError

    std::vector<Sheet> TakeSheets() { return std::move(m_sheets); }

private:
    struct Cell {
        std::uint16_t row, column, format;
    };

    void ReadOverview(std::string_view records);
    void ReadSharedTexts(BiffReader& record);
    void ReadNumberLook(BiffReader& record);
    void ReadSheetName(BiffReader& record);
    void ReadSheet(std::string_view records, Sheet& sheet);
    void Put(Sheet& sheet, const Cell& cell, CString text);
    CString TextOf(const Cell& cell, BiffReader& record) const;
    CString ResultOf(const Cell& formula, std::uint64_t result) const;
    CString NumberOf(const Cell& cell, double number) const;

    BiffReader::Texts m_form = BiffReader::Texts::Unicode;
    bool m_isSince1904 = false;
    std::vector<CString> m_sharedTexts;
    std::map<std::uint16_t, NumberLook> m_looks;  // by the numbers of their patterns
    std::vector<std::uint16_t> m_formats;         // the patterns' numbers, by the numbers of the cells' formats
    std::vector<Sheet> m_sheets;
    std::map<std::size_t, std::size_t> m_places;  // where each of them begins
    std::size_t m_textSize = 0;
};
