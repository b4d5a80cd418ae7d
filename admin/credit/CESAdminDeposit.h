#pragma once

#include "admin/AdminDialog.h"
#include "uibase/lists/KeyedRows.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

// What a company has paid in advance for its messages. The operator adds a payment, or deletes one of which nothing has been used.
class CESAdminDeposit : public AdminDialog {
public:
    CESAdminDeposit(CWnd* parent, const CString& companyId, const CString& companyName);
    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnPrices(const TrReply& reply);
    void OnPayments(const TrReply& reply);
    void OnLastPage();
    void OnRow(GridCell cell);
    void ShowSplit();

    void Charge();
    void ChargeAgain(const TrRequest& request);
    void Delete();
    void Send(const TrRequest& request);
    TrRequest Request(const char* mode) const;
    CString Deal() const;
    double Typed(int item) const;
    void Clear();

    const CString m_companyId, m_companyName;
    std::vector<KeptRow> m_prices;
    KeyedRows m_payments;
    PendingReply m_priceQuestion{*this}, m_list{*this};
    Saving m_saving{*this, Saving::Doubles};
};
