#pragma once

#include "documents/BiffRecords.h"

// What every workbook holds beside its cells: it opens in one window with the usual fonts.
namespace looks {

// Places in the list of cell formats.
constexpr std::uint16_t numberFormat = 15, textFormat = 16;

void Begin(BiffRecords& records, bool isSheet);
void WriteWorkbook(BiffRecords& records);
void WriteWindow(BiffRecords& sheet, bool isShown);

}  // namespace looks
