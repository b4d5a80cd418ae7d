#pragma once

#include "admin/companies/CompanyWindow.h"
#include "transactions/KeptRow.h"
#include "transactions/services.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/RecordFields.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

// The add-on services that a company has bought, each for one of its lines: when they are billed and paid, and their next period.
class CESAdminService : public CompanyWindow {
public:
    CESAdminService(CWnd* owner, const CustomerCompany& company, std::function<void()> onRegistered);

    bool HasUnsaved() const override { return m_fields.IsChanged(); }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    using Registrations = std::vector<KeptRow>;  // of tr9204
    static Registrations::const_iterator WithKey(const Registrations& services, const CString& key);

    void OnCompany() override;
    void OnLines() override;
    void ClearForm();
    void OnBusiness(const TrReply& reply);
    void LoadServices();
    TrRequest ServicesRequest() const;
    void OnServices(const TrReply& reply);
    void OnCell(GridCell cell);

    void OnLineChosen();
    void OnServiceChosen();
    void OnUnitChosen();
    void OnPaid();
    void OnLengthLeft();
    void ShowPeriod();
    void ShowPrice();
    void ShowAmounts();

    bool HasAll();
    void New();
    void Save();
    void Renew();
    void ReadServices(std::function<void(const Registrations& now)> then);
    bool ShowLatest(const Registrations& now);
    void SendChanged(const Registrations& now);
    void SendNextPeriod(const Registrations& now);
    void Delete();
    TrRequest Request(const char* mode, const CString& key) const;
    void Send(const TrRequest& request);

    bool IsCentrex() const;  // the chosen line
    bool IsPrepaid(int row) const;
    CString TextOf(int item) const { return m_fields.TextOf(item); }
    PeriodUnit ChosenUnit() const;
    void SetDay(int item, const CString& day);
    void SetAmount(int item, double amount);
    void SetCode(int item, const char* code);
    CGridworkMng& List() const;

    std::function<void()> m_onRegistered;
    Registrations m_services;  // as the rows of the list
    CString m_business;        // the key of the company's business registration
    CString m_key;             // of the service that is shown; empty: a new one
    CString m_length;          // of the period that is shown
    int m_countShown = 0;      // how often the form has shown another one
    RecordFields m_fields, m_businessFields;
    PendingReply m_businessQuestion{*this, PendingReply::Input::Free}, m_question{*this};
    Saving m_saving{*this, Saving::Doubles};
};
