#pragma once

#include "main/functions/Function.h"
#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/dialog/CGridworkMng.h"

// A page of the main window with a list of callers. Each row offers what can be done with its caller.
class SubScreen : public CESBaseDlgEx {
public:
    static constexpr int width = 412, height = 190;     // of every form
    static constexpr int list = 1000, emptyText = 999;  // the grid and what stands in it when there is nothing to list

    static FormControl EmptyText(const char* text);  // a line of the form, before the list
    SubScreen(const DialogForm& form, CESMainDlg& main) : CESBaseDlgEx(form), m_main(main) {}

    virtual void FocusFirst() { GetDlgItem(list)->SetFocus(); }
    virtual void OnShown() {}          // the user has come to it
    virtual void OnStoreLoaded() {}    // after each login
    virtual void OnGroupsChanged() {}  // the store has new customer groups
    BOOL PreTranslateMessage(MSG* message) override;

protected:
    BOOL OnInitDialog() override;
    static const MessageTable& Table();
    const MessageTable& Messages() const override { return Table(); }

    virtual Caller CallerAt(int row) const = 0;
    virtual void Open(int row);  // a double click or Enter
    void ShowWhetherEmpty();     // after each change of the list
    CGridworkMng& List() const { return Control<CGridworkMng>(list); }

private:
    void OnRightClick(GridCell cell);
    void OnDoubleClick(GridCell cell) { OpenRow(cell.row); }
    bool PressKey(const MSG& message);
    void ChooseFirstRow();
    void OpenRow(int row);
    void ShowRowMenu(int row, CPoint screen);

    CESMainDlg& m_main;
};
