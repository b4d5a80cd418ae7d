#pragma once

#include "grid/editing/CGridworkEdit.h"
#include "grid/layout/GridLayout.h"

class CGridworkCtrl;

// Edits a cell in its place: with an edit for text, with a combo for a choice.
class CellEditor {
public:
    explicit CellEditor(CGridworkCtrl& grid) : m_grid(grid) {}
    ~CellEditor();

    bool tabEntersCombos = false;

    bool IsOpen() const { return m_open != Kind::None; }
    void StartEdit(int row, int position);
    void EndEdit(bool store);
    void SetText(int row, int position, const char* text);
    void OpenCombo(int row, int position);
    void CloseCombo();
    void End() { EndEdit(true), CloseCombo(); }

    // The focus goes to the cell, which comes into view and is edited.
    void Enter(int row, int position);
    void Follow();  // after rows moved

    void OnKey(UINT key);  // one that leaves the edit
    void OnComboSelect(const char* text);
    void OnComboClosed();

private:
    enum class Kind { None, Edit, Combo };

    Kind KindOf(int row, int position) const;  // what would open there
    void Open(Kind kind, int row, int position);
    void Hide(CWnd& window);
    void Prepare(const CInfoColFormat& format);
    CRect PlaceOfEdit(const CRect& cell) const;
    CString TextToEdit(int row, int position) const;
    CString TypedText() const;
    bool CreateCombo(const CRect& cell);
    void FillCombo(int row, int position);
    void EnterNext(int step);
    void EnterRow(int row);

    CGridworkCtrl& m_grid;
    CGridworkEdit m_edit;
    CWnd* m_combo = nullptr;
    CFont* m_font = nullptr;  // the combo's
    CFont* m_boldFont = nullptr;
    Kind m_open = Kind::None;
    int m_position = -1;  // of the cell; its row is marked
    CString m_former;     // its text before
};
