#pragma once

#include "main/functions/Function.h"
#include "transactions/TrReply.h"
#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/QuietQuestion.h"

// A page of the main window with a list of callers. Each row offers what can be done with its caller.
class SubScreen : public CESBaseDlgEx {
public:
    static constexpr int width = 412, height = 190;  // of every form
    static constexpr int list = 1000;                // the grid

    SubScreen(const DialogForm& form, CESMainDlg& main) : CESBaseDlgEx(form), m_main(main) {}

    virtual void FocusFirst() { GetDlgItem(list)->SetFocus(); }
    virtual void OnShown() {}          // the user has come to it
    virtual void OnStoreLoaded() {}    // after each login
    virtual void OnGroupsChanged() {}  // the store has new customer groups
    virtual void OnCustomerSaved(const TrReply&) {}
    BOOL PreTranslateMessage(MSG* message) override;

protected:
    static const MessageTable& Table();
    const MessageTable& Messages() const override { return Table(); }

    virtual Caller CallerAt(int row) const = 0;
    virtual void Open(int row);  // a double click or Enter
    CGridworkMng& List() const { return Control<CGridworkMng>(list); }

    // Only a good answer is heard. Nobody is told of a lost connection: the page is read anew after it.
    void Ask(const TrRequest& request, const std::function<void(const TrReply& reply)>& hears);
    bool IsAsking() const { return m_question.IsWaiting(); }

private:
    void OnRightClick(GridCell cell);
    void OnDoubleClick(GridCell cell) { OpenRow(cell.row); }
    bool PressKey(const MSG& message);
    void ChooseFirstRow();
    void OpenRow(int row);
    void ShowRowMenu(int row, CPoint screen);

    CESMainDlg& m_main;
    QuietQuestion m_question;
};
