#pragma once

#include "transactions/TrRequest.h"
#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/dialog/CGridworkMng.h"

#include <optional>

// One of the lists of counselling codes while it is being changed. What is kept is the codes; the grid shows them.
class CodeList {
public:
    static GridForm Form();

    CodeList(CESBaseDlgEx& window, CGridworkMng& grid) : m_window(window), m_grid(grid) {}

    void Show(const std::vector<TrRow>& codes);  // as the server has them
    bool Merge(const std::vector<TrRow>& now);   // what others have changed meanwhile; false: they have deleted some
    void Clear();
    void Choose(int row);

    void Add();
    void DeleteTicked();
    std::vector<CString> TickedIds() const;  // but for the chosen one
    bool IsChosenTicked() const { return m_chosen >= 0 && IsTicked(m_chosen); }
    void Press(GridCell cell);  // its arrows move a code
    void TakeName(int row);     // as the user has typed it

    bool IsEmpty() const { return m_codes.empty(); }
    bool IsChanged() const { return m_isChanged; }
    bool HasDeleted() const { return !m_deleted.empty(); }
    bool AllAreNamed() const;
    int Chosen() const { return m_chosen; }  // -1: none, or somebody else has deleted it
    CString ChosenId() const;                // empty: a new code, or none

    void Write(TrRequest& request, const RowBlock& rows) const;
    void WriteDeleted(TrRequest& request, const RowBlock& rows) const;
    void ForgetDeleted() { m_deleted.clear(); }
    void ForgetGone(const std::vector<TrRow>& now);  // of the deleted ones, what others have deleted as well
    void RestoreDeleted();

private:
    enum Column { Ticked, Order, Name, Up, Down };
    struct Code {
        CString id, name;  // a new one has no id yet
        CString saved;     // its name, as the server has it
    };

    bool IsTicked(int row) const;
    std::optional<Code> ChosenCode() const;
    int RowOf(const Code& code) const;  // also of one that has got its id meanwhile
    bool IsMoved() const;
    void ShowAll();
    void ShowRow(int row);
    void Refuse(const char* why) const;

    CESBaseDlgEx& m_window;
    CGridworkMng& m_grid;
    std::vector<Code> m_codes, m_deleted;
    std::vector<CString> m_loaded;  // the ids in the server's order
    int m_chosen = -1;
    bool m_isChanged = false;
};
