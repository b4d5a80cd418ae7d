#pragma once

#include "uibase/lists/KeyedRows.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

// Which of the company's lines belong to one user: all lines at the left, those chosen at the right, and arrows between them. Whose
// choice the user may not change is only shown.
class LineChoiceDialog : public CESBaseDlgEx {
public:
    enum Item { CloseButton = 4042, Chosen, LinesName, ChosenName, TakeButton, RemoveButton, SaveButton, Lines };
    bool HasUnsaved() const override;

protected:
    struct Owner {
        CString userKey, userId;
        bool mayChange = true;
    };
    struct Records {
        int list, save;
        const char* title;
    };
    LineChoiceDialog(const Records& records, Owner owner, CWnd* parent);
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    virtual std::function<void()> WhenSaved() const { return nullptr; }  // what the store then learns of the chosen lines
    std::vector<const KeptRow*> ChosenLines() const;

private:
    void ShowOnly();
    void AskForChosen();
    void OnLines(const TrReply& reply);
    void OnReply(const TrReply& reply);
    void OnChosen(const TrReply& reply);
    void Take();
    void Remove();
    void Save();
    std::vector<CString> ChosenKeys() const;
    TrRequest SaveRequest(const char* step) const;

    const Records m_records;
    const Owner m_owner;
    KeyedRows m_lines, m_chosen;
    std::vector<CString> m_saved;  // as the server has them
    bool m_isLoaded = false;
    PendingReply m_question{*this};
    Saving m_saving{*this, Saving::Harmless};
};
