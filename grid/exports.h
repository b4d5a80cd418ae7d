// What both grid libraries offer. Each library's header includes this with its own prefix for the names.
// A row, column or head row outside the grid is refused: nothing changes, and the result is 0, -1 or an empty text.
// A colour of -1 (CLR_NONE) is the default of the colour table. A text comes with how many of its bytes count.

// Drawing
PELTA_EXPORT void GRID(SetGridRowColumn)(CWnd* grid, int headRows, int columns);
// Comes after SetGridRowColumn and the column formats, since it starts the grid with the columns
// it finds.
PELTA_EXPORT void GRID(StartGridCtrl)(CWnd* grid);  // once the columns are described
PELTA_EXPORT void GRID(ReCalcGridCtrl)(CWnd* grid);
PELTA_EXPORT void GRID(RedrawItems)(CWnd* grid);  // after rows were added
PELTA_EXPORT void GRID(SetGridDrawStop)(CWnd* grid, int stop);
PELTA_EXPORT void GRID(SetEnableGrid)(CWnd* grid, int enable);
PELTA_EXPORT void GRID(SetEmptyText)(CWnd* grid, const char* text);  // stands there while there are no rows
PELTA_EXPORT void GRID(SetFocus)(CWnd* grid);
PELTA_EXPORT void GRID(SetControlFont)(CWnd* grid, int points, const char* face);
PELTA_EXPORT void GRID(SetParentFont)(CWnd* grid, CFont** normal, CFont** bold);

// Layout
PELTA_EXPORT void GRID(SetColumnRate)(CWnd* grid, std::span<const unsigned short> percent);
// A rate is the column's laid-out width in percent of the client width, rounded to the nearest
// whole number, so the rates need not add up to 100. The last one has a comma after it too.
PELTA_EXPORT void GRID(GetColumnWidthRate)(CWnd* grid, CString* rates);  // "%d," for each column
PELTA_EXPORT int GRID(SetColumnVisible)(CWnd* grid, int col, int visible);
// A hidden column and a column number outside the grid both give 0.
PELTA_EXPORT int GRID(GetColumnVisible)(CWnd* grid, int col);
// The count is held between 0 and the number of columns, so call this after SetGridRowColumn: 5 on
// a grid of 3 columns becomes 3. The result is 1 in either case.
PELTA_EXPORT int GRID(SetFixedColumn)(CWnd* grid, int count);
PELTA_EXPORT void GRID(SetColumnResize)(CWnd* grid, int allow);
PELTA_EXPORT int GRID(SetColumnMove)(CWnd* grid, int allow);
// Gives 0 and leaves the order alone until SetColumnMove has allowed moving, even when the new
// order comes from the program.
PELTA_EXPORT int GRID(SetColumnOrderAry)(CWnd* grid, std::span<const int> order);
// Rows below 0 count as 0, and there is an upper bound. The number is stored both as the rows in
// view and as the rows per page.
PELTA_EXPORT void GRID(SetBodyViewRowCount)(CWnd* grid, int rows);
PELTA_EXPORT int GRID(GetBodyViewRowCount)(CWnd* grid);
PELTA_EXPORT void GRID(SetBodyUsed)(CWnd* grid, int used);
PELTA_EXPORT void GRID(SetGridFixedType)(CWnd* grid, int fixed);
PELTA_EXPORT void GRID(SetGridFixedRowHeight)(CWnd* grid, int pixels);
PELTA_EXPORT int GRID(GetHeadRowCount)(CWnd* grid);
PELTA_EXPORT void GRID(SetHeaderUsed)(CWnd* grid, int used);

// Head cells
PELTA_EXPORT void GRID(SetTitleData)(CWnd* grid, int headRow, int col, const char* text);
PELTA_EXPORT int GRID(SetHeadText)(CWnd* grid, int headRow, int col, const char* text, short length, COLORREF fore);
PELTA_EXPORT int GRID(SetHeadNumber)(CWnd* grid, int headRow, int col, const char* text, short length, COLORREF fore);
PELTA_EXPORT void GRID(SetHeadAutoText)(CWnd* grid, int headRow, int col, const char* text, short length, COLORREF fore);
PELTA_EXPORT void GRID(SetHeadAutoNumber)(CWnd* grid, int headRow, int col, const char* text, short length, COLORREF fore);
PELTA_EXPORT void GRID(SetHeadData)(CWnd* grid, int headRow, int col, const char* source, short width, int type, COLORREF fore,
                                    const char* suffix);
PELTA_EXPORT void GRID(SetHeadAutoData)(CWnd* grid, int headRow, int col, const char* source, short width, int type, COLORREF fore,
                                        const char* suffix);
PELTA_EXPORT void GRID(GetHeadData)(CWnd* grid, int headRow, int col, CString* text);
PELTA_EXPORT void GRID(SetHeadFormat)(CWnd* grid, int headRow, int col, COLORREF back, int align, short top, short bottom,
                                      short left, short right);
PELTA_EXPORT void GRID(SetHeadAlign)(CWnd* grid, int headRow, int col, int align);
PELTA_EXPORT void GRID(SetHeadBackColor)(CWnd* grid, int headRow, int col, COLORREF back);
// The kind is the number of a CellKind, as in the Gridwork call for flat buttons in the head.
PELTA_EXPORT void GRID(SetHeadCellType)(CWnd* grid, int headRow, int col, int kind);
PELTA_EXPORT void GRID(SetHeadTicksAll)(CWnd* grid, int headRow, int col);  // a box that ticks the column's enabled rows
PELTA_EXPORT void GRID(SetHeadPushButton)(CWnd* grid, int headRow, int col);
PELTA_EXPORT void GRID(SetHeadCheckBox)(CWnd* grid, int headRow, int col, short state);
PELTA_EXPORT int GRID(GetHeadIsChecked)(CWnd* grid, int headRow, int col);
PELTA_EXPORT int GRID(SetHeadBitmap)(CWnd* grid, int headRow, int col, short image);
PELTA_EXPORT int GRID(SetHeadFontBold)(CWnd* grid, int headRow, int col);
PELTA_EXPORT void GRID(SetHeadCellMultiline)(CWnd* grid, int headRow, int col, int multiline);
PELTA_EXPORT int GRID(SetHeadCellMerge)(CWnd* grid, int headRow, int lastHeadRow, int col, int lastCol);
PELTA_EXPORT int GRID(SetHeadFocusCell)(CWnd* grid, int headRow, int col);
PELTA_EXPORT void GRID(SetHead3dDraw)(CWnd* grid, int flag);

// Columns
PELTA_EXPORT void GRID(SetBodyFormat)(CWnd* grid, int col, short top, short bottom, short left, short right);
// The index goes from 0 to 99; outside that the call does nothing. The push button and check box
// calls put a single centre alignment in place, so set alignments after them.
PELTA_EXPORT void GRID(SetBodyAlign)(CWnd* grid, int col, int index, int align);  // 0 left, 1 centre, 2 right
PELTA_EXPORT void GRID(SetBodyColColor)(CWnd* grid, int col, COLORREF back);
// A band line beyond the period set with SetBodyBackColor is ignored, so set the period first.
PELTA_EXPORT void GRID(SetBodyColMerge)(CWnd* grid, short bandLine, short col, short span, UINT format);
PELTA_EXPORT int GRID(SetBodyCheckBoxType)(CWnd* grid, int col, int type);  // 0: a click toggles the box
// Turns the whole column into buttons and replaces its alignments with centre.
PELTA_EXPORT void GRID(SetBodyPushButton)(CWnd* grid, int col);
// A limit below 0 is stored as 0. The edit calls replace the column's whole edit format: a mask
// set earlier is gone after this one.
PELTA_EXPORT int GRID(SetBodyEditNormalFormat)(CWnd* grid, int col, int limit, int password, int upperCase);
PELTA_EXPORT int GRID(SetBodyEditNumberFormat)(CWnd* grid, int col, int digits, int decimals);
PELTA_EXPORT int GRID(SetBodyEditFormatFixed)(CWnd* grid, int col, const char* mask);
// Blanks around the mask and the fixed text are dropped before they are stored, so neither can
// begin or end with one.
PELTA_EXPORT int GRID(SetBodyEditFixedText)(CWnd* grid, int col, const char* mask, const char* fixedText);
PELTA_EXPORT int GRID(SetBodyComboBox)(CWnd* grid, int col, int kind);  // 4, 5 or 6; 4 asks the owner first
PELTA_EXPORT int GRID(SetBodyColEditRow)(CWnd* grid, int row, int col);
// Each call adds one more range to those already there; the columns are not checked and the result
// is 1.
PELTA_EXPORT int GRID(SetBodyDivideFocus)(CWnd* grid, int fromCol, int toCol);

// Rows
PELTA_EXPORT int GRID(GetRowCount)(CWnd* grid);
PELTA_EXPORT int GRID(AddBodyText)(CWnd* grid, const char* text, short length, COLORREF fore);
PELTA_EXPORT int GRID(AddBodyNumber)(CWnd* grid, const char* text, short length, COLORREF fore);
PELTA_EXPORT int GRID(AddBodyCheckBox)(CWnd* grid, short state, COLORREF fore);
PELTA_EXPORT int GRID(AddBodyFormatText)(CWnd* grid, const char* text, int length, COLORREF fore);
PELTA_EXPORT int GRID(InsertBodyText)(CWnd* grid, int row, const char* text, short length, COLORREF fore);
PELTA_EXPORT int GRID(InsertBodyNumber)(CWnd* grid, int row, const char* text, short length, COLORREF fore);
PELTA_EXPORT int GRID(InsertBodyCheckBox)(CWnd* grid, int row, short state, COLORREF fore);
PELTA_EXPORT int GRID(InsertBodyFormatText)(CWnd* grid, int row, const char* text, int length, COLORREF fore);
PELTA_EXPORT int GRID(DeleteItem)(CWnd* grid, int row, int count, int scroll);
PELTA_EXPORT int GRID(DeleteAllItem)(CWnd* grid);
PELTA_EXPORT int GRID(SetBodyGrid)(CWnd* grid, int rows);
PELTA_EXPORT int GRID(BodyMoveNext)(CWnd* grid);
PELTA_EXPORT int GRID(BodyMovePrev)(CWnd* grid);
PELTA_EXPORT int GRID(SetBodyHideItem)(CWnd* grid, int row, const char* text);
PELTA_EXPORT void GRID(GetBodyHideItem)(CWnd* grid, int row, CString* text);
PELTA_EXPORT int GRID(SetBodyCodeItem)(CWnd* grid, int row, const char* code, short type);
PELTA_EXPORT void GRID(GetBodyCodeItem)(CWnd* grid, int row, CString* code);
PELTA_EXPORT short GRID(GetBodyCodeType)(CWnd* grid, int row);
PELTA_EXPORT int GRID(SetBodyToolTip)(CWnd* grid, int row, const char* text);

// Cells
PELTA_EXPORT int GRID(SetBodyText)(CWnd* grid, int row, int col, const char* text, short length, COLORREF fore);
PELTA_EXPORT int GRID(SetBodyNumber)(CWnd* grid, int row, int col, const char* text, short length, COLORREF fore);
PELTA_EXPORT int GRID(SetBodyAutoText)(CWnd* grid, int row, int col, const char* text, short length, COLORREF fore);  // repaints
PELTA_EXPORT int GRID(SetBodyRedrawCell)(CWnd* grid, int row, int col, const char* text, short length, COLORREF fore);
// Unlike SetBodyNumber, this keeps the blanks around the number unless trimming is on, so they
// reach the number formatting.
PELTA_EXPORT int GRID(SetBodyAutoNumber)(CWnd* grid, int row, int col, const char* text, short length, COLORREF fore);
// The length is not read: the text counts up to its closing zero and is put through the column's
// mask, if it has one.
PELTA_EXPORT int GRID(SetBodyFormatText)(CWnd* grid, int row, int col, const char* text, int length, COLORREF fore);
PELTA_EXPORT void GRID(GetBodyFormatText)(CWnd* grid, int row, int col, CString* text);
PELTA_EXPORT void GRID(GetItemData)(CWnd* grid, int row, int col, CString* text);
PELTA_EXPORT int GRID(SetBodyCheckBox)(CWnd* grid, int row, int col, short state, COLORREF fore);
// Takes the place where the column is shown, not its number; the two differ once columns have been
// moved.
PELTA_EXPORT int GRID(GetBodyIsChecked)(CWnd* grid, int row, int position);
PELTA_EXPORT int GRID(SetBodyBitmap)(CWnd* grid, int row, int col, short image);
// Gives 0 when the cell already has this picture as well as when there is no cell, so 0 need not
// mean an error.
PELTA_EXPORT int GRID(SetBodyAutoBitmap)(CWnd* grid, int row, int col, short image);
PELTA_EXPORT short GRID(GetBodyBitmapIdx)(CWnd* grid, int row, int col);
PELTA_EXPORT int GRID(SetBodyCellBackColor)(CWnd* grid, int row, int col, COLORREF back);
PELTA_EXPORT int GRID(SetBodyCellBackAndForeColor)(CWnd* grid, int row, int col, COLORREF back, COLORREF fore);
// On success the result is colourRow itself, so 0 may mean either colour row 0 or a missing cell.
PELTA_EXPORT int GRID(SetBodyForeColorIndex)(CWnd* grid, int row, int col, int colourRow);
PELTA_EXPORT void GRID(SetBodyCellEnable)(CWnd* grid, int row, int col, int enable);

// Editing; the column is the place where it is shown
PELTA_EXPORT int GRID(SetBobyEditFocus)(CWnd* grid, int row, int col);
PELTA_EXPORT int GRID(SetBodyEditFocus)(CWnd* grid, int row, int col);
PELTA_EXPORT int GRID(SetBodyComboFocus)(CWnd* grid, int row, int col);
// The index counts from 0; one outside the column's items gives 0 and changes nothing.
PELTA_EXPORT int GRID(SetBodyComboSel)(CWnd* grid, int row, int col, int index);
// Picks the first item with exactly this code and repaints the grid. An unknown code gives 0, with
// no repaint.
PELTA_EXPORT int GRID(SetBodyComboHideSel)(CWnd* grid, int row, int col, const char* code);
PELTA_EXPORT int GRID(SetBodyComboHideSelNoDraw)(CWnd* grid, int row, int col, const char* code);
// Takes a column number. The items go and the grid is repainted, but this call does not touch the
// texts stored in the cells.
PELTA_EXPORT void GRID(SetBodyComboResetContent)(CWnd* grid, int col);
// Takes a column number. A code that is already in the list is added again, and the lookup by code
// then finds the earlier item.
PELTA_EXPORT int GRID(AddBodyComboData)(CWnd* grid, int col, const char* text, const char* code);
PELTA_EXPORT void GRID(GetBodyComboHideData)(CWnd* grid, int row, int col, CString* code);

// Colours and lines
PELTA_EXPORT void GRID(SetBodyBackColor)(CWnd* grid, short period, COLORREF first, COLORREF second);
PELTA_EXPORT void GRID(SetBodyLineColor)(CWnd* grid, COLORREF colour);
PELTA_EXPORT void GRID(SetBodyFixLineColor)(CWnd* grid, COLORREF colour);
PELTA_EXPORT void GRID(SetBodyBoldLine)(CWnd* grid, short everyN);
PELTA_EXPORT void GRID(SetFocusColor)(CWnd* grid, COLORREF colour);
PELTA_EXPORT void GRID(SetFocusDraw)(CWnd* grid, int draw);
PELTA_EXPORT void GRID(SetAutoUpdateColor)(CWnd* grid, COLORREF colour);
PELTA_EXPORT void GRID(SetDrawOuterLine)(CWnd* grid, int draw);
// Also switches the outer line on, so SetDrawOuterLine with 0 has to follow if the line should
// stay hidden.
PELTA_EXPORT void GRID(SetOuterLineColor)(CWnd* grid, COLORREF colour);
PELTA_EXPORT void GRID(SetGridBackGroudColor)(CWnd* grid, COLORREF colour);
PELTA_EXPORT void GRID(SetBodyFixedBackColor)(CWnd* grid, COLORREF first, COLORREF second);

// Scrolling and focus
PELTA_EXPORT int GRID(GetBodyTopRow)(CWnd* grid);
// Moves the focus row along with the top row. A negative row counts as 0, and 0 is accepted even
// with no rows.
PELTA_EXPORT int GRID(SetBodyTopRow)(CWnd* grid, int row);
PELTA_EXPORT int GRID(SetBodyTopCol)(CWnd* grid, int col);
// Gives -1 while there are no rows, whatever focus row is stored.
PELTA_EXPORT int GRID(GetBodyFocusRow)(CWnd* grid);
PELTA_EXPORT int GRID(SetBodyFocusRow)(CWnd* grid, int row);
PELTA_EXPORT int GRID(GetBodyFocusColumn)(CWnd* grid);
PELTA_EXPORT void GRID(SetSelChangeEvent)(CWnd* grid, int post);
PELTA_EXPORT int GRID(GetPointToBodyRow)(CWnd* grid, int x, int y);
// The rectangle is written when the result is 1; after 0 it still holds what the caller put there.
PELTA_EXPORT int GRID(GetBodyCellRect)(CWnd* grid, int row, int position, RECT* rect);

// Sorting and finding; type 0 compares texts, any other numbers
PELTA_EXPORT int GRID(SetBodySort)(CWnd* grid, int col, int type, int descending);
PELTA_EXPORT int GRID(SetBodyReSort)(CWnd* grid);
PELTA_EXPORT void GRID(GetBodySortInfo)(CWnd* grid, int* col, int* state);  // a SortState
PELTA_EXPORT int GRID(SetBodySortHeadClick)(CWnd* grid, int col, int type);
PELTA_EXPORT int GRID(SetBodySortHeadClickPushSub)(CWnd* grid, int col, int subCol, BYTE subType);
PELTA_EXPORT int GRID(FindBodyRow)(CWnd* grid, int col, const char* text, short length, short numeric, int fromRow);  // the last
PELTA_EXPORT int GRID(FindBodyRowFirst)(CWnd* grid, int col, const char* text, short length, short numeric, int fromRow);
// Affects texts set from then on; texts already in the cells stay as they are.
PELTA_EXPORT void GRID(BodyDataNoTrim)(CWnd* grid, int trim);  // 1: texts lose the blanks around them
