#pragma once

#include "stats/choosing/choosing.h"
#include "stats/choosing/TargetSource.h"

// What the windows have in common in which a page's targets are chosen.
class ChoosingDialog : public CESBaseDlgEx {
public:
    bool IsOf(const CWnd& page) const { return m_page == page.m_hWnd; }

protected:
    enum SharedItem { SaveButton = 1027, EndButton = 1031 };

    ChoosingDialog(const DialogForm& form, TargetChoice choice);
    BOOL OnInitDialog() override;
    static const MessageTable& Table();

    virtual void Save() = 0;
    void AllowSaving();  // once all is there that the user can choose from
    bool WasChosen(const CString& id) const;
    void Take(const std::vector<NamedTarget>& targets);  // hands them to the page and closes

private:
    const HWND m_page;
    const TargetChoice m_choice;
};
