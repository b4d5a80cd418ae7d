#pragma once

#include "phonedlg/frame/CVOVarezBase.h"
#include "uibase/dialog/MaskedField.h"
#include "uibase/requests/PendingReply.h"

#include <string>

// Calls somebody back who asked for it, and keeps what became of the request.
class CVOVarezCallback : public CVOVarezBase {
public:
    // The request as a row of tr3020; the list that has it hears when it is done.
    CVOVarezCallback(std::string_view request, HWND list);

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
    void OnRequestSaved(const TrReply& reply);
    void SaveCustomer();
    void OnCustomerSaved(const TrReply& reply);
    void TellCustomersChanged();
    void TellList();
    void Finish();

    TrRow Request() const { return TrRow(m_request); }
    CString Number() const;
    int ChosenState() const;  // 0: none
    bool IsNewCustomer() const;

    const std::string m_request;
    const HWND m_list;
    int m_state = 0;  // as it is being saved
    MaskedField m_name;
    PendingReply m_question{*this};
};
