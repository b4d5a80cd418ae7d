#pragma once

#include "phonedlg/dialling/NumberSearchDialog.h"

// Brings a third party into the user's call.
class CVOVarezThree : public NumberSearchDialog {
public:
    explicit CVOVarezThree(const CString& userId) : NumberSearchDialog(Form(), ThreePartyService, userId) {}

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    static const PhoneForm& Form();

    void Confer();
};
