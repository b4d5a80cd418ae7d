#include "uibase/lists/listeditems.h"

#include <cstdlib>

void AddListedItem(CGridworkMng& list, int item, const std::vector<CString>& texts) {
    const int row = GridworkAddBodyText(list, "", 0, 0);
    GridworkSetBodyHideItem(list, row, CString::Formatted("%d", item));
    for (int col = 0; col < static_cast<int>(texts.size()); ++col) GridworkSetBodyText(list, row, col + 1, texts[col], -1, 0);
}

int ListedItem(const CGridworkMng& list, int row) {
    return row >= 0 && row < GridworkGetRowCount(list) ? std::atoi(list.GetBodyHideItem(row)) : -1;
}

int RowOfItem(const CGridworkMng& list, int item) {
    int row = GridworkGetRowCount(list) - 1;
    while (row >= 0 && ListedItem(list, row) != item) --row;
    return row;
}

std::vector<int> TickedRows(const CGridworkMng& list) {
    std::vector<int> rows;
    for (int row = 0; row < GridworkGetRowCount(list); ++row)
        if (GridworkGetBodyIsChecked(list, row, 0)) rows.push_back(row);
    return rows;
}

void TickHeadAsAll(CGridworkMng& list) {
    const std::size_t ticked = TickedRows(list).size();
    const bool all = ticked > 0 && static_cast<int>(ticked) == GridworkGetRowCount(list);
    GridworkSetHeadCheckBox(list, GridworkGetHeadRowCount(list) - 1, 0, all);
    GridworkRedrawItems(list);
}
