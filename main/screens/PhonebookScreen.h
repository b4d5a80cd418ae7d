#pragma once

#include "main/screens/SubScreen.h"

// The company's customers, page by page: those of a group, or whose name or number has what is searched for.
class PhonebookScreen : public SubScreen {
public:
    explicit PhonebookScreen(CESMainDlg& main);

    void FocusFirst() override;
    void OnShown() override;
    void OnGroupsChanged() override;
    void OnCustomerSaved(const TrReply&) override;

protected:
    const MessageTable& Messages() const override;
    Caller CallerAt(int row) const override { return m_customers[row]; }

private:
    void Search();
    void AskForPage();
    void OnCustomers(const TrReply& reply);

    std::vector<Caller> m_customers;  // as the list's rows
    bool m_hasSearched = false;
};
