#pragma once

#include "phonedlg/Callbench.h"
#include "phonedlg/dialling/NumberSearchDialog.h"

// Places a call.
class CVOVarezCall : public NumberSearchDialog {
public:
    explicit CVOVarezCall(const CString& userId) : NumberSearchDialog(Form(), DialService, userId) {}

    // Shows a number, which the user then calls. Without a customer the one before still counts.
    void Dial(const char* number, const CallDialInfo* customer, int customerPopup);
    BOOL PreTranslateMessage(MSG* message) override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    static const PhoneForm& Form();

    void CallTyped() { Call(TypedNumber()); }
    void OnFoundDoubleClick(GridCell cell) { Call(FoundNumber(cell.row)); }
    void OnEnter();
    void Call(const CString& number);
    CString CustomerWith(const CString& number) const;

    CallDialInfo m_customer;
    int m_customerPopup = 1;
};
