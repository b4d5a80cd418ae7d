#pragma once

#include "common/keys.h"
#include "commondlg/services/ServiceRegistration.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/PeriodBar.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

// What companies have bought beside their telephones, for the operator: when it was paid and invoiced, and its next period.
class CESAddedServiceDlg : public CESBaseDlgEx {
public:
    explicit CESAddedServiceDlg(const CString& askedBy);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    using Change = ServiceRegistration::Change;
    struct Task {
        Change change;
        std::vector<ServiceRegistration> chosen;
        std::map<CString, std::vector<KeptRow>, KeyOrder> known{};  // what their companies have now, by their ids
    };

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
    void ReadNextCompany(Task task);
    void SendMerged(Task task);
    void KeepAsSaved(const Task& task, const TrRow& sent);
    bool HasUnsaved() const override;

    CGridworkMng& List() const;
    ServiceRegistration& At(int row);  // rows move when they are sorted
    bool IsChosen(int row) const;

    CString m_askedBy;
    PeriodBar m_period;
    std::vector<ServiceRegistration> m_registrations;
    PendingReply m_search{*this};
    bool m_choosesAll = false;  // once all have come

    Saving m_saving{*this, Saving::Doubles};
    PendingReply m_company{*this, PendingReply::Input::Free};
};
