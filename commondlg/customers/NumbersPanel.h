#pragma once

#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PendingReply.h"

// The further numbers of a customer.
class NumbersPanel : public CESBaseDlgEx {
public:
    NumbersPanel();

    void ShowNumbersOf(const CString& customerKey);  // empty: a new customer, who has none yet
    void KeepAs(const CString& customerKey) { m_customerKey = customerKey; }

protected:
    const MessageTable& Messages() const override;

private:
    void AddNumber();
    void SaveChecked();
    void DeleteChecked();
    void SendChecked(const CString& mode);
    std::vector<int> CheckedRows() const;

    void OnNumbers(const TrReply& reply);
    void ShowNumbers(const TrReply& reply);
    void OnEditBegin(GridCell cell);
    void OnEditEnd(GridCell cell);
    CWnd* List() const { return Control<CGridworkMng>(4079); }

    PendingReply m_question{*this};
    CString m_customerKey;
    std::vector<CString> m_numbers;  // of the rows, which show them masked
};
