#pragma once

#include "uibase/requests/CompanySearch.h"
#include "uibase/requests/Saving.h"

// The operator adds companies with which one shares its lines.
class CESBLFShareAdd : public CESBaseDlgEx {
public:
    CESBLFShareAdd(CWnd* parent, FoundCompany company, std::vector<CString> partnerIds);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Search() { m_search.Begin(m_company.address); }
    void OnFoundCompanies(const TrReply& reply) { m_search.Take(reply, m_company.id); }
    void OnLastCompany() { m_search.GoOn(); }
    void Add();
    void OnAdded(const CString& companyId);
    CString StateOf(const FoundCompany& company) const;  // empty: it can be added

    const FoundCompany m_company;
    std::vector<CString> m_partnerIds;
    CompanySearch m_search;
    Saving m_adding{*this, Saving::Doubles};
};
