#pragma once

#include "phonedlg/reserved/ReservedCallDialog.h"
#include "uibase/dialog/MaskedField.h"

struct ReservedCustomer {
    CString name, number, memo;
};

// Reserves a call to a customer.
class CVOVarezAlarm : public ReservedCallDialog {
public:
    CVOVarezAlarm(const CString& userId, ReservedCustomer customer);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    MaskedField& FieldOf(WPARAM id);
    void OnFocus(WPARAM id, LPARAM) { FieldOf(id).Uncover(); }
    void OnFocusLost(WPARAM id, LPARAM) { FieldOf(id).Cover(); }
    void ShowList();
    void ChooseLead(WPARAM button, LPARAM);
    int Lead() const;  // seconds
    bool Has(const MaskedField& field, int id, const char* otherwise);
    CString Typed() const override;
    void Save() override;

    const ReservedCustomer m_customer;
    MaskedField m_name, m_number;
};
