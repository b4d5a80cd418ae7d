#pragma once

#include "common/formatting.h"
#include "platform/types.h"
#include "transactions/TrRow.h"

#include <functional>
#include <vector>

// What a cell is filled with.
struct GridValue {
    CString text;
    COLORREF colour = 0;
    short image = 0;  // of the grid's own pictures
    short check = 0;
    CString tip;

    GridValue(CString shown = "", COLORREF textColour = 0) : text(std::move(shown)), colour(textColour) {}
    GridValue(const char* shown) : text(shown) {}
    static GridValue Image(short index) {
        GridValue value;
        value.image = index;
        return value;
    }
    static GridValue Check(bool on) {
        GridValue value;
        value.check = on;
        return value;
    }
};

enum class ColumnAlign { Left, Centre, Right };
// A flag: only the owner sets it.
enum class ColumnKind { Text, Lines, Check, Flag, PushButton, FlatButton, Picture, Edit, Password, Combo };
enum class ColumnSort { None, Texts, Numbers };  // by a click on its head

// A column of a list: its head, and what of a reply's row it shows.
struct GridColumn {
    const char* head = "";
    int rate = 0;  // percent of the width; 0: hidden
    ColumnAlign align = ColumnAlign::Centre;
    ColumnKind kind = ColumnKind::Text;

    Field field{};
    FieldType type = FieldTrimmed;
    std::function<GridValue(const TrRow& row)> value{};  // when it takes more than a field

    ColumnSort sort = ColumnSort::None;
    bool ticksAll = false;     // its head is a box that ticks all rows; an emptied list unticks it
    int thenBy = -1;           // the column whose texts tell equal rows apart
    const char* picture = "";  // without "_u.bmp"
    int longest = 0;           // of an edit's text, 0: no limit

    bool isCount = false;      // a spreadsheet can sum it up
    bool hasLongText = false;  // rows may carry only its beginning
};

// A column that a click on its head sorts by.
inline GridColumn Sorted(const char* head, int rate, ColumnAlign align = ColumnAlign::Centre) {
    return {.head = head, .rate = rate, .align = align, .sort = ColumnSort::Texts};
}

enum GridLines { NoLines = 0, TopLine = 1, BottomLine = 2, LeftLine = 4, RightLine = 8, BetweenColumns = 16, AllLines = 15 };

// A list as its window describes it.
struct GridForm {
    std::vector<GridColumn> columns;
    std::function<CString(const TrRow& row)> hiddenItem{};  // kept with each row for the window
    int rows = 10;                                          // on a page
    int headRows = 1;                                       // the columns' heads stand in the last one
    int headLines = TopLine | BottomLine | BetweenColumns;
    int bodyLines = NoLines;
    int frame = NoLines;
    bool lastLine = false;
    COLORREF headBack = CLR_NONE;
    bool trimsTexts = true;
    int points = 9;
    const char* firstText = "";                         // stands there until it has been filled for the first time
    const char* emptyText = "표시할 항목이 없습니다.";  // when there was nothing to fill it with
};
