#include "uibase/lists/ListPlace.h"

ListPlace::ListPlace(CGridworkMng& list)
    : m_list(list),
      m_top(list.GetBodyHideItem(GridworkGetBodyTopRow(list))),
      m_focused(list.GetBodyHideItem(GridworkGetBodyFocusRow(list))) {}

void ListPlace::Restore() const {
    if (const int top = RowOf(m_top); top >= 0) GridworkSetBodyTopRow(m_list, top);  // it focuses that row, too
    GridworkSetBodyFocusRow(m_list, RowOf(m_focused));
}

int ListPlace::RowOf(const CString& key) const {
    int row = key.IsEmpty() ? -1 : GridworkGetRowCount(m_list) - 1;
    while (row >= 0 && m_list.GetBodyHideItem(row) != key) --row;
    return row;
}
