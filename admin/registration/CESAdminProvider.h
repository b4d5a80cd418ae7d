#pragma once

#include "admin/companies/CompanyWindow.h"
#include "admin/registration/StatisticsIndustry.h"
#include "transactions/KeptRow.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/RecordFields.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

// A company's business registrations, whom to reach about its invoices, and how statistics know it.
class CESAdminProvider : public CompanyWindow {
public:
    CESAdminProvider(CWnd* owner, const CustomerCompany& company);

    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnCompany() override;
    void LoadHistory();
    void OnHistory(const TrReply& reply);
    void OnCell(GridCell cell);
    TrRequest HistoryRequest() const;
    void Show(const KeptRow* record);  // none: a new one
    void ShowRegistration(const TrRow& record);
    void ClearRegistration();
    void ShowIndustryOf(const TrRow& record);
    void ShowIndustry(const StatisticsIndustry& industry);
    void OnIndustryNames(const TrReply& reply);
    void ChooseIndustry();

    void New();
    void OnLeft(WPARAM item, LPARAM);
    bool HasAll(std::initializer_list<std::pair<int, const char*>> needed);
    CString TextOf(int item) const;
    void Save();
    void SaveStatistics();
    TrRequest Request(const char* mode, const CString& key, const CString& registeredBy) const;
    void SaveOver(bool forStatistics);
    void TellDeleted();
    void Send(bool forStatistics);
    void ShowSaved(const TrRow& saved, const CString& key);
    void SaveContacts();
    void SendContacts(const std::vector<CString>& keys, const std::vector<TrRow>& now);
    void Delete();

    CGridworkMng& List() const;

    std::vector<KeptRow> m_records;
    CString m_key;  // of the record that is shown; empty: a new one
    StatisticsIndustry m_industry;
    bool m_isIndustryChosen = false;  // the user has chosen one that isn't saved yet
    CString m_formerAddress;          // which the head office had too
    bool m_showsFirst = true;
    int m_countShown = 0;  // how often the form has shown another one

    RecordFields m_fields, m_contacts, m_statistics;
    PendingReply m_history, m_names{*this, PendingReply::Input::Free};
    Saving m_saving{*this, Saving::Doubles}, m_contactSaving{*this, Saving::Harmless};
};
