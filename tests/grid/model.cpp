/*
 * Checks the rows, cells and focus of a PlainGrid: sorting, colour bands, moving, changing and
 * finding. The tests call the grid's methods, then compare its texts or look into its data, where
 * rows and columns are found by index. The focus test also reads the log of messages that the grid
 * sent.
 */
#include "tests/grid/PlainGrid.h"

#include <gtest/gtest.h>

TEST(GridSort, PutsEmptyTextsLastAndReadsNumbersWithSeparators) {
    // Upwards, empty texts come last in either kind of sort, but in the downward numeric one the
    // empty text stands between 999 and -3. Texts put capitals before small letters, and 10 before
    // 2. Read as numbers, "nan" and "inf" both sort below 1 and keep their order in both
    // directions.
    struct {
        std::vector<const char*> texts;
        bool numeric;
        const char* ascending;
        const char* descending;
    } const cases[] = {
        {{"b", "", "a"}, false, "a b ", "b a "},
        {{"1,200", "999", "", "-3"}, true, "-3 999 1,200 ", "1,200 999  -3"},
        {{"abc", "가", "ab", "Z"}, false, "Z ab abc 가", "가 abc ab Z"},
        {{"same-start-2", "same-start-10", "same-start"},
         false,
         "same-start same-start-10 same-start-2",
         "same-start-2 same-start-10 same-start"},
        {{"nan", "2", "inf", "1"}, true, "nan inf 1 2", "2 1 nan inf"},
    };
    for (const auto& sorted : cases) {
        PlainGrid grid(1, 1);
        grid.AddRows(sorted.texts);
        grid.SortRows(0, sorted.numeric, false);
        EXPECT_EQ(grid.Texts(), sorted.ascending);
        // Sorts the result of the first sort, not the original order, which matters for rows that
        // compare equal.
        grid.SortRows(0, sorted.numeric, true);
        EXPECT_EQ(grid.Texts(), sorted.descending);
    }
}

TEST(GridSort, ComparesFurtherKeysAndKeepsTheOrderOfEqualRows) {
    PlainGrid grid(1, 3);
    const char* const rows[][3] = {{"x", "10", "first"}, {"x", "9", "second"}, {"a", "1", "third"}, {"x", "10", "fourth"}};
    for (auto& texts : rows) {
        int row = grid.AddRow(false);
        for (int column = 0; column < 3; ++column) grid.SetCellText(row, column, texts[column], 0);
    }
    // The three rows with x are told apart by column 1, where 9 comes before 10. "first" and
    // "fourth" agree in both columns and stay as they were added.
    grid.data.columns.Find(0)->sortSubKeys = {{1, true}};
    grid.SortRows(0, false, false);
    EXPECT_EQ(grid.Texts(2), "third second first fourth");
}

TEST(GridSort, TakesManyEqualRows) {
    PlainGrid grid(1, 1);
    for (int i = 0; i < 200'000; ++i) grid.SetCellText(grid.AddRow(false), 0, i % 3 ? "성공" : "실패", 0);
    grid.SortRows(0, false, false);
    // Every third row, beginning with 0, has the text that sorts later. That is 66,667 of the
    // 200,000, so the first of them follows 133,333 others.
    EXPECT_EQ(grid.data.rows.FindFirst(0, 0, "실패", false), 133'333);
}

TEST(GridRows, KeepTheirBandWhenOthersComeOrGoAtTheTop) {
    PlainGrid grid(1, 1);
    grid.data.bands.SetPeriod(2);
    grid.AddRows({"a", "b", "c", "d", "e"});
    std::vector<bool> before, after;
    for (int row = 0; row < 5; ++row) before.push_back(grid.data.bands.IsSecond(row));
    grid.InsertRow(0, false);
    // After the insertion each old row is one further down, hence row + 1; its band must not have
    // changed.
    for (int row = 0; row < 5; ++row) after.push_back(grid.data.bands.IsSecond(row + 1));
    EXPECT_EQ(after, before);
    grid.DeleteRows(0, 1, false);
    for (int row = 0; row < 5; ++row) EXPECT_EQ(grid.data.bands.IsSecond(row), before[row]);
}

TEST(GridRows, TakeTheFocusAlong) {
    PlainGrid grid(1, 1);
    grid.AddRows({"a", "b", "c", "d", "e", "f"});
    grid.focus.column = 0;
    grid.tellsFocusRow = true;
    // Empties the log as it reads it, so each check sees only what was sent since the one before.
    const auto told = [&] { return std::exchange(grid.told, {}); };
    const auto newFocus = [](int row) { return std::vector<std::pair<UINT, LPARAM>>{{WM_GRID_FOCUSROW, PackCell(row, 0)}}; };

    grid.SetFocusRow(4);
    EXPECT_EQ(told(), newFocus(4));
    // Row 5 is below the focus at 4, so neither call moves it and nothing may be sent.
    grid.InsertRow(5, false);
    grid.DeleteRows(5, 1, false);
    EXPECT_TRUE(told().empty());
    grid.InsertRow(4, false);
    EXPECT_EQ(told(), newFocus(5));
    // Three rows above go, and the focus falls from 5 to 2.
    grid.DeleteRows(0, 3, false);
    EXPECT_EQ(told(), newFocus(2));
    EXPECT_TRUE(grid.MoveFocusRowUp());
    EXPECT_EQ(told(), newFocus(1));
    // The focused row 1 is itself deleted. The focus is cleared and does not pass to a neighbour,
    // so there is nothing to move down.
    grid.DeleteRows(0, 2, false);
    EXPECT_EQ(grid.focus.row, -1);
    EXPECT_FALSE(grid.MoveFocusRowDown());

    grid.SetFocusRow(1);
    // Only two rows are left, so a count of 5 must stop at the end.
    grid.DeleteRows(0, 5, false);
    EXPECT_EQ(grid.focus.row, -1);
    EXPECT_EQ(grid.focus.column, -1);
    EXPECT_EQ(grid.data.rows.Count(), 0);
}

TEST(GridRows, LeaveTheirBackColoursBehindWhenMoved) {
    PlainGrid grid(1, 1);
    grid.AddRows({"a", "b", "c"});
    grid.data.rows.Find(0, 0)->OwnExtras().back = RGB(255, 0, 0);
    grid.SetFocusRow(0);
    EXPECT_TRUE(grid.MoveFocusRowDown());
    EXPECT_EQ(grid.Texts(), "b a c");
    // The colour stays with the place in row 0 while the text "a" moves on to row 1, which keeps
    // having no colour.
    EXPECT_EQ(grid.data.rows.Find(0, 0)->Extras().back, RGB(255, 0, 0));
    EXPECT_EQ(grid.data.rows.Find(1, 0)->Extras().back, CLR_NONE);
    EXPECT_EQ(grid.focus.row, 1);
}

TEST(GridCells, ChangeOnlyWhenTheyGetSomethingNew) {
    PlainGrid grid(1, 3);
    grid.AddRow(false);
    EXPECT_TRUE(grid.SetCellText(0, 0, "text", 0));
    EXPECT_FALSE(grid.SetCellText(0, 0, "text", 0));
    EXPECT_TRUE(grid.SetCellText(0, 0, "text", 1));

    grid.data.columns.Find(1)->edit.password = true;
    EXPECT_TRUE(grid.SetCellText(0, 1, std::string(60, 'x'), 0));
    // The cell shows 50 stars at most, so neither the length nor the content can be told from its
    // text.
    EXPECT_EQ(grid.data.rows.Find(0, 1)->text, std::string(50, '*'));
    EXPECT_EQ(grid.GetCellData(0, 1), std::string(60, 'x'));
    // The shown text is the same 50 stars as before, so the comparison has to be with the real
    // password.
    EXPECT_TRUE(grid.SetCellText(0, 1, std::string(50, '*'), 0)) << "a password of stars is a new one";

    grid.SetCellText(0, 2, "kept", 0);
    grid.data.columns.Find(2)->kind = CellKind::CheckBox;
    // In a check box column the call sets the check and leaves the text that was there.
    EXPECT_TRUE(grid.SetCellText(0, 2, "", 0, 1));
    EXPECT_EQ(grid.data.rows.Find(0, 2)->text, "kept");
    EXPECT_EQ(grid.data.rows.Find(0, 2)->check, 1);

    EXPECT_FALSE(grid.SetCellText(1, 0, "outside", 0));
    EXPECT_FALSE(grid.SetCellText(0, -1, "outside", 0));
}

TEST(GridCells, AreFoundFromEitherEnd) {
    PlainGrid grid(1, 1);
    grid.AddRows({"7", "1,200", "7", "x"});
    EXPECT_EQ(grid.data.rows.FindFirst(0, 0, "7", false), 0);
    EXPECT_EQ(grid.data.rows.FindFirst(1, 0, "7", false), 2);
    EXPECT_EQ(grid.data.rows.FindLast(0, 0, "7", false), 2);
    // The first argument is the lowest row to look at, also when searching from the end: row 3
    // holds "x", so the 7 in row 2 is out of reach.
    EXPECT_EQ(grid.data.rows.FindLast(3, 0, "7", false), -1);
    EXPECT_EQ(grid.data.rows.FindFirst(0, 0, "1200", true), 1);
    EXPECT_EQ(grid.data.rows.FindFirst(0, 0, "1200", false), -1);
    EXPECT_EQ(grid.data.rows.FindFirst(4, 0, "7", false), -1);
    EXPECT_EQ(grid.data.rows.FindFirst(-5, 9, "7", false), -1);
}
