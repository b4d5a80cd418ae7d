/*
 * Sends window messages to a grid and checks what it tells its owner and what state it is left in.
 * Many tests are tables: Check builds a fresh GridOwner for a case, runs its action and compares
 * the notices, in order, with the expected ones. The others ask the grid itself about its top row,
 * focus, ticks, pixels or column widths. Pointer messages are sent and so handled at once, while
 * keys are posted and need DeliverAll.
 */
#include "platform/paint/CDC.h"
#include "tests/grid/GridOwner.h"

#include <gtest/gtest.h>

#include <functional>

namespace {

// Mouse messages carry x in the low word and y in the high one: (20, 60) becomes 60 * 65536 + 20 =
// 3932180.
LPARAM Packed(CPoint point) {
    return MAKELPARAM(point.x, point.y);
}

void Press(CWnd* grid, CPoint point, UINT message = WM_LBUTTONDOWN) {
    grid->SendMessage(message, MK_LBUTTON, Packed(point));
}

void Release(CWnd* grid, CPoint point) {
    grid->SendMessage(WM_LBUTTONUP, 0, Packed(point));
}

void Click(CWnd* grid, CPoint point) {
    Press(grid, point);
    Release(grid, point);
}

// Both messages go to the window that has the focus now, even if the key press moves the focus
// elsewhere. Posting them takes them through the message loop, which DeliverAll then runs until
// they are handled.
void Key(UINT key) {
    const HWND focused = CWnd::GetFocus()->GetSafeHwnd();
    PostMessage(focused, WM_KEYDOWN, key, 1);
    PostMessage(focused, WM_KEYUP, key, 1);
    DeliverAll();
}

// Goes straight to the focused window, so there must be one. The cast to BYTE keeps a character
// above 127 from turning into a huge value by sign extension.
void Type(const char* text) {
    for (; *text; ++text) CWnd::GetFocus()->SendMessage(WM_CHAR, static_cast<BYTE>(*text));
}

// One row of a table. An empty list of notices means that the owner must hear nothing, and a null
// text leaves the cell unchecked.
struct Case {
    const char* what;
    std::function<void(GridOwner& grid)> act;
    std::vector<Told> told;
    const char* text = nullptr;  // of row 3, column 1 in the end
};

void Check(const std::vector<Case>& cases) {
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        GridOwner grid;
        // Drops what was told while the grid was built, so that only the action's own notices are
        // compared.
        grid.Take();
        one.act(grid);
        EXPECT_EQ(grid.Take(), one.told);
        if (one.text) {
            EXPECT_EQ(grid.Text(3, 1), one.text);
        }
    }
}

}  // namespace

TEST(GridWindow, TellsOfClicks) {
    Check({
        {"a text", [](auto& g) { Click(g, g.CellCentre(3, 1)); }, {{WM_GRID_CELLCLICK, 3, 1}}},
        {"twice",
         [](auto& g) {
             // The second press of a double click comes as a message of its own, so an ordinary
             // click is told before it.
             Click(g, g.CellCentre(3, 1));
             Press(g, g.CellCentre(3, 1), WM_LBUTTONDBLCLK);
         },
         {{WM_GRID_CELLCLICK, 3, 1}, {WM_GRID_DBLCLK, 3, 1}}},
        {"a row of a long list",
         [](auto& g) {
             // Row 70000 doesn't fit into 16 bits. Cut down to a word it would be told as 70000 -
             // 65536 = 4464.
             for (int row = GridOwner::rows; row <= 70000; ++row) GridworkAddBodyText(g, "", -1, 0);
             GridworkSetBodyTopRow(g, 70000);
             Click(g, g.CellCentre(70000, 1));
         },
         {{WM_GRID_CELLCLICK, 70000, 1}}},
        {"another row",
         [](auto& g) {
             // The change of row is told before the click, with -1 for the column. The click on
             // the head adds no notice, since neither sorting nor a check box is set up there.
             GridworkSetSelChangeEvent(g, 1);
             Click(g, g.CellCentre(3, 1));
             Click(g, g.HeadCentre(1));
         },
         {{WM_GRID_FOCUSROW, 3, -1}, {WM_GRID_CELLCLICK, 3, 1}}},
        {"the right button",
         [](auto& g) {
             // The right button is told for a cell but not for a head.
             Press(g, g.HeadCentre(1), WM_RBUTTONDOWN);
             Press(g, g.CellCentre(3, 1), WM_RBUTTONDOWN);
         },
         {{WM_GRID_RCLICK, 3, 1}}},
        {"a head, twice", [](auto& g) { Press(g, g.HeadCentre(2), WM_LBUTTONDBLCLK); }, {{WM_GRID_HEADDBLCLK, 0, 2}}},
        {"the second of three lines",
         [](auto& g) {
             GridworkSetBodyColMultiline(g, 1, 1);
             // The centre of the cell lies on the middle line, which is number 1 counted from 0.
             // The notice for the line comes before the one for the cell.
             GridworkSetBodyText(g, 0, 1, "a\nb\nc", -1, 0);
             Press(g, g.CellCentre(0, 1), WM_LBUTTONDBLCLK);
         },
         {{WM_GRID_LINEDBLCLK, 1, 0}, {WM_GRID_DBLCLK, 0, 1}}},
        {"a check box that the user sets, and one of the owner's",
         [](auto& g) {
             // With 0 as the last argument a click sets the tick. With 1 the click is only told
             // and the tick is left to the owner.
             GridworkSetBodyCheckBoxType(g, 1, 0);
             GridworkSetBodyCheckBoxType(g, 2, 1);
             Click(g, g.CellCentre(3, 1));
             Click(g, g.CellCentre(3, 2));
             EXPECT_TRUE(GridworkGetBodyIsChecked(g, 3, 1));
             EXPECT_FALSE(GridworkGetBodyIsChecked(g, 3, 2));
         },
         {{WM_GRID_CELLCLICK, 3, 1}, {WM_GRID_CELLCLICK, 3, 2}}},
        {"a check box in the head",
         [](auto& g) {
             GridworkSetHeadCellType(g, 0, 1, 2);
             Click(g, g.HeadCentre(1));
             EXPECT_TRUE(GridworkGetHeadIsChecked(g, 0, 1));
         },
         {{WM_GRID_HEADCLICK, 0, 1}}},
    });
}

TEST(GridWindow, HoldsAButtonUntilThePointerLeavesIt) {
    const auto pressed = [](void (*make)(CWnd*, int)) {
        // Captures the function by value, because the action runs after this lambda has returned.
        return [make](GridOwner& g) {
            make(g, 1);
            Press(g, g.CellCentre(3, 1));
            static_cast<CWnd*>(g)->SendMessage(WM_MOUSEMOVE, MK_LBUTTON, Packed(g.CellCentre(4, 1)));
            Release(g, g.CellCentre(3, 1));
            // Moving to row 4 cancels the press, so coming back to row 3 before the release tells
            // nothing. The whole click that follows gives the single notice expected below.
            EXPECT_TRUE(g.Take().empty());
            Click(g, g.CellCentre(3, 1));
        };
    };
    Check({{"a button", pressed(GridworkSetBodyPushButton), {{WM_GRID_CELLCLICK, 3, 1}}},
           {"a flat one", pressed(GridworkSetBodyFlatButton), {{WM_GRID_CELLCLICK, 3, 1}}}});
}

TEST(GridWindow, SortsByItsHead) {
    Check({
        {"up, down and up again",
         [](auto& g) {
             GridworkSetBodySortHeadClick(g, 0, 1);
             // A click turns the order round. The notice carries 6 when the smallest value comes
             // first and 7 when the largest does.
             for (const char* first : {"0", "29", "0"}) {
                 Click(g, g.HeadCentre(0));
                 DeliverAll();
                 EXPECT_EQ(g.Text(0, 0), first);
             }
         },
         {{WM_GRID_HEADCLICK, 0, 0},
          {WM_GRID_SORTED, 6, 0},
          {WM_GRID_HEADCLICK, 0, 0},
          {WM_GRID_SORTED, 7, 0},
          {WM_GRID_HEADCLICK, 0, 0},
          {WM_GRID_SORTED, 6, 0}}},
        {"nothing to sort",
         [](auto& g) {
             // The point is taken while the grid still has rows. Once it is empty, a click there
             // tells neither of the head nor of sorting.
             const CPoint head = g.HeadCentre(0);
             GridworkSetBodySortHeadClick(g, 0, 1);
             GridworkDeleteAllItem(g);
             Click(g, head);
         },
         {}},
    });
}

TEST(GridWindow, Scrolls) {
    // Builds an action that starts at a given top row and sends the same scroll code once for each
    // expected one. With ten rows in view the last top row is 20, so paging down from 5 gives 15,
    // then 20 and not 25, and then stays.
    const auto scroll = [](int code, int top, std::vector<int> tops) {
        return [=](GridOwner& g) {
            GridworkSetBodyTopRow(g, top);
            for (int expected : tops) {
                static_cast<CWnd*>(g)->SendMessage(WM_VSCROLL, static_cast<WPARAM>(code));
                EXPECT_EQ(GridworkGetBodyTopRow(g), expected);
            }
        };
    };
    Check({
        {"pages down", scroll(SB_PAGEDOWN, 5, {15, 20, 20}), {}},
        {"pages up", scroll(SB_PAGEUP, 15, {5, 0}), {}},
        {"lines", scroll(SB_LINEDOWN, 19, {20, 20}), {}},
        {"the end", scroll(SB_BOTTOM, 0, {20}), {}},
        {"done, not at the end", scroll(SB_ENDSCROLL, 19, {19}), {}},
        {"done at the end", scroll(SB_ENDSCROLL, 20, {20}), {{WM_GRID_SCROLLEND, 0, 0}}},
        {"pages whose rows were counted before the font was set",
         [=](GridOwner& g) {
             // The new font must not leave an outdated page size behind: paging from 15 still
             // stops at 20, and the end is still recognised there.
             GridworkSetControlFont(g, 9, "");
             scroll(SB_PAGEDOWN, 15, {20})(g);
             scroll(SB_ENDSCROLL, 20, {20})(g);
         },
         {{WM_GRID_SCROLLEND, 0, 0}}},
        {"the wheel comes to the end",
         [](auto& g) {
             // One message moves the list by one row, from 18 to 19 and then to 20. Only the
             // arrival at 20 is told.
             GridworkSetBodyTopRow(g, 18);
             for (int i = 0; i < 2; ++i)
                 static_cast<CWnd*>(g)->SendMessage(WM_MOUSEWHEEL, static_cast<WPARAM>(MAKELONG(0, -WHEEL_DELTA)));
         },
         {{WM_GRID_SCROLLEND, 0, 0}}},
        {"the keyboard comes to the end",
         [](auto& g) { GridworkSetFocus(g), Key(VK_NEXT), Key(VK_NEXT); },
         {{WM_GRID_SCROLLEND, 0, 0}}},
        {"a wild wheel",
         [](auto& g) {
             // -360 is three notches in one message, yet the list moves a single row.
             static_cast<CWnd*>(g)->SendMessage(WM_MOUSEWHEEL, static_cast<WPARAM>(MAKELONG(0, -360)));
             EXPECT_EQ(GridworkGetBodyTopRow(g), 1);
         },
         {}},
    });
}

// After a scroll the window is pictured twice, as the scroll left it and again after a full
// repaint. A difference means that the scroll kept or moved pixels which should have been drawn
// anew.
TEST(GridWindow, LooksTheSameScrolledAndRepainted) {
    const auto picture = [](CWnd* grid) {
        // Paints what is still pending, or the pixels would be those from before the scroll.
        grid->UpdateWindow();
        const CClientDC dc(grid);
        std::vector<COLORREF> pixels;
        // Taking every third pixel across gives 128 samples in a row and 29440 in a picture, which
        // keeps the many comparisons quick.
        for (int y = 0; y < 230; ++y)
            for (int x = 0; x < 383; x += 3) pixels.push_back(dc.GetPixel(x, y));
        return pixels;
    };
    const std::function<void(CWnd*)> looks[] = {
        [](CWnd* g) { GridworkSetBodyFormat(g, 1, 0, 1, 0, 1); },
        [](CWnd* g) { GridworkSetBodyFormat(g, 1, 1, 0, 1, 0), GridworkSetBodyViewRowCount(g, 13); },
        [](CWnd* g) {
            GridworkSetBodyFormat(g, 1, 0, 1, 0, 0), GridworkSetBodyBoldLine(g, 3),
                GridworkSetBodyBackColor(g, 2, 0xFFEEEE, 0xEEFFEE);
        },
        [](CWnd* g) { GridworkSetDrawBodyLastLine(g, 1), GridworkSetGridFixedType(g, 1); },
    };
    for (const auto& look : looks) {
        GridOwner grid;
        CWnd* const window = grid;
        look(grid);
        GridworkStartGridCtrl(grid);
        GridworkSetBodyFocusRow(grid, 4);
        GridworkRedrawItems(grid);
        // The first scroll has to start from a window that is fully painted.
        window->UpdateWindow();
        // Goes both ways, by lines and by pages, and to both ends. With a page of ten rows the top
        // row would be 1, 2, 12, 11, 10, 20, 19 and 0.
        for (const int code : {SB_LINEDOWN, SB_LINEDOWN, SB_PAGEDOWN, SB_LINEUP, SB_LINEUP, SB_BOTTOM, SB_LINEUP, SB_TOP}) {
            window->SendMessage(WM_VSCROLL, static_cast<WPARAM>(code));
            const std::vector<COLORREF> scrolled = picture(grid);
            window->Invalidate();
            // The loop variable is a reference into the array, so subtracting the array's start
            // gives the number of the look.
            ASSERT_EQ(scrolled, picture(grid)) << "look " << &look - looks << ", top row " << GridworkGetBodyTopRow(grid);
        }
    }
}

TEST(GridWindow, FollowsTheKeyboard) {
    GridOwner grid;
    GridworkSetSelChangeEvent(grid, 1);
    GridworkSetFocus(grid);
    // The steps share one grid, so the top row carries over from one to the next. Setting the
    // focus to 29 doesn't scroll by itself, which is why the top row stays 1 there. From -1, no
    // row, both arrows lead to row 0. Page down from row 3 goes to the first row of the next page,
    // 10.
    const struct {
        UINT key;
        int from, focus, top;
    } cases[] = {{VK_DOWN, 8, 9, 0}, {VK_DOWN, 9, 10, 1}, {VK_DOWN, 29, 29, 1}, {VK_UP, 1, 0, 0},    {VK_UP, 0, 0, 0},
                 {VK_UP, -1, 0, 0},  {VK_DOWN, -1, 0, 0}, {VK_NEXT, 3, 10, 10}, {VK_PRIOR, 12, 0, 0}};
    for (const auto& step : cases) {
        GridworkSetBodyFocusRow(grid, step.from);
        Key(step.key);
        EXPECT_EQ(GridworkGetBodyFocusRow(grid), step.focus) << step.key << " from " << step.from;
        EXPECT_EQ(GridworkGetBodyTopRow(grid), step.top) << step.key << " from " << step.from;
    }
}

TEST(GridWindow, TicksARowByTheSpaceBar) {
    GridOwner grid;
    for (const int column : {1, 3}) GridworkSetBodyCheckBoxType(grid, column, 0);
    GridworkSetFocus(grid);
    // Shows both ticks as one number, column 1 in the tens and column 3 in the ones.
    const auto ticks = [&] { return GridworkGetBodyIsChecked(grid, 1, 1) * 10 + GridworkGetBodyIsChecked(grid, 1, 3); };
    // Two presses of Down lead from no row to row 0 and then row 1. Space ticks column 1 (10),
    // Right passes over column 2 to column 3, where Space ticks too (11), and after Left it clears
    // column 1 (1).
    const std::pair<UINT, int> keys[] = {{VK_DOWN, 0},   {VK_DOWN, 0},  {VK_SPACE, 10}, {VK_RIGHT, 10},
                                         {VK_SPACE, 11}, {VK_LEFT, 11}, {VK_SPACE, 1}};
    for (const auto& [key, expected] : keys) {
        Key(key);
        EXPECT_EQ(ticks(), expected) << key;
    }
}

TEST(GridWindow, TicksItsEnabledRowsByTheHeadUntilItIsEmptied) {
    GridOwner grid;
    GridworkSetBodyCheckBoxType(grid, 1, 0);
    GridworkSetHeadTicksAll(grid, 0, 1);
    // Row 3 is disabled and must keep its state when the head ticks the others.
    GridworkSetBodyCellEnable(grid, 3, 1, 0);
    Click(grid, grid.HeadCentre(1));
    for (int row = 0; row < GridOwner::rows; ++row) EXPECT_EQ(GridworkGetBodyIsChecked(grid, row, 1) != 0, row != 3) << row;
    Click(grid, grid.HeadCentre(1));
    EXPECT_FALSE(GridworkGetBodyIsChecked(grid, 0, 1));

    // Ticked once more, because a clear box after the emptying would otherwise prove nothing.
    Click(grid, grid.HeadCentre(1));
    GridworkDeleteAllItem(grid);
    EXPECT_FALSE(GridworkGetHeadIsChecked(grid, 0, 1));
}

TEST(GridWindow, EditsTextsInTheirCells) {
    // Makes column 1 a text field and column 2 a number field, then opens the editor in cell (3,
    // 1) before the case's own action. That opening click is told as the begin of an edit and not
    // as a cell click.
    const auto editable = [](std::function<void(GridOwner&)> act) {
        return [=](GridOwner& g) {
            GridworkSetBodyEditNormalFormat(g, 1, 10, 0, 0);
            GridworkSetBodyEditNumberFormat(g, 2, 7, 0);
            GridworkSetBodyText(g, 3, 2, "32", -1, 0);
            Click(g, g.CellCentre(3, 1));
            act(g);
        };
    };
    const Told begun{WM_GRID_EDITBEGIN, 3, 1}, ended{WM_GRID_EDITEND, 3, 1};
    Check({
        {"Enter stores", editable([](auto&) { Type("!"), Key(VK_RETURN); }), {begun, ended}, "3.1!"},
        {"Escape does not",
         editable([](auto& g) { GridworkSetGridEditText(g, 3, 1, ""), Type("!"), Key(VK_ESCAPE); }),
         {begun},
         "3.1"},
        {"a click elsewhere stores",
         editable([](auto& g) { Type("!"), Click(g, g.CellCentre(0, 0)); }),
         {begun, ended, {WM_GRID_CELLCLICK, 0, 0}},
         "3.1!"},
        {"leaving the grid stores", editable([](auto& g) { Type("!"), g.SetFocus(); }), {begun, ended}, "3.1!"},
        {"the text stays with its row",
         editable([](auto& g) {
             // The edit began in row 3. Deleting row 0 brings it to row 2 and the two insertions
             // bring it to row 4, so the text and the closing notice belong there, while row 3 now
             // holds the former row 2.
             GridworkDeleteItem(g, 0, 1, 0);
             GridworkInsertBodyText(g, 0, "new", -1, 0);
             GridworkInsertBodyText(g, 0, "new", -1, 0);
             Type("!"), Key(VK_RETURN);
             EXPECT_EQ(g.Text(4, 1), "3.1!");
         }),
         {begun, {WM_GRID_EDITEND, 4, 1}},
         "2.1"},
        {"and goes with it", editable([](auto& g) { GridworkDeleteItem(g, 3, 1, 0), Key(VK_RETURN); }), {begun}, "4.1"},
        {"Tab goes to the next field, and to the next row",
         editable([](auto& g) {
             // Typing goes on behind the 32 already there, and 325000 is stored with its
             // separator. The second Tab finds no further field in row 3 and opens column 1 of row
             // 4.
             Key(VK_TAB), Type("5000"), Key(VK_TAB);
             EXPECT_EQ(g.Text(3, 2), "325,000");
         }),
         {begun, ended, {WM_GRID_EDITBEGIN, 3, 2}, {WM_GRID_EDITEND, 3, 2}, {WM_GRID_EDITBEGIN, 4, 1}}},
        {"Down keeps the column", editable([](auto&) { Key(VK_DOWN); }), {begun, ended, {WM_GRID_EDITBEGIN, 4, 1}}},
        {"an empty number stays empty",
         editable([](auto& g) {
             // Opening and leaving an empty number field must not turn it into a zero, though the
             // edit is still told.
             GridworkSetBodyText(g, 3, 2, "", -1, 0);
             Key(VK_TAB), g.SetFocus();
             EXPECT_EQ(g.Text(3, 2), "");
         }),
         {begun, ended, {WM_GRID_EDITBEGIN, 3, 2}, {WM_GRID_EDITEND, 3, 2}}},
        {"a mask waits in an empty cell",
         [=](auto& g) {
             // Doesn't use the helper above, because the mask and the empty text must be in place
             // before the click. Only digits are typed; the mask supplies the dash.
             GridworkSetBodyEditFormatFixed(g, 1, "99-99");
             GridworkSetBodyText(g, 3, 1, "", -1, 0);
             Click(g, g.CellCentre(3, 1));
             Type("1225"), Key(VK_RETURN);
         },
         {begun, ended},
         "12-25"},
        {"a disabled cell stays as it is",
         [](auto& g) {
             // A click on a disabled cell opens no editor and isn't told as a click either.
             GridworkSetBodyEditNormalFormat(g, 1, 10, 0, 0);
             GridworkSetBodyCellEnable(g, 3, 1, 0);
             Click(g, g.CellCentre(3, 1));
         },
         {}},
        {"the owner puts a text in",
         editable([](auto& g) { GridworkSetGridEditText(g, 3, 1, "given"), Key(VK_RETURN); }),
         {begun, ended},
         "given"},
    });
}

TEST(GridWindow, OffersChoicesInTheirCells) {
    // Starts a case with the list dropped down on "one" and checks afterwards that the action has
    // closed it, whichever way it did so.
    const auto open = [](std::function<void(GridOwner&)> act) {
        return [=](GridOwner& g) {
            GridworkSetBodyComboBox(g, 1, 4);
            for (const char* text : {"one", "two"}) GridworkAddBodyComboData(g, 1, text, text);
            GridworkSetBodyComboSel(g, 3, 1, 0);
            Click(g, g.CellCentre(3, 1));
            EXPECT_TRUE(g.Combo()->IsWindowVisible());
            act(g);
            EXPECT_FALSE(g.Combo()->IsWindowVisible());
        };
    };
    const Told opened{WM_GRID_COMBOOPEN, 3, 1};
    // A choice made with Return is told as a close and then a selection. Escape and a loss of
    // focus keep "one" and tell neither.
    Check({{"the next one",
            open([](auto&) { Key(VK_DOWN), Key(VK_DOWN), Key(VK_RETURN); }),
            {opened, {WM_GRID_COMBOCLOSE, 3, 1}, {WM_GRID_COMBOSELECT, 3, 1}},
            "two"},
           {"the focus goes elsewhere", open([](auto& g) { g.SetFocus(); }), {opened}, "one"},
           {"Escape", open([](auto&) { Key(VK_ESCAPE); }), {opened}, "one"}});
}

TEST(GridWindow, WidensAndMovesColumns) {
    GridOwner grid;
    GridworkSetColumnResize(grid, 1);
    CRect before, after;
    GridworkGetBodyCellRect(grid, 0, 0, &before);
    const CPoint border(before.right, 60);
    Press(grid, border);
    // Pulls the border far past the column's left edge and then back. The width must follow the
    // distance from the press, so the final 30 pixels count and the 500 leave no trace.
    static_cast<CWnd*>(grid)->SendMessage(WM_MOUSEMOVE, MK_LBUTTON, Packed(border + CPoint(-500, 0)));
    static_cast<CWnd*>(grid)->SendMessage(WM_MOUSEMOVE, MK_LBUTTON, Packed(border + CPoint(-30, 0)));
    Release(grid, border + CPoint(-30, 0));
    GridworkGetBodyCellRect(grid, 0, 0, &after);
    EXPECT_EQ(after.right, before.right - 30);

    // With resizing off, the next drag can only move a column.
    GridworkSetColumnResize(grid, 0);
    GridworkSetColumnMove(grid, 1);
    // The tick marks the column, so that it can be found again at its new position.
    GridworkSetBodyCheckBox(grid, 0, 1, 1, 0);
    const CPoint target = grid.HeadCentre(3) + CPoint(10, 0);
    Press(grid, grid.HeadCentre(1));
    static_cast<CWnd*>(grid)->SendMessage(WM_MOUSEMOVE, MK_LBUTTON, Packed(target));
    Release(grid, target);
    EXPECT_TRUE(GridworkGetBodyIsChecked(grid, 0, 3)) << "column 1 is shown last";
    // Neither drag is told to the owner, not even as a click on a head.
    EXPECT_TRUE(grid.Take().empty());
}
