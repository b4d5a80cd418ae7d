/*
 * Drives one grid with a long random run of export calls, mouse messages, keys and rebuilds, and
 * checks after every step that focus and top row lie within the rows. Monkey draws each choice
 * from one generator; CallAny picks an export, and Call makes up an argument for each of its
 * parameters through the Any overload for that type. The Exports list therefore grows by name
 * alone, as long as each parameter type has an Any.
 */
#include "tests/grid/GridOwner.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <iterator>
#include <random>

namespace {

constexpr int steps = 100'000, mostRows = 200;

// Somebody who calls the grid's exports with anything, and clicks and types anywhere, the same way for the same seed.
class Monkey {
public:
    Monkey(CWnd* grid, unsigned seed) : m_grid(grid), m_random(seed) {}

    // A tenth of the steps use the mouse and a twentieth of the rest press a key. Rebuilding is
    // rare, so that a grid lives through many calls before it is replaced.
    void Act() {
        if (Below(10) == 0) return UseMouse();
        if (Below(20) == 0) return Press();
        if (Below(500) == 0) return Rebuild();
        CallAny(
            GridworkStartGridCtrl, GridworkReCalcGridCtrl, GridworkRedrawItems, GridworkSetGridDrawStop, GridworkSetEnableGrid,
            GridworkSetFocus, GridworkSetColumnRate, GridworkGetColumnWidthRate, GridworkSetColumnVisible, GridworkGetColumnVisible,
            GridworkSetFixedColumn, GridworkSetColumnResize, GridworkSetColumnMove, GridworkSetColumnOrderAry,
            GridworkSetBodyViewRowCount, GridworkGetBodyViewRowCount, GridworkSetBodyUsed, GridworkSetGridFixedType,
            GridworkSetGridFixedRowHeight, GridworkGetHeadRowCount, GridworkSetHeaderUsed, GridworkSetTitleData,
            GridworkSetHeadText, GridworkSetHeadNumber, GridworkSetHeadAutoText, GridworkSetHeadAutoNumber, GridworkGetHeadData,
            GridworkSetHeadFormat, GridworkSetHeadAlign, GridworkSetHeadBackColor, GridworkSetHeadCellType,
            GridworkSetHeadPushButton, GridworkSetHeadCheckBox, GridworkGetHeadIsChecked, GridworkSetHeadBitmap,
            GridworkSetHeadFontBold, GridworkSetHeadCellMultiline, GridworkSetHeadCellMerge, GridworkSetHeadFocusCell,
            GridworkSetHead3dDraw, GridworkSetBodyFormat, GridworkSetBodyAlign, GridworkSetBodyColColor, GridworkSetBodyColMerge,
            GridworkSetBodyCheckBoxType, GridworkSetBodyPushButton, GridworkSetBodyEditNormalFormat,
            GridworkSetBodyEditNumberFormat, GridworkSetBodyEditFormatFixed, GridworkSetBodyEditFixedText, GridworkSetBodyComboBox,
            GridworkSetBodyColEditRow, GridworkSetBodyDivideFocus, GridworkGetRowCount, GridworkAddBodyText, GridworkAddBodyNumber,
            GridworkAddBodyCheckBox, GridworkAddBodyFormatText, GridworkInsertBodyText, GridworkInsertBodyNumber,
            GridworkInsertBodyCheckBox, GridworkInsertBodyFormatText, GridworkDeleteItem, GridworkDeleteAllItem,
            GridworkBodyMoveNext, GridworkBodyMovePrev, GridworkSetBodyHideItem, GridworkGetBodyHideItem, GridworkSetBodyCodeItem,
            GridworkGetBodyCodeItem, GridworkGetBodyCodeType, GridworkSetBodyToolTip, GridworkSetBodyText, GridworkSetBodyNumber,
            GridworkSetBodyAutoText, GridworkSetBodyRedrawCell, GridworkSetBodyAutoNumber, GridworkSetBodyFormatText,
            GridworkGetBodyFormatText, GridworkGetItemData, GridworkSetBodyCheckBox, GridworkGetBodyIsChecked,
            GridworkSetBodyBitmap, GridworkSetBodyAutoBitmap, GridworkGetBodyBitmapIdx, GridworkSetBodyCellBackColor,
            GridworkSetBodyCellBackAndForeColor, GridworkSetBodyForeColorIndex, GridworkSetBodyCellEnable, GridworkSetBobyEditFocus,
            GridworkSetBodyEditFocus, GridworkSetBodyComboFocus, GridworkSetBodyComboSel, GridworkSetBodyComboHideSel,
            GridworkSetBodyComboHideSelNoDraw, GridworkSetBodyComboResetContent, GridworkAddBodyComboData,
            GridworkGetBodyComboHideData, GridworkSetBodyBackColor, GridworkSetBodyLineColor, GridworkSetBodyFixLineColor,
            GridworkSetBodyBoldLine, GridworkSetFocusColor, GridworkSetFocusDraw, GridworkSetAutoUpdateColor,
            GridworkSetDrawOuterLine, GridworkSetOuterLineColor, GridworkSetGridBackGroudColor, GridworkSetBodyFixedBackColor,
            GridworkGetBodyTopRow, GridworkSetBodyTopRow, GridworkSetBodyTopCol, GridworkGetBodyFocusRow, GridworkSetBodyFocusRow,
            GridworkGetBodyFocusColumn, GridworkSetSelChangeEvent, GridworkGetPointToBodyRow, GridworkGetBodyCellRect,
            GridworkSetBodySort, GridworkSetBodyReSort, GridworkGetBodySortInfo, GridworkSetBodySortHeadClick,
            GridworkSetBodySortHeadClickPushSub, GridworkFindBodyRow, GridworkFindBodyRowFirst, GridworkBodyDataNoTrim,
            GridworkSetColumnLineSpaceType, GridworkSetGridFixedHeadHeight, GridworkSetHeadFlatButton, GridworkSetHeadRowBackColor,
            GridworkSetBodyColMultiline, GridworkSetBodyColAutoMultiline, GridworkSetBodyFlatButton, GridworkSetBodyImageFile,
            GridworkSetBodyCellToolTip, GridworkSetGridEditText, GridworkSetUseComboTabKey, GridworkSetDrawOuterLineType,
            GridworkSetDrawBodyLastLine, GridworkSetSortHnadling, GridworkSetDragColumnInof, GridworkSetDataToExcel);
        // The adding and inserting calls would otherwise outnumber the deletions without limit and
        // make the steps ever slower.
        if (GridworkGetRowCount(m_grid) > mostRows) GridworkDeleteAllItem(m_grid);
    }

private:
    int Below(int limit) { return static_cast<int>(m_random() % static_cast<unsigned>(limit)); }

    template <class... Exports>
    void CallAny(Exports... exports) {
        // Counts down through the list: with 2 chosen, the first two exports fail the comparison,
        // the third is called, and its true stops the fold. The comma with true is needed because
        // Call returns nothing.
        int chosen = Below(sizeof...(exports));
        (void)((chosen-- == 0 && (Call(exports), true)) || ...);
    }
    template <class Result, class... Arguments>
    void Call(Result (*function)(CWnd*, Arguments...)) {
        // The null pointers only select the overload of Any and are never read. C++ leaves open
        // which argument is worked out first, so the same seed may lead to other calls under
        // another compiler.
        function(m_grid, Any(static_cast<std::decay_t<Arguments>*>(nullptr))...);
    }

    // One number in five lies outside or far beyond the grid. Of the others two thirds are 0 to 5,
    // which often hit a real column or a first row, and one third go up to 199.
    int Any(int*) {
        constexpr int outside[] = {-1'000'000, -2, -1, 1'000'000};
        return Below(5) == 0 ? outside[Below(std::size(outside))] : Below(Below(3) ? 6 : mostRows);
    }
    // The narrowing wraps the extreme values: 1,000,000 becomes 16,960.
    short Any(short*) { return static_cast<short>(Any(static_cast<int*>(nullptr))); }
    BYTE Any(BYTE*) { return static_cast<BYTE>(Below(3)); }
    // Half the time no colour at all, otherwise any 24-bit one.
    UINT Any(UINT*) { return Below(2) ? CLR_NONE : static_cast<UINT>(Below(0x1000000)); }
    const char* Any(const char**) {
        constexpr const char* texts[] = {
            "", " ", "0", "12345", "-1,234.5", "홍길동", "가\n나\n다", "9999/99/99", "a text that is longer than its cell is wide"};
        return texts[Below(std::size(texts))];
    }
    // Targets for results are members, so they outlive the call; an export with two int targets
    // gets the same one twice.
    CString* Any(CString**) { return &m_text; }
    RECT* Any(RECT**) { return &m_rect; }
    int* Any(int**) { return &m_number; }
    std::span<const unsigned short> Any(std::span<const unsigned short>*) {
        for (unsigned short& rate : m_rates) rate = static_cast<unsigned short>(Below(60));
        // Zero to five rates, so the empty list is tried as well.
        return {m_rates, static_cast<std::size_t>(Below(static_cast<int>(std::size(m_rates))))};
    }
    std::span<const int> Any(std::span<const int>*) {
        // Shuffling keeps each index present once, so this is always a complete order.
        std::shuffle(std::begin(m_order), std::end(m_order), m_random);
        return m_order;
    }

    void UseMouse() {
        // WM_MOUSEMOVE is listed twice to come up twice as often.
        constexpr UINT messages[] = {WM_LBUTTONDOWN, WM_LBUTTONUP, WM_LBUTTONDBLCLK, WM_RBUTTONDOWN, WM_MOUSEMOVE, WM_MOUSEMOVE};
        const UINT message = messages[Below(std::size(messages))];
        // Positions begin at -10 to reach past the upper and left edges too.
        m_grid->SendMessage(message, Below(2) ? MK_LBUTTON : 0, MAKELPARAM(Below(420) - 10, Below(250) - 10));
        if (Below(5) == 0) m_grid->SendMessage(WM_VSCROLL, static_cast<WPARAM>(Below(9)));
        if (Below(5) == 0) m_grid->SendMessage(WM_HSCROLL, static_cast<WPARAM>(Below(9)));
        // The wheel's turn is in the high word: -120, 0 or 120, one notch either way or none.
        if (Below(5) == 0) m_grid->SendMessage(WM_MOUSEWHEEL, static_cast<WPARAM>(MAKELONG(0, Below(3) * 120 - 120)));
    }
    void Press() {
        constexpr UINT keys[] = {VK_TAB, VK_UP, VK_DOWN, VK_PRIOR, VK_NEXT, VK_RETURN, VK_ESCAPE, 'A'};
        if (!CWnd::GetFocus()) GridworkSetFocus(m_grid);
        // Asked again because SetFocus may have been refused; then the grid itself gets the keys.
        // Otherwise they go to whichever window has the focus.
        const HWND focused = CWnd::GetFocus() ? CWnd::GetFocus()->m_hWnd : m_grid->m_hWnd;
        const UINT key = keys[Below(std::size(keys))];
        // Posted and then delivered together, so that they pass through the message queue as typed
        // keys do. The character is a digit whatever the key is.
        PostMessage(focused, WM_KEYDOWN, key, 1);
        PostMessage(focused, WM_CHAR, static_cast<WPARAM>('0' + Below(10)), 1);
        PostMessage(focused, WM_KEYUP, key, 1);
        DeliverAll();
    }
    void Rebuild() {
        // All counts and sizes may be 0, so grids without columns, rows or area are part of the
        // run.
        GridworkSetGridRowColumn(m_grid, Below(4), Below(7));
        GridworkSetBodyGrid(m_grid, Below(mostRows));
        m_grid->MoveWindow(20, 20, Below(500), Below(300));
        GridworkStartGridCtrl(m_grid);
    }

    CWnd* m_grid;
    std::mt19937 m_random;
    CString m_text;
    RECT m_rect;
    int m_number = 0;
    unsigned short m_rates[6];
    // Must hold every column index once from the start, because it is only shuffled and never
    // filled again.
    int m_order[GridOwner::columns] = {0, 1, 2, 3};
};

}  // namespace

TEST(GridRandom, NeverLeavesItsRows) {
    constexpr unsigned seed = 11;
    GridOwner grid;
    Monkey monkey(grid, seed);
    for (int step = 0; step < steps; ++step) {
        monkey.Act();
        // Paints now and then, as drawing would also fail on a row or column that is gone, but
        // doing so at each step would take long.
        if (step % 100 == 0) static_cast<CWnd*>(grid)->UpdateWindow();
        // An empty grid counts as one row here, so -1 and 0 both pass. Stopping at the first
        // failure keeps the message to the step that caused it, and the seed and step tell how to
        // get there again.
        ASSERT_LT(GridworkGetBodyFocusRow(grid), std::max(GridworkGetRowCount(grid), 1)) << "seed " << seed << ", step " << step;
        ASSERT_LE(GridworkGetBodyTopRow(grid), std::max(GridworkGetRowCount(grid) - 1, 0)) << "seed " << seed << ", step " << step;
    }
}
