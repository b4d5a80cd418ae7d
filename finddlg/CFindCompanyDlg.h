/*
 * Declares a dialog for choosing a company: construct it with its parent and call Choose, which
 * returns when the dialog has closed. Most handlers only forward to m_search; both ways of picking
 * a company meet in End.
 */
#pragma once

#include "uibase/requests/CompanySearch.h"

class CFindCompanyDlg : public CESBaseDlgEx {
public:
    explicit CFindCompanyDlg(CWnd* parent);
    std::optional<FoundCompany> Choose();  // none: closed without a choice

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnKind() { m_search.ChooseKind(); }
    void Search() { m_search.Begin(); }
    void OnCompanies(const TrReply& reply) { m_search.Take(reply); }
    void OnLastPage() { m_search.GoOn(); }
    void OnDoubleClick(GridCell cell) { End(m_search.At(cell.row)); }
    void OnChooseButton();
    void End(const FoundCompany* chosen);

    CompanySearch m_search;
    std::optional<FoundCompany> m_chosen;
};
