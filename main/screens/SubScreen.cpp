#include "main/screens/SubScreen.h"

#include "main/functions/FunctionMenu.h"

const MessageTable& SubScreen::Table() {
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_GRID_RCLICK, list, &SubScreen::OnRowMenu)
                                          .On(WM_GRID_DBLCLK, list, &SubScreen::OnDoubleClicked);
    return table;
}

void SubScreen::OnRowMenu(GridCell cell) {
    if (cell.row < 0) return;
    GridworkSetBodyFocusRow(List(), cell.row);
    ShowFunctionMenu(m_main, OnCaller, GetCursorPos(), CallerAt(cell.row));
}

void SubScreen::OnDoubleClicked(GridCell cell) {
    if (cell.row < 0) return;
    for (const FunctionGroup& group : FunctionsAt(OnDoubleClick)) return group.functions.front().open(m_main, CallerAt(cell.row));
}
