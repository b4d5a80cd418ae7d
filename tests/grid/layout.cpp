/*
 * Checks where the layout puts columns, lines and merged head cells, on a PlainGrid instead of
 * through the exports. The tests set rates and rows, run CalcRowMetrics and LayoutColumns, and
 * compare widths, rectangles and hit tests in pixels. Rates and metrics only take effect with the
 * next layout call, so they are set first.
 */
#include "grid/painting/lines.h"
#include "tests/grid/PlainGrid.h"

#include <gtest/gtest.h>

namespace {

std::vector<int> Widths(const PlainGrid& grid) {
    std::vector<int> widths;
    for (int column = 0; column < grid.data.columns.Count(); ++column) widths.push_back(grid.data.columns.Find(column)->width);
    return widths;
}

void SetRates(PlainGrid& grid, std::vector<int> rates) {
    for (std::size_t column = 0; column < rates.size(); ++column)
        grid.data.columns.Find(static_cast<int>(column))->rate = rates[column];
}

// Turns a cell without a rectangle into an empty one, which the tests can check with IsRectEmpty.
CRect CellRect(const PlainGrid& grid, int row, int column) {
    CRect rect;
    return grid.layout.GetCellRect(row, column, rect) ? rect : CRect();
}

}  // namespace

TEST(GridColumns, FillTheWidthToThePixel) {
    // The last column takes what rounding leaves: of 402 pixels 401 are shared out, a quarter is
    // 100 and the last gets 101. Rates that add up to less than 100 are not stretched, so 50 and
    // 30 fill 160 of 200. Fixed columns fill all 1001 pixels.
    struct {
        bool fixed;
        int client;
        std::vector<int> rates;
        std::vector<int> widths;
    } const cases[] = {
        {false, 402, {25, 25, 25, 25}, {100, 100, 100, 101}},
        {false, 301, {33, 33, 34}, {99, 99, 102}},
        {false, 201, {50, 30}, {100, 60}},
        {false, 0, {50, 50}, {0, 0}},
        {true, 1001, {30, 30, 40}, {300, 300, 401}},
    };
    for (const auto& fitted : cases) {
        PlainGrid grid(1, static_cast<int>(fitted.rates.size()), {fitted.client, 200});
        SetRates(grid, fitted.rates);
        grid.layout.metrics.fixed = fitted.fixed;
        if (fitted.fixed)
            grid.layout.LayoutColumnsFixed(true);
        else
            grid.layout.LayoutColumns();
        EXPECT_EQ(Widths(grid), fitted.widths);
    }
}

TEST(GridColumns, ScrollSidewaysBesideTheFixedOnes) {
    PlainGrid grid(1, 4, {201, 200});
    SetRates(grid, {50, 50, 50, 50});
    grid.layout.fixedColumns = 1;
    grid.AddRow(false);
    grid.layout.CalcRowMetrics(true);
    grid.layout.LayoutColumns();
    // Each column is 100 wide. Column 2 starts at 200 and moves to 50, under the fixed column 0,
    // which keeps the first 100 pixels.
    grid.layout.ScrollToOffset(150);
    EXPECT_EQ(grid.layout.Offset(), 150);
    EXPECT_EQ(CellRect(grid, 0, 0).left, 1);
    EXPECT_EQ(CellRect(grid, 0, 2).left, 50);

    GridHit hit;
    EXPECT_TRUE(grid.layout.HitTest({70, 40}, hit));
    EXPECT_EQ(hit.column, 0) << "a fixed column covers what slid under it";
    EXPECT_EQ(grid.layout.BorderAt(100), 0);
    EXPECT_EQ(grid.layout.BorderAt(50), -1) << "covered, too";
    // The right edge of column 2 is at 300, less 150 for the scrolling.
    EXPECT_EQ(grid.layout.BorderAt(150), 2);
    grid.layout.SetColumnVisible(1, false);
    // Three columns of 100 are left in a window of 201, so the offset is pulled back to 99.
    EXPECT_EQ(grid.layout.Offset(), 99);
}

TEST(GridLines, StretchToFillTheWindow) {
    PlainGrid grid(1, 2);
    for (int row = 0; row < 30; ++row) grid.AddRow(false);
    grid.layout.CalcRowMetrics(true);
    EXPECT_EQ(grid.layout.metrics.rowsPerPage, 10);
    grid.layout.LayoutColumns();
    EXPECT_EQ(grid.layout.metrics.headRowHeight, 21);
    EXPECT_EQ(CellRect(grid, 0, 0).top, 22);
    // Rows 0 to 6 take one more pixel than the rest: 22 + 7 * 21 + 3 * 20 = 229.
    EXPECT_EQ(CellRect(grid, 6, 0).Height(), 21);
    EXPECT_EQ(CellRect(grid, 7, 0).Height(), 20);
    EXPECT_EQ(CellRect(grid, 9, 0).bottom, 229);
    EXPECT_TRUE(CellRect(grid, 10, 0).IsRectEmpty());
}

TEST(GridLines, KeepTheLastPageFull) {
    PlainGrid grid(1, 1);
    for (int row = 0; row < 30; ++row) grid.AddRow(false);
    grid.layout.CalcRowMetrics(true);
    struct {
        int row, top;
    } const cases[] = {{5, 5}, {20, 20}, {25, 20}, {-4, 0}, {1000, 20}};
    for (auto [row, top] : cases) {
        grid.layout.SetTopRow(row);
        EXPECT_EQ(grid.layout.TopRow(), top);
    }
    // The last case left the top row at 20. With 29 rows a full page starts at 19, so deleting
    // must pull it back.
    grid.DeleteRows(29, 1, false);
    EXPECT_EQ(grid.layout.TopRow(), 19);
}

TEST(GridLines, BeginWithoutTheBlankThatATextIsBrokenAt) {
    CDC dc;
    dc.CreateCompatibleDC(nullptr);
    // The width fits the first word exactly, so the blank has to go at the break instead of
    // opening the second line.
    EXPECT_EQ(Wrapped(dc, "통화 메모", dc.GetTextExtent("통화").cx), "통화\n메모");
}

TEST(GridHead, AnswersForItsMergedCells) {
    PlainGrid grid(2, 4, {401, 300});
    SetRates(grid, {25, 25, 25, 25});
    grid.data.head.MergeCells(0, 0, 1, 2);
    grid.data.head.MergeCells(0, 1, 0, 0);
    // Reaches past the two head rows and four columns; column 3 must still answer as itself.
    grid.data.head.MergeCells(0, 7, 3, 9);
    grid.layout.CalcRowMetrics(true);
    grid.layout.LayoutColumns();
    const int height = grid.layout.metrics.headRowHeight;

    // Columns are 100 wide. A point at 250 in the upper row belongs to the cell merged over
    // columns 1 and 2 and answers 1, but one row lower it answers 2.
    struct {
        CPoint point;
        int headRow, column;
    } const cases[] = {{{250, 2}, 0, 1}, {{250, height + 2}, 1, 2}, {{50, height + 2}, 0, 0}, {{350, 2}, 0, 3}};
    for (const auto& place : cases) {
        GridHit hit;
        EXPECT_TRUE(grid.layout.HitTest(place.point, hit));
        EXPECT_EQ(hit.headRow, place.headRow);
        EXPECT_EQ(hit.column, place.column);
    }
    GridHit outside;
    // A width of 401 ends at pixel 400.
    EXPECT_FALSE(grid.layout.HitTest({401, 2}, outside));
}
