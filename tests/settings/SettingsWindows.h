#pragma once

#include "settings/window/CESSetupMain.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/windows.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/lists/EditedListDialog.h"

#include <gtest/gtest.h>

// The settings of a user who is logged in at the operator's server.
class SettingsWindows : public testing::Test {
protected:
    SettingsWindows() { LoadUserEnvInfo(LoggedInUser::id, ""); }
    ~SettingsWindows() override { CloseOpenDialogs(); }

    // The page of a window that has just been opened.
    template <class Page>
    Page* OpenPage() {
        CloseOpenDialogs();
        CWnd* window = OpenDialog<CESSetupMain>();
        for (int item = CESSetupMain::FirstPage;; ++item)
            if (auto* page = dynamic_cast<Page*>(window->GetDlgItem(item))) return page;
    }
    static void Tick(CWnd* list, int row) { GridworkSetBodyCheckBox(list, row, 0, 1, 0); }
    static void AddRow(CWnd* list, int column) {
        list->GetParent()->SendMessage(WM_GRID_HEADCLICK, static_cast<WPARAM>(list->GetDlgCtrlID()), PackCell(0, column));
    }

    LoggedInUser user;
};
