#pragma once

#include "grid/Gridwork.h"
#include "uibase/dialog/ControlOwner.h"
#include "uibase/dialog/GridForm.h"

// A dialog's grid. It takes the place of an item of the dialog's template and is filled from the fields of replies.
class CGridworkMng : public ControlOwner {
public:
    CGridworkMng() : ControlOwner(DestroyGridworkCtrl) {}
    BOOL Create(int id, CWnd* dialog, int headRows, int columns);  // the rest is described through the grid's exports
    BOOL Create(int id, CWnd* dialog, GridForm form);

    // Rows of a form, filled by its columns. The grid shows them after Redraw.
    int AddRow(const TrRow& source);
    void SetRow(int row, const TrRow& source);
    void AddRows(const std::vector<TrRow>& sources);  // shown at once
    void Redraw();                                    // says so when there are none

    CString TextOf(const TrRow& source, int col) const;  // as a row of the list would show it

    int ColumnCount() const { return m_columns; }
    bool IsCount(int col) const { return !m_form.columns.empty() && m_form.columns[col].isCount; }

    // A field of a reply; see FieldType.
    int SetBodyText(int row, int col, const char* field, int width, int type);

    CString GetItemData(int row, int col, bool keepCommas = false) const;
    CString GetHeadData(int headRow, int col) const;
    CString GetBodyHideItem(int row) const;
    CString GetBodyComboHideData(int row, int col) const;

private:
    void DescribeColumn(int col);
    void DescribeKind(int col);
    void SetCell(int row, int col, const GridValue& value);

    int m_columns = 0;
    GridForm m_form;
};
