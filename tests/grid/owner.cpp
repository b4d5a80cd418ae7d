/*
 * Checks CGridworkMng in a real dialog, first the window it creates, then the rows it fills. Form
 * describes a dialog whose placeholder stands between two edit fields, OpenDialog keeps it open
 * for one test, and Create puts the grid in the placeholder's position. The second test describes
 * columns by a GridForm and cuts their values out of fixed-width call records.
 */
#include "platform/controls/standard.h"
#include "platform/window/CDialog.h"
#include "uibase/dialog/CGridworkMng.h"

#include <gtest/gtest.h>

namespace {

constexpr int before = 1, gridId = 2, behind = 3;

DialogTemplate Form(DWORD style, bool hidden) {
    return {.title = "",
            .cx = 200,
            .cy = 100,
            .items = {{"Edit", "", before, 0, 0, 50, 12},
                      {"Static", "", gridId, 0, 20, 200, 60, style, 0, hidden},
                      {"Edit", "", behind, 0, 85, 50, 12}}};
}

// Opens the dialog for as long as the object lives, so a failed ASSERT that leaves the test early
// still destroys the window.
struct OpenDialog : CDialog {
    explicit OpenDialog(const DialogTemplate& form) : CDialog(form) { Create(); }
    ~OpenDialog() override { DestroyWindow(); }
};

// Two calls: a number, a name, how long, and a key.
namespace call {
// Start and length. The name's 8 hold three syllables at two each and two blanks; in the first
// call "001234" follows as the seconds and "0001" as the key.
constexpr Field number{0, 11}, name{11, 8}, seconds{19, 6}, key{25, 4};
}
constexpr const char* Calls[] = {"01012345678홍길동  0012340001", "0212345678 김민준  0000050002"};

}  // namespace

TEST(GridOwnerClass, PutsTheGridWhereItsPlaceholderWas) {
    const struct {
        DWORD style;
        bool hidden;
    } cases[] = {{WS_TABSTOP, false}, {0, true}};
    for (const auto& placeholder : cases) {
        const DialogTemplate form = Form(placeholder.style, placeholder.hidden);
        OpenDialog dialog(form);
        // Taken before Create, since afterwards the same id finds the grid.
        const CRect place = dialog.GetDlgItem(gridId)->GetWindowRect();
        CGridworkMng grid;
        ASSERT_TRUE(grid.Create(gridId, &dialog, 1, 3));
        const CWnd* window = grid;
        EXPECT_EQ(dialog.GetDlgItem(gridId), window);
        EXPECT_EQ(window->GetWindowRect(), place);
        EXPECT_EQ(window->GetStyle() & WS_TABSTOP, placeholder.style);
        EXPECT_EQ(!(window->GetStyle() & WS_VISIBLE), placeholder.hidden);
        // The grid must also stand between the same neighbours, as their order decides where the
        // Tab key goes.
        EXPECT_EQ(window->GetWindow(GW_HWNDPREV)->GetDlgCtrlID(), before);
        EXPECT_EQ(window->GetWindow(GW_HWNDNEXT)->GetDlgCtrlID(), behind);
        // No item has the id 99, so there is no place for a grid.
        EXPECT_FALSE(grid.Create(99, &dialog, 1, 3));
    }
}

TEST(GridOwnerClass, FillsRowsByItsColumns) {
    const DialogTemplate form = Form(0, false);
    OpenDialog dialog(form);
    CGridworkMng grid;
    // A column takes its value from a field with a type or from a function of the row. The flag is
    // set for calls of more than 60 seconds, which holds for 1234 and not for 5.
    grid.Create(
        gridId, &dialog,
        GridForm{
            .columns = {{.head = "전화번호", .rate = 40, .field = call::number, .type = FieldPhoneNumber},
                        {.head = "고객명", .rate = 30, .value = [](const TrRow& row) { return row.Text(call::name) + "님"; }},
                        {.head = "통화시간", .rate = 30, .field = call::seconds, .type = FieldNumber, .sort = ColumnSort::Numbers},
                        {.kind = ColumnKind::Flag,
                         .value = [](const TrRow& row) { return GridValue::Check(row.Number(call::seconds) > 60); }}},
            .hiddenItem = [](const TrRow& row) { return row.Text(call::key); }});
    grid.AddRows({TrRow(Calls[0]), TrRow(Calls[1])});
    EXPECT_EQ(grid.GetHeadData(0, 1), "고객명");
    EXPECT_EQ(grid.GetItemData(0, 0), "010-1234-5678");
    EXPECT_EQ(grid.GetItemData(1, 0), "02-1234-5678");
    EXPECT_EQ(grid.GetItemData(0, 1), "홍길동님");
    EXPECT_EQ(grid.GetItemData(0, 2), "1234");
    // The cell's plain value has no separator; passing true asks for the text as formatted.
    EXPECT_EQ(grid.GetItemData(0, 2, true), "1,234");
    EXPECT_EQ(GridworkGetBodyIsChecked(grid, 0, 3), 1);
    EXPECT_EQ(GridworkGetBodyIsChecked(grid, 1, 3), 0);
    EXPECT_FALSE(GridworkGetColumnVisible(grid, 3));
    EXPECT_EQ(grid.GetBodyHideItem(1), "0002");
    // Filling a row again must replace its hidden key too, not just the visible cells.
    grid.SetRow(0, TrRow(Calls[1]));
    EXPECT_EQ(grid.GetBodyHideItem(0), "0002");
}
