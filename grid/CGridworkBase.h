#pragma once

#include "grid/layout/GridLayout.h"

// The cell that has the focus; its column is a position.
struct GridFocus {
    int headRow = -1;
    int row = -1;
    int formerRow = -1;
    int column = -1;
};

// The grid without its window: what it shows, where it lies, and the rows' comings and goings with the focus that follows them.
class CGridworkBase : protected GridWindow {
public:
    CGridworkBase(int headRows, int columns, COLORREF textColour);
    virtual ~CGridworkBase() = default;

    GridData data;
    GridLayout layout;
    GridFocus focus;
    bool trimsTexts = true;
    bool tellsFocusRow = false;
    bool drawStopped = false;
    int sortColumn = -1;

    void SetColumnCount(int headRows, int columns);

    int AddRow(bool relayout);
    bool InsertRow(int row, bool relayout);
    bool DeleteRows(int row, int count, bool scroll);
    void DeleteAllRows();
    bool MoveFocusRowDown();
    bool MoveFocusRowUp();
    void SetFocusRow(int row);
    void SetFocusFromHit(const GridHit& hit);

    // By column index; whether something changed.
    bool SetHeadText(int headRow, int column, std::string_view text, COLORREF fore);
    bool SetCellText(int row, int column, std::string_view text, COLORREF fore, short check = 0);
    void ReplaceText(int row, int column, std::string_view text);  // nothing but the text
    void Choose(int row, int column, const ComboItem& item);
    const std::string& GetCellData(int row, int column) const;  // the real text of a password

    void SortRows(int column, bool numeric, bool descending);
    void SetSorted(int column, SortState state);
    bool SortAgain();

    int FocusColumn() const { return data.columns.ColumnAt(focus.column); }
    void TickRows(int column, bool on);         // by position; only the enabled ones
    bool IsEnabled(int row, int column) const;  // by position
    bool IsActive(int column) const;            // by position; its cells are there to be pressed

protected:
    virtual void TellOwner(UINT message, LPARAM lParam) = 0;  // posted

private:
    void ExchangeFocusRow(int row);
    void ScrollAfterDeleting(int row, int count, bool scroll);

    COLORREF m_textColour;
};
