#pragma once

#include "controls/edit/Typefield.h"
#include "controls/label/Captionkit.h"
#include "grid/Gridwork.h"
#include "tests/support/BoxReader.h"

#include <gtest/gtest.h>

// A window's controls, used and read by their numbers.

// Presses a button without waiting for what the user is told, as Press does.
inline void Click(CWnd& window, int button) {
    window.SendMessage(WM_BUTTON_CLICK, static_cast<WPARAM>(button));
}

inline CString FieldContent(const CWnd& window, int field) {
    CString text;
    EditGetEditText(window.GetDlgItem(field), &text);
    return text;
}

inline CString LabelText(const CWnd& window, int label) {
    CString text;
    LabelGetText(window.GetDlgItem(label), &text);
    return text;
}

inline void TypeInto(const CWnd& window, int field, const char* text) {
    EditSetWindowText(window.GetDlgItem(field), text, 0);
}

// Lists, by themselves or as controls of their window.

inline CString CellText(CWnd* list, int row, int column) {
    CString text;
    GridworkGetItemData(list, row, column, &text);
    return text;
}
inline CString CellText(const CWnd& window, int grid, int row, int column) {
    return CellText(window.GetDlgItem(grid), row, column);
}

inline int RowCount(const CWnd& window, int grid) {
    return GridworkGetRowCount(window.GetDlgItem(grid));
}

// Waits until a list has that many rows.
inline bool HasRows(CWnd* list, int count) {
    return Until([=] { return GridworkGetRowCount(list) == count; });
}
inline bool HasRows(const CWnd& window, int grid, int count) {
    return Until([&] { return GridworkGetRowCount(window.GetDlgItem(grid)) == count; });  // a page may make its list anew
}

inline void ClickCell(CWnd& window, int grid, int row, int column = 1) {
    window.SendMessage(WM_GRID_CELLCLICK, static_cast<WPARAM>(grid), PackCell(row, column));
}

inline void TickRow(CWnd& window, int grid, int row) {
    GridworkSetBodyCheckBox(window.GetDlgItem(grid), row, 0, 1, 0);
    ClickCell(window, grid, row, 0);
}

inline void TypeIntoCell(CWnd* list, int row, int column, const char* text) {
    GridworkSetBodyText(list, row, column, text, -1, 0);
    list->GetParent()->SendMessage(WM_GRID_EDITEND, static_cast<WPARAM>(list->GetDlgCtrlID()), PackCell(row, column));
}

inline void ChooseInCell(CWnd& window, int grid, int row, int column, const char* code) {
    GridworkSetBodyComboHideSel(window.GetDlgItem(grid), row, column, code);
    window.SendMessage(WM_GRID_COMBOSELECT, static_cast<WPARAM>(grid), PackCell(row, column));
}

// What the user is told after a click on a button, until the last of it begins like this.
inline std::vector<CString> Told(CWnd& window, int button, const char* last, BoxReader::Button answer = BoxReader::Yes) {
    BoxReader boxes(answer);
    Click(window, button);
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty() && boxes.texts.back().Find(last) == 0; })) << last;
    return boxes.texts;
}
