#pragma once

#include "uibase/dialog/CGridworkMng.h"

// Lists whose rows the user ticks in their first column. The window keeps the items in a vector of its own and names them by their
// index there, since rows move when they are sorted.

void AddListedItem(CGridworkMng& list, int item, const std::vector<CString>& texts);  // from the second column on
int ListedItem(const CGridworkMng& list, int row);                                    // -1: there is no such row
int RowOfItem(const CGridworkMng& list, int item);                                    // -1: it isn't listed
std::vector<int> TickedRows(const CGridworkMng& list);
void TickHeadAsAll(CGridworkMng& list);  // after a click on a row
