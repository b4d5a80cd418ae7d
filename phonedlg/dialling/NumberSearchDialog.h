#pragma once

#include "phonedlg/dialling/DialPadDialog.h"
#include "uibase/messagebox/messages.h"
#include "uibase/requests/PendingReply.h"

// Calls a number that the user types, or finds among colleagues and customers by name or number.
class NumberSearchDialog : public DialPadDialog {
public:
    NumberSearchDialog(const PhoneForm& form, Service service, const CString& userId)
        : DialPadDialog(form, userId), m_service(service) {}

    bool CheckService();  // false: the user's line doesn't offer it, and the user knows

protected:
    static const MessageTable& Table();
    static PhoneForm Form(const char* title, std::vector<FormControl> buttons);

    void Search();
    static bool CanBeCalled(const CString& number);

private:
    void ChooseKind(WPARAM kind, LPARAM);
    void OnFindButton();
    void OnNumberChange();
    void OnNumbers(const TrReply& reply);
    bool IsChecked(int id) const;

    Service m_service;
    PendingReply m_question{*this};
};
