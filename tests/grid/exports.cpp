/*
 * Runs the grid's exported functions against a live grid. Check takes a table of cases, each with
 * a lambda that makes some calls and folds their results into one string, and compares that string
 * with the expected one. Words joins the results, and Got fetches a text that an export hands back
 * through a CString. Paint reads back a pixel instead, and StopDrawing asks for the window's
 * update region. A new grid has 30 rows and 4 columns here, with the row's number in column 0, and
 * the expected strings depend on that. Calls wrapped in GRID are built with or without GRIDLITE;
 * the block at the end differs.
 */
#include "tests/grid/GridOwner.h"

#include <gtest/gtest.h>

#include <functional>

namespace {

using Act = std::function<std::string(GridOwner& grid)>;

// Converts from an int or a text without a cast, so that one braced list can mix return codes with
// cell texts.
struct Word : std::string {
    Word(int number) : std::string(std::to_string(number)) {}
    Word(std::string text) : std::string(std::move(text)) {}
};

// Done one after the other, as they stand.
std::string Words(std::initializer_list<Word> results) {
    // A braced list is worked out from left to right, which function arguments need not be. The
    // cases rely on this when they put calls that change the grid into one list with calls that
    // read it.
    std::string words;
    // The blank depends on what is joined so far, so an empty result keeps its place once
    // something stands before it: 0, 0 and an empty text give "0 0 " with a blank at the end.
    for (const Word& word : results) words += (words.empty() ? "" : " ") + word;
    return words;
}

// Passes the address of a local CString after the place arguments, since these getters take their
// target last. The getter's own return value is dropped, and a getter that writes nothing gives an
// empty text.
template <class Get, class... Place>
std::string Got(Get get, CWnd* grid, Place... place) {
    CString text;
    get(grid, place..., &text);
    return text.Text();
}

struct Case {
    const char* what;
    Act act;
    const char* expected;
};

// Builds a new grid for every case, so nothing one case sets can reach the next. A mismatch is
// reported under the case's name and the remaining cases still run.
void Check(const std::vector<Case>& cases) {
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        GridOwner grid;
        EXPECT_EQ(one.act(grid), one.expected);
    }
}

}  // namespace

TEST(GridExports, KeepTextsAndNumbers) {
    // In the first case "  abcdef" is cut to 6 characters, "  abcd", and then trimmed to "abcd";
    // trimming first would leave "abcdef". A length of -1 takes the whole text. With trimming off,
    // the blank before the digits tells the two number exports apart: SetBodyNumber still gives
    // 1,234,567, while SetBodyAutoNumber leaves an empty cell.
    Check({
        {"a text is cut and trimmed", [](auto& g) { return GRID(SetBodyText)(g, 1, 1, "  abcdef", 6, 0), g.Text(1, 1); }, "abcd"},
        {"unless trimming is off",
         [](auto& g) { return GRID(BodyDataNoTrim)(g, 0), GRID(SetBodyText)(g, 1, 1, " a ", -1, 0), g.Text(1, 1); }, " a "},
        {"numbers get separators",
         [](auto& g) { return GRID(BodyDataNoTrim)(g, 0), GRID(SetBodyNumber)(g, 1, 1, " 1234567", -1, 0), g.Text(1, 1); },
         "1,234,567"},
        {"an untrimmed number is none",
         [](auto& g) { return GRID(BodyDataNoTrim)(g, 0), GRID(SetBodyAutoNumber)(g, 1, 1, " 1234567", -1, 0), g.Text(1, 1); }, ""},
        {"a repainted text", [](auto& g) { return GRID(SetBodyRedrawCell)(g, 1, 1, "new", -1, 0), g.Text(1, 1); }, "new"},
        {"heads", [](auto& g) { return GRID(SetTitleData)(g, 0, 2, "head"), Got(GRID(GetHeadData), g, 0, 2); }, "head"},
        {"a head says whether it changed",
         [](auto& g) {
             // The same text a second time answers 0, a new number 1. The last call answers 0
             // because head row 1 does not exist: the grid has a single head row.
             return Words({GRID(SetHeadText)(g, 0, 0, "a", -1, 0), GRID(SetHeadText)(g, 0, 0, "a", -1, 0),
                           GRID(SetHeadNumber)(g, 0, 0, "1000", -1, 0), GRID(SetHeadText)(g, 1, 0, "a", -1, 0)});
         },
         "1 0 1 0"},
        {"a head from a field",
         [](auto& g) {
             // The field is 16 characters long, ten digits and six blanks, and the blanks must not
             // show up in the formatted number. In the next call the last argument is appended to
             // the formatted date.
             GRID(SetHeadData)(g, 0, 1, "0212345678      ", 16, 29, 0, "");
             GRID(SetHeadAutoData)(g, 0, 2, "20240105", 8, 3, 0, "!");
             return Got(GRID(GetHeadData), g, 0, 1) + " " + Got(GRID(GetHeadData), g, 0, 2);
         },
         "02-1234-5678 2024/01/05!"},
        {"texts of a mask",
         [](auto& g) {
             GRID(SetBodyEditFormatFixed)(g, 1, "9999/99/99");
             // The mask is applied on the way in, so the cell shows 2024/01/05, and taken off
             // again by GetBodyFormatText, which returns the bare digits.
             GRID(SetBodyFormatText)(g, 0, 1, "20240105", 8, 0);
             return g.Text(0, 1) + " " + Got(GRID(GetBodyFormatText), g, 0, 1);
         },
         "2024/01/05 20240105"},
        {"a password",
         [](auto& g) {
             GRID(SetBodyEditNormalFormat)(g, 1, 0, 1, 0);
             GRID(SetBodyText)(g, 0, 1, "secret", -1, 0);
             // Text gives the real password, but the search runs over what the cell shows: six
             // stars for the six letters of "secret", found in row 0.
             return Words({g.Text(0, 1), GRID(FindBodyRow)(g, 1, "******", -1, 0, 0)});
         },
         "secret 0"},
        {"check boxes",
         [](auto& g) {
             GRID(SetBodyCheckBoxType)(g, 2, 0);
             // Checking a cell leaves its text alone, so 3.2 is still there, and the box in row 4
             // of the same column stays unchecked.
             return Words({GRID(SetBodyCheckBox)(g, 3, 2, 1, 0), GRID(GetBodyIsChecked)(g, 3, 2), GRID(GetBodyIsChecked)(g, 4, 2),
                           g.Text(3, 2)});
         },
         "1 1 0 3.2"},
        {"pictures",
         [](auto& g) {
             GRID(SetBodyBitmap)(g, 0, 0, 17);
             // Setting picture 17 again changes nothing and answers 0; 18 is new and answers 1.
             return Words(
                 {GRID(SetBodyAutoBitmap)(g, 0, 0, 17), GRID(SetBodyAutoBitmap)(g, 0, 0, 18), GRID(GetBodyBitmapIdx)(g, 0, 0)});
         },
         "0 1 18"},
        {"what a row carries",
         [](auto& g) {
             GRID(SetBodyHideItem)(g, 5, "key");
             GRID(SetBodyCodeItem)(g, 5, "code", 9);
             // The new row at the top pushes row 5 down to 6, and its hidden text, code and code
             // type must go with it.
             GRID(InsertBodyText)(g, 0, "", 0, 0);
             return Got(GRID(GetBodyHideItem), g, 6) + Got(GRID(GetBodyCodeItem), g, 6) + Words({GRID(GetBodyCodeType)(g, 6)});
         },
         "keycode9"},
    });
}

TEST(GridExports, MoveRowsAndTheFocus) {
    Check({
        {"adding",
         [](auto& g) {
             // Each adding call answers with the index of its new row, 30 to 33 after the 30 rows
             // that were there. The count is read after them and is therefore 34.
             return Words({GRID(AddBodyText)(g, "t", -1, 0), GRID(AddBodyNumber)(g, "1000", -1, 0), GRID(AddBodyCheckBox)(g, 1, 0),
                           GRID(AddBodyFormatText)(g, "f", 1, 0), GRID(GetRowCount)(g), g.Text(31, 0), g.Text(33, 0)});
         },
         "30 31 32 33 34 1,000 f"},
        {"inserting",
         [](auto& g) {
             GRID(InsertBodyNumber)(g, 1, "2000", -1, 0);
             GRID(InsertBodyCheckBox)(g, 2, 1, 0);
             GRID(InsertBodyFormatText)(g, 3, "f", 1, 0);
             // The check box row has an empty text, hence the two blanks between 2,000 and f. What
             // was row 1 is now row 4. Inserting at 99 is refused, as there are only 33 rows.
             return Words({g.Column(0, 5), GRID(InsertBodyText)(g, 99, "", 0, 0)});
         },
         "0 2,000  f 1 0"},
        {"deleting",
         [](auto& g) {
             // Rows 1 to 3 go, which leaves 27 rows with 26 as the last index, so deleting at 27
             // is refused and column 0 reads 0 4 5.
             return Words({GRID(DeleteItem)(g, 1, 3, 0), GRID(DeleteItem)(g, 27, 1, 0), g.Column(0, 3)});
         },
         "1 0 0 4 5"},
        {"emptying",
         [](auto& g) {
             return Words({GRID(DeleteAllItem)(g), GRID(GetRowCount)(g), GRID(SetBodyGrid)(g, 3), GRID(GetRowCount)(g)});
         },
         "1 0 1 3"},
        {"moving the focused row",
         [](auto& g) {
             GRID(SetBodyFocusRow)(g, 1);
             // The focus travels with the row. Row 1 goes down to 2, back to 1 and up to 0, where
             // the third step up has nowhere to go and answers 0. Column 0 then begins 1 0 2.
             const int down = GRID(BodyMoveNext)(g), up = GRID(BodyMovePrev)(g), again = GRID(BodyMovePrev)(g),
                       end = GRID(BodyMovePrev)(g);
             return Words({down, up, again, end}) + " " + g.Column(0, 3);
         },
         "1 1 1 0 1 0 2"},
        {"the focus",
         [](auto& g) {
             // Row 30 is one past the end: it is refused and the focus stays on 29. A row of -1
             // clears the focus, its column included.
             const int set = GRID(SetBodyFocusRow)(g, 29), refused = GRID(SetBodyFocusRow)(g, 30), row = GRID(GetBodyFocusRow)(g);
             GRID(SetBodyFocusRow)(g, -1);
             return Words({set, refused, row, GRID(GetBodyFocusRow)(g), GRID(GetBodyFocusColumn)(g)});
         },
         "1 0 29 -1 -1"},
        {"the head's focus",
         [](auto& g) {
             return Words({GRID(SetHeadFocusCell)(g, 0, 2), GRID(GetBodyFocusColumn)(g)});
         },
         "1 2"},
        {"the top row",
         [](auto& g) {
             // With 30 rows and 10 on a page, 20 is the last top row that still fills the page.
             // The focus does go to row 25 as asked.
             return Words({GRID(SetBodyTopRow)(g, 25), GRID(GetBodyTopRow)(g), GRID(GetBodyFocusRow)(g)});
         },
         "1 20 25"},
        {"a point's row",
         [](auto& g) {
             // The second point, at height 2, lies in the head, which is no body row and gives -1.
             return Words({GRID(GetPointToBodyRow)(g, 50, 60), GRID(GetPointToBodyRow)(g, 50, 2)});
         },
         "1 -1"},
    });
}

TEST(GridExports, SortAndFind) {
    Check({
        {"no sort yet",
         [](auto& g) {
             int col = 0, state = 0;
             GRID(GetBodySortInfo)(g, &col, &state);
             // Sorting again is refused while nothing has been sorted, and the column reads -1
             // rather than the 0 it was set to above.
             return Words({GRID(SetBodyReSort)(g), col, state});
         },
         "0 -1 5"},
        {"numbers, downwards",
         [](auto& g) {
             int col = 0, state = 0;
             GRID(SetBodySort)(g, 0, 1, 1);
             GRID(GetBodySortInfo)(g, &col, &state);
             return g.Column(0, 3) + " " + Words({col, state});
         },
         "29 28 27 0 7"},
        {"texts, upwards, and again after a change",
         [](auto& g) {
             GRID(SetBodySort)(g, 0, 0, 0);
             const std::string before = g.Column(0, 3);
             // As texts, 9 sorts after 29 and is in the last row. It becomes "00", which belongs
             // between 0 and 1 once the rows are sorted again.
             GRID(SetBodyText)(g, 29, 0, "00", -1, 0);
             return Words({before, GRID(SetBodyReSort)(g), g.Column(0, 3)});
         },
         "0 1 10 1 0 00 1"},
        {"the first and the last match",
         [](auto& g) {
             GRID(SetBodyText)(g, 20, 0, "1,0", -1, 0);
             // Row 20 holds "1,0", which equals 10 only when compared as a number. So the numeric
             // search finds 10 first and 20 last, while the text search finds row 10 alone. The
             // last argument is the row to start from, and 30 is past the end.
             return Words({GRID(FindBodyRowFirst)(g, 0, " 10 ", -1, 1, 0), GRID(FindBodyRow)(g, 0, "10", -1, 1, 0),
                           GRID(FindBodyRow)(g, 0, "10", -1, 0, 0), GRID(FindBodyRow)(g, 0, "10", -1, 0, 30)});
         },
         "10 20 10 -1"},
    });
}

TEST(GridExports, ArrangeColumns) {
    Check({
        {"widths", [](auto& g) { return Got(GRID(GetColumnWidthRate), g); }, "25,25,25,25,"},
        {"hidden ones",
         [](auto& g) {
             const int was = GRID(GetColumnVisible)(g, 1);
             GRID(SetColumnVisible)(g, 1, 0);
             CRect cell;
             // A hidden column has no cell rectangle, so the call answers 0.
             return Words({was, GRID(GetColumnVisible)(g, 1), GRID(GetBodyCellRect)(g, 0, 1, &cell)});
         },
         "1 0 0"},
        {"their order",
         [](auto& g) {
             const int order[] = {3, 2, 1, 0}, broken[] = {3, 3, 3, 3};
             // An order is refused until SetColumnMove allows moving. After that it must still
             // name each column once: {3, 3, 3, 3} is refused and {3, 2, 1, 0} taken.
             const int refused = GRID(SetColumnOrderAry)(g, order);
             GRID(SetColumnMove)(g, 1);
             const int faulty = GRID(SetColumnOrderAry)(g, broken), taken = GRID(SetColumnOrderAry)(g, order);
             GRID(SetBodyCheckBox)(g, 0, 3, 1, 0);
             // With the columns reversed, the check set at column 3 is read back at column 0 and
             // not at 3, so the two exports do not mean the same column by the same number.
             return Words({refused, faulty, taken, GRID(GetBodyIsChecked)(g, 0, 0), GRID(GetBodyIsChecked)(g, 0, 3)});
         },
         "0 0 1 1 0"},
        {"rows on a page",
         [](auto& g) {
             return Words({GRID(GetBodyViewRowCount)(g), GRID(GetHeadRowCount)(g)});
         },
         "10 1"},
        {"fixed heights",
         [](auto& g) {
             GRID(SetGridFixedType)(g, 1);
             GRID(SetGridFixedRowHeight)(g, 40);
             // Both settings come before the start, and the rectangle is read after it.
             GRID(StartGridCtrl)(g);
             CRect cell;
             GRID(GetBodyCellRect)(g, 1, 0, &cell);
             return Words({cell.top, cell.Height()});
         },
         "82 40"},
        {"no head",
         [](auto& g) {
             GRID(SetHeaderUsed)(g, 0);
             GRID(ReCalcGridCtrl)(g);
             // Without a head the rows begin at the top, so height 5 already lies in row 0.
             return Words({GRID(GetPointToBodyRow)(g, 50, 5)});
         },
         "0"},
        {"a merged line",
         [](auto& g) {
             GRID(SetBodyBackColor)(g, 2, 0, 0);
             GRID(SetBodyColMerge)(g, 1, 0, 2, 1);
             CRect merged, plain;
             GRID(GetBodyCellRect)(g, 0, 0, &merged);
             GRID(GetBodyCellRect)(g, 1, 0, &plain);
             // Row 0 spans its first two columns, so its cell is wider than the one in row 1 and
             // the covered cell 0, 1 has no rectangle. The widths must be compared first, because
             // the calls after it are given plain as their target.
             return Words({merged.Width() > plain.Width() + 50, GRID(GetBodyCellRect)(g, 0, 1, &plain),
                           GRID(GetBodyCellRect)(g, 1, 1, &plain)});
         },
         "1 0 1"},
    });
}

TEST(GridExports, OfferChoices) {
    Check({
        {"a column without choices",
         [](auto& g) {
             // Both selections fail without a list of choices, and the empty code leaves a blank
             // at the end of the result.
             return Words({GRID(SetBodyComboSel)(g, 0, 1, 0), GRID(SetBodyComboHideSel)(g, 0, 1, "c"),
                           Got(GRID(GetBodyComboHideData), g, 0, 1)});
         },
         "0 0 "},
        {"codes belong to their texts",
         [](auto& g) {
             GRID(SetBodyComboBox)(g, 1, 5);
             GRID(AddBodyComboData)(g, 1, "old", "o");
             GRID(SetBodyComboResetContent)(g, 1);
             GRID(AddBodyComboData)(g, 1, "one", "1");
             GRID(AddBodyComboData)(g, 1, "two", "2");
             // Choice 1 is "two" with the code 2. The code "o" went with the reset and selects
             // nothing, so the earlier choice stands.
             const int chosen = GRID(SetBodyComboSel)(g, 0, 1, 1), none = GRID(SetBodyComboHideSelNoDraw)(g, 0, 1, "o");
             // Read before the list below, where choosing code 1 replaces it.
             const std::string code = Got(GRID(GetBodyComboHideData), g, 0, 1);
             return Words({chosen, none, GRID(SetBodyComboHideSel)(g, 0, 1, "1"), code, g.Text(0, 1)});
         },
         "1 0 1 2 one"},
        {"the chosen one of two with the same text",
         [](auto& g) {
             GRID(SetBodyComboBox)(g, 1, 5);
             for (const char* code : {"1", "2", "3"}) GRID(AddBodyComboData)(g, 1, "lead", code);
             // A text alone cannot tell the three choices apart, and the first one's code, 1, is
             // given. Choosing by index or by code must be remembered, although the text stays
             // "lead" throughout.
             GRID(SetBodyText)(g, 0, 1, "lead", -1, 0);
             const std::string untouched = Got(GRID(GetBodyComboHideData), g, 0, 1);
             GRID(SetBodyComboSel)(g, 0, 1, 1);
             const std::string second = Got(GRID(GetBodyComboHideData), g, 0, 1);
             GRID(SetBodyComboHideSel)(g, 0, 1, "3");
             return Words({untouched, second, Got(GRID(GetBodyComboHideData), g, 0, 1)});
         },
         "1 2 3"},
    });
}

TEST(GridExports, Paint) {
    constexpr COLORREF colour = 0x336699;
    // Each case colours one part of the grid and names a pixel that must then have that colour.
    const struct {
        const char* what;
        std::function<void(CWnd*)> act;
        int x, y;  // from the corner of row 0, column 1

    } cases[] = {
        {"the focus",
         [](CWnd* g) {
             GRID(SetFocusColor)
             (g, colour), GRID(SetBodyFocusRow)(g, 0);
         },
         3, 3},
        {"the focus in its range",
         [](CWnd* g) {
             GRID(SetFocusColor)(g, colour), GRID(SetBodyDivideFocus)(g, 1, 2);
             // The focus is on column 2 but the pixel is in column 1: the colour has to fill the
             // whole range from 1 to 2.
             GRID(SetBodyFocusRow)(g, 0), GRID(SetHeadFocusCell)(g, 0, 2);
         },
         3, 3},
        {"bands",
         [](CWnd* g) {
             GRID(SetBodyBackColor)
             (g, 0, 0, colour);
         },
         3, 25},
        {"a column",
         [](CWnd* g) {
             GRID(SetBodyColColor)
             (g, 1, colour);
         },
         3, 3},
        {"a cell over its column",
         [](CWnd* g) {
             // The column gets another colour first, which shows that the cell's own colour wins.
             GRID(SetBodyColColor)
             (g, 1, 0), GRID(SetBodyCellBackColor)(g, 0, 1, colour);
         },
         3, 3},
        {"a cell's two colours",
         [](CWnd* g) {
             GRID(SetBodyCellBackAndForeColor)
             (g, 0, 1, colour, 0);
         },
         3, 3},
        {"a head",
         [](CWnd* g) {
             GRID(SetHeadBackColor)
             (g, 0, 1, colour);
         },
         3, -15},
        {"a head's format",
         [](CWnd* g) {
             GRID(SetHeadFormat)
             (g, 0, 1, colour, 1, 0, 0, 0, 0);
         },
         3, -15},
        {"lines",
         [](CWnd* g) {
             GRID(SetBodyLineColor)
             (g, colour), GRID(SetBodyFormat)(g, 1, 0, 0, 1, 0);
         },
         0, 8},
        {"the frame",
         [](CWnd* g) {
             // An x of -1000 is raised to 0 further down, which is the window's left edge, where
             // the frame runs.
             GRID(SetDrawOuterLine)
             (g, 0), GRID(SetOuterLineColor)(g, colour);
         },
         -1000, 80},
        {"below the rows",
         [](CWnd* g) {
             GRID(SetGridBackGroudColor)
             (g, colour), GRID(DeleteAllItem)(g);
         },
         3, 80},
        {"a disabled grid",
         [](CWnd* g) {
             GRID(SetEnableGrid)
             (g, 0);
         },
         3, 3},
    };
    for (const auto& painted : cases) {
        SCOPED_TRACE(painted.what);
        GridOwner grid;
        CRect cell;
        // Measured before the case acts, since one of them deletes all rows and would leave no
        // cell to measure from.
        GRID(GetBodyCellRect)(grid, 0, 1, &cell);
        painted.act(grid);
        GRID(RedrawItems)(grid);
        EXPECT_EQ(grid.Pixel(std::max(cell.left + painted.x, 0), cell.top + painted.y),
                  std::string(painted.what) == "a disabled grid" ? 0xE4E4E4 : colour);
    }
}

TEST(GridExports, StopDrawing) {
    GridOwner grid;
    // Paints what is still pending from the creation, so that the update region checked below can
    // only come from the calls after the stop.
    static_cast<CWnd*>(grid)->UpdateWindow();
    GRID(SetGridDrawStop)(grid, 1);
    for (int row = 0; row < 100; ++row) GRID(AddBodyText)(grid, "more", -1, 0);
    GRID(SetBodyTopRow)(grid, 20);
    EXPECT_TRUE(static_cast<CWnd*>(grid)->GetUpdateRect().IsRectEmpty());
    // Drawing again must also mark the window for painting, or the rows added meanwhile would not
    // appear.
    GRID(SetGridDrawStop)(grid, 0);
    EXPECT_FALSE(static_cast<CWnd*>(grid)->GetUpdateRect().IsRectEmpty());
}

#ifdef GRIDLITE
TEST(GridExports, TakeNoGrid) {
    EXPECT_EQ(DestroyGridliteCtrl(nullptr), 1);
}
#else
TEST(GridExports, OfTheLargerLibrary) {
    EXPECT_EQ(DestroyGridworkCtrl(nullptr), 1);
    Check({
        {"sorting without its mark",
         [](auto& g) {
             int col = 0, state = 0;
             // The rows are sorted as texts, 0 1 10, yet the state stays at 5, the same as before
             // any sort.
             GridworkSetSortHnadling(g, 0, 0, 1);
             GridworkGetBodySortInfo(g, &col, &state);
             return g.Column(0, 3) + " " + Words({col, state});
         },
         "0 1 10 0 5"},
        {"a fixed head",
         [](auto& g) {
             GridworkSetGridFixedType(g, 1);
             GridworkSetGridFixedHeadHeight(g, 50);
             GridworkStartGridCtrl(g);
             return Words({g.CellCentre(0, 0).y > 50});
         },
         "1"},
        {"tips",
         [](auto& g) {
             // Row 30 is one past the last, so it gets no tip.
             return Words({GridworkSetBodyCellToolTip(g, 0, 1, "tip"), GridworkSetBodyCellToolTip(g, 30, 1, "tip")});
         },
         "1 0"},
    });
}
#endif
