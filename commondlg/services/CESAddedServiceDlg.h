#pragma once

#include "commondlg/services/ServiceRegistration.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PeriodBar.h"
#include "uibase/requests/RequestSeries.h"

// What companies have bought beside their telephones, for the operator: when it was paid and invoiced, and its next period.
class CESAddedServiceDlg : public CESBaseDlgEx {
public:
    explicit CESAddedServiceDlg(const CString& askedBy);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    using Change = ServiceRegistration::Change;

    void OnPeriodButton(WPARAM id, LPARAM);
    void Search();
    void OnRegistrations(const TrReply& reply);
    void OnLastPage();
    void OnSelected(GridCell cell);
    void OnBusinessRecords(const TrReply& reply);
    void ChooseAll(GridCell head);

    void OnEdited(GridCell cell);
    void OnPaymentChosen(GridCell cell);
    void SetDate(int row, int column, const CString& day);
    void ShowWhatMayChange(int row);
    void Edit();
    void Renew();
    void Send(Change change, const char* question);
    void OnChanged(SeriesEnd end);

    CGridworkMng& List() const;
    ServiceRegistration& At(int row);  // rows move when they are sorted
    bool IsChosen(int row) const;

    CString m_askedBy;
    PeriodBar m_period;
    std::vector<ServiceRegistration> m_registrations;
    std::optional<TrReply> m_lastBlock;  // when more follow
    PendingReply m_search{*this};
    RequestSeries m_changing{*this, &CESAddedServiceDlg::OnChanged};
    PendingReply m_company{*this, PendingReply::Input::Free};
};
