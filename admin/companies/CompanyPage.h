#pragma once

#include "transactions/companies.h"
#include "transactions/KeptRow.h"
#include "uibase/dialog/RecordFields.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

// The data of the company that the operator has open, and its memo.
class CompanyPage : public CESBaseDlgEx {
public:
    // Whoever has the page hears of a company that was read or saved; clicks that aren't for the page go to the dialog around it.
    explicit CompanyPage(std::function<void(bool wasRead)> listener);

    void Open(const CString& id);
    void ShowNew();
    void RefreshPoints();  // what the user has typed stays
    bool HasUnsaved() const override;

    CString Id() const { return m_company.Text(tr9001::reply::companyId); }
    CString Name() const { return m_company.Text(tr9001::reply::name); }
    CString Branch() const { return CodeIn(m_company.Row(), tr9001::reply::branch); }
    bool IsBranch() const;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Show();
    void EnableButtons();
    void OnLeft(WPARAM item, LPARAM);
    void OnCompany(const TrReply& reply);
    void Save();
    void SaveOver(const TrRow& now);
    void OnSaved(const SavedRequest& saved, const CString& seller);
    bool HasAll();  // false: the user has read what is missing
    void HandOn(WPARAM button, LPARAM window);
    void ChooseSalesPerson();
    void TakeSeller(const TrRow& company);

    TrRequest MemoRequest() const;
    void OnMemo(const TrReply& reply);
    void ShowMemo(const CString& text);
    void SaveMemo();

    static CString CodeIn(const TrRow& company, Field field);  // empty: none
    TrRequest Request(const CString& company, const char* mode) const;
    CString Seller() const;
    CString MemoText() const;

    std::function<void(bool wasRead)> m_listener;
    RecordFields m_fields;
    KeptRow m_company{tr9001::reply::length};  // as the server has it, and whom the user has chosen to sell to it
    CString m_seller, m_memo;                  // as saved
    PendingReply m_reading{*this}, m_points{*this, PendingReply::Input::Free}, m_memoQuestion{*this};
    Saving m_saving{*this, Saving::Doubles}, m_memoSaving{*this, Saving::Harmless};
};
