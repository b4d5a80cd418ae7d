#pragma once

#include "phonedlg/frame/CVOVarezBase.h"
#include "uibase/dialog/MaskedField.h"
#include "uibase/requests/Saving.h"

#include <string>

// Calls somebody back who asked for it, and keeps what became of the request.
class CVOVarezCallback : public CVOVarezBase {
public:
    // The request as a row of tr3020; the list that has it hears when it is done.
    CVOVarezCallback(std::string_view request, HWND list);

    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void ShowRequest();
    void OnFocus(WPARAM field, LPARAM);
    void OnFocusLost(WPARAM field, LPARAM);

    void Call();
    void WriteMessage();
    void ChooseState(WPARAM button, LPARAM);
    void Save();
    void LookForRequest(const TrRequest& outcome, int page);
    bool MaySaveOver(const TrRow& now) const;
    TrRequest Outcome(int state) const;
    void SaveOutcome(const TrRequest& outcome);
    void RegisterCustomer(const CString& typed);
    TrRequest NewCustomer() const;
    void Finish(const CString& typed);
    void Cancel();

    TrRow Request() const { return TrRow(m_request); }
    CString Number() const;
    CString Customer() const;  // his key; empty: not known
    int ChosenState() const;   // 0: none
    bool IsNewCustomer() const;
    CString Typed() const;  // what would be lost

    const std::string m_request;
    const HWND m_list;
    int m_knownState;       // as the server had it
    bool m_isKept = false;  // the outcome is saved; a new customer may still have to be
    MaskedField m_name;
    CString m_settled;  // what was typed when it was shown, saved or given up
    Saving m_saving{*this, Saving::Doubles, m_userId};
};
