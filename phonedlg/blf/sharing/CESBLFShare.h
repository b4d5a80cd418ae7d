#pragma once

#include "store/records.h"
#include "uibase/requests/CompanySearch.h"
#include "uibase/requests/Saving.h"

// Which lines of a company others may watch: the user's own company, or any that the operator chooses. Only the operator says with
// whom a company shares.
class CESBLFShare : public CESBaseDlgEx {
public:
    CESBLFShare(CWnd* parent, bool isOperator);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    struct Partner {
        CString key, companyId, name, number, lines;
    };
    struct SharedLine {
        CString key;
        _ESBLFList line;
    };
    static constexpr int none = -1;

    void ChooseCompany(const FoundCompany& company);
    void OnCompanyLines(const TrReply& reply);
    void AskForPartners();
    void OnPartners(const TrReply& reply);
    void ShowPartners();
    void OnPartnerClick(GridCell cell);
    void ShowPartner(int partner);
    void OnSharedLines(const TrReply& reply);

    void OnLineClick(GridCell cell);
    void SetTitle(int list, const char* format, std::size_t count);
    void Empty(int list);

    void Share();
    void Unshare();
    bool HasChosenPartner();
    TrRequest LinesRequest(const char* mode) const;
    void Change(std::deque<TrRequest> requests, const char* whenDone);
    void Finish();

    // For the operator's staff
    void SearchCompanies();
    void OnFoundCompanies(const TrReply& reply) { m_search.Take(reply); }
    void OnLastCompany() { m_search.GoOn(); }
    void OnCompanyClick(GridCell cell);
    void AddPartner();
    void DeletePartner();
    TrRequest PartnersRequest(const char* mode) const;

    CGridworkMng& List(int item) const { return Control<CGridworkMng>(item); }

    const bool m_isOperator;
    FoundCompany m_company;  // whose lines they are
    std::vector<_ESBLFList> m_lines;
    std::vector<Partner> m_partners, m_loadedPartners;  // as they are shown; until all have come
    CString m_partnerId;                                // whose shared lines are shown
    std::vector<SharedLine> m_shared;
    CompanySearch m_search;
    PendingReply m_linesQuestion{*this}, m_partnersQuestion{*this}, m_sharedQuestion{*this};
    Saving m_changes{*this, Saving::Doubles};
};
