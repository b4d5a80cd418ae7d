#pragma once

#include "commondlg/services/ServiceRegistration.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/LatestData.h"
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
    void Load();
    void OnRegistrations(const TrReply& reply);
    void OnLastPage();
    void OnSelected(GridCell cell);
    void OnBusinessRecords(const TrReply& reply);
    void ChooseAll(GridCell);
    void ChooseLoaded();

    void OnEdited(GridCell cell);
    void OnPaymentChosen(GridCell cell);
    void SetDate(int row, int column, const CString& day);
    void ShowWhatMayChange(int row);
    void Edit();
    void Renew();
    void Send(Change change, const char* question);
    void ReadNextCompany();
    void SendMerged();
    void OnChanged(const TrReply&);
    void OnAllChanged(SeriesEnd end);
    bool HasUnsaved() const override;

    CGridworkMng& List() const;
    ServiceRegistration& At(int row);  // rows move when they are sorted
    bool IsChosen(int row) const;

    CString m_askedBy;
    PeriodBar m_period;
    std::vector<ServiceRegistration> m_registrations;
    PendingReply m_search{*this};
    bool m_choosesAll = false;  // once all have come

    Change m_change{};
    std::vector<ServiceRegistration> m_toChange;
    std::map<CString, std::vector<KeptRow>> m_known;  // what companies have now, by their ids
    LatestData m_latest{*this};
    RequestSeries m_changing{*this, &CESAddedServiceDlg::OnAllChanged, &CESAddedServiceDlg::OnChanged};
    PendingReply m_company{*this, PendingReply::Input::Free};
};
