/*
 * Works the call page through real pointer and keyboard input and reads the result back from its
 * grids. The fixture creates the page, brings it to the front and keeps its list of calls. A test
 * turns cells into screen points, acts on them, and then polls with Until, because input arrives
 * some time after it was made.
 */
#include "tests/support/RealInput.h"
#include "tests/grid/CallRecordsPage.h"

#include <gtest/gtest.h>

// What a user does with a list of calls, with the screen's own pointer and keyboard.
class CallRecords : public testing::Test {
protected:
    CallRecords() {
        page.Create();
        calls = page.m_calls;
        page.ShowWindow(SW_SHOW);
        page.SetForegroundWindow();
        // Keystrokes go to the foreground window, so the page has to be there before a test types.
        EXPECT_TRUE(Until([&] { return CWnd::GetForegroundWindow() == &page; }));
    }
    ~CallRecords() override { page.DestroyWindow(); }

    // The grid gives the rectangle in its own client coordinates, while the pointer moves in those
    // of the screen.
    CPoint Cell(CWnd* grid, int row, int position) {
        CRect cell;
        EXPECT_TRUE(GridworkGetBodyCellRect(grid, row, position, &cell));
        CPoint centre = cell.CenterPoint();
        grid->ClientToScreen(centre);
        return centre;
    }
    void Drag(CPoint from, CPoint to) {
        user.MoveTo(from);
        user.Press();
        // The grid sees a pointer on its way and not one jump. From x 100 to 130 the stops are
        // 103, 106 and so on, and step 10 lands exactly on the target.
        for (int step = 1; step <= 10; ++step)
            user.MoveTo({from.x + (to.x - from.x) * step / 10, from.y + (to.y - from.y) * step / 10});
        user.Release();
    }

    CallRecordsPage page;
    CWnd* calls;
    RealInput user;
};

TEST_F(CallRecords, TypesANoteAndChoosesAResult) {
    constexpr int note = 6, result = 7;
    user.Click(Cell(calls, 2, note));
    // The focus on a child of the grid shows that the cell is open for typing.
    ASSERT_TRUE(Until([&] { return CWnd::GetFocus() && CWnd::GetFocus()->GetParent() == calls; }));
    user.Type("a");
    user.Type("b");
    user.Type("Tab");
    EXPECT_TRUE(Until([&] { return page.m_calls.GetItemData(2, note) == "ab"; }));
    ASSERT_TRUE(Until([&] { return CWnd::GetFocus() && calls->IsChild(CWnd::GetFocus()); }));
    const CString before = page.m_calls.GetItemData(2, result);
    user.Type("Down");
    user.Type("Up");
    user.Type("Return");
    EXPECT_TRUE(Until([&] { return page.m_calls.GetItemData(2, result) != before; }));
}

TEST_F(CallRecords, DragsARowToAnotherPlace) {
    constexpr int name = 4, key = 10;
    // Column 10 identifies the row, so it can be recognised in its new place.
    const CString dragged = page.m_calls.GetItemData(1, key);
    Drag(Cell(calls, 1, name), Cell(calls, 5, name));
    EXPECT_TRUE(Until([&] { return page.m_calls.GetItemData(5, key) == dragged; }));
    // Messages still waiting are handled first, or a late click could change the text after the
    // check.
    DeliverAll();
    EXPECT_EQ(page.GetDlgItemText(1029).Left(6), "0x8590") << "a drag is no click on the row that stands there now";
}

TEST_F(CallRecords, SortsAndWidensByTheHead) {
    constexpr int number = 3, seconds = 5;
    CRect cell;
    GridworkGetBodyCellRect(calls, 0, seconds, &cell);
    CPoint head(cell.left + 20, cell.top - 12), border(cell.right, cell.top - 12);
    calls->ClientToScreen(head);
    calls->ClientToScreen(border);
    // Gives the click on the head a known order to start from.
    GridworkSetBodySort(calls, seconds, 1, 0);
    user.Click(head);
    EXPECT_TRUE(Until([&] { return page.m_calls.GetItemData(0, seconds).GetLength() == 4; }));

    Drag(border, {border.x - 30, border.y});
    EXPECT_TRUE(Until([&] {
        CRect narrower;
        GridworkGetBodyCellRect(calls, 0, seconds, &narrower);
        return narrower.right == cell.right - 30;
    }));
    EXPECT_EQ(page.m_calls.GetItemData(0, number).GetLength(), 13);
}

TEST_F(CallRecords, MovesAColumnByItsHead) {
    CWnd* const queue = page.m_queue;
    const auto head = [&](int position) {
        const CPoint cell = Cell(queue, 0, position);
        return CPoint(cell.x, cell.y - 20);
    };
    CRect before, after;
    GridworkGetBodyCellRect(queue, 0, 0, &before);
    // The drop lies 20 pixels past the middle of the second head. The wider second column then
    // stands at position 0.
    Drag(head(0), head(1) + CPoint(20, 0));
    EXPECT_TRUE(Until([&] { return GridworkGetBodyCellRect(queue, 0, 0, &after) && after.Width() > before.Width(); }));
}
