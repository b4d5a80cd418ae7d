#pragma once

#include "tests/support/BoxReader.h"
#include "tests/support/LoggedInUser.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/opendialogs.h"

#include <gtest/gtest.h>

// Windows of the administration, used by their controls.
class AdminWindows : public testing::Test {
protected:
    ~AdminWindows() override { CloseOpenDialogs(); }

    static void Press(CWnd& window, int button) { window.SendMessage(WM_BUTTON_CLICK, static_cast<WPARAM>(button)); }
    static void Click(CWnd& window, int grid, int row, int column = 1) {
        window.SendMessage(WM_GRID_CELLCLICK, static_cast<WPARAM>(grid), PackCell(row, column));
    }
    static void Tick(CWnd& window, int grid, int row) {
        GridworkSetBodyCheckBox(window.GetDlgItem(grid), row, 0, 1, 0);
        Click(window, grid, row, 0);
    }
    static void Type(CWnd& window, int field, const char* text) { EditSetWindowText(window.GetDlgItem(field), text, 0); }
    static void TypeCell(CWnd& window, int grid, int row, int column, const char* text) {
        GridworkSetBodyText(window.GetDlgItem(grid), row, column, text, -1, 0);
        window.SendMessage(WM_GRID_EDITEND, static_cast<WPARAM>(grid), PackCell(row, column));
    }
    static void Choose(CWnd& window, int grid, int row, int column, const char* code) {
        GridworkSetBodyComboHideSel(window.GetDlgItem(grid), row, column, code);
        window.SendMessage(WM_GRID_COMBOSELECT, static_cast<WPARAM>(grid), PackCell(row, column));
    }
    static int Rows(CWnd& window, int grid) { return GridworkGetRowCount(window.GetDlgItem(grid)); }
    static CString Cell(CWnd& window, int grid, int row, int column) {
        CString text;
        GridworkGetItemData(window.GetDlgItem(grid), row, column, &text);
        return text;
    }
    static CString Text(CWnd& window, int field) {
        CString text;
        EditGetEditText(window.GetDlgItem(field), &text);
        return text;
    }
    // What the user is told after pressing a button, until the last of it begins like this.
    static std::vector<CString> Told(CWnd& window, int button, const char* last, BoxReader::Button answer = BoxReader::Yes) {
        BoxReader boxes(answer);
        Press(window, button);
        EXPECT_TRUE(Until([&] { return !boxes.texts.empty() && boxes.texts.back().Find(last) == 0; })) << last;
        return boxes.texts;
    }
};

class StaffWindows : public AdminWindows {
protected:
    LoggedInUser user{LoggedInUser::OperatorsStaff};
};
