#pragma once

#include "admin/AdminDialog.h"
#include "admin/companies/CustomerCompany.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/CompanySearch.h"

class CompanyPage;
class CompanyWindow;
class LinesPage;

// The operator looks after its customers: finds a company, keeps its data and its lines, and opens what else there is of it.
class CESAdminMain : public AdminDialog {
public:
    CESAdminMain();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void ChooseKind();
    void Search();
    void OnCompanies(const TrReply& reply);
    void OnLastPage();
    void OnHead();
    void OnChosen(GridCell cell);
    void MarkOpenCompany();
    void NewCompany();
    bool MayLeaveCompany();
    void OnCompany(bool wasRead);
    void TellWindows();
    void OnBranchTicked();

    void Charge();
    void ShowRegistration();
    void ShowServices();
    void ShowIndustries();
    bool HasCompany();
    CustomerCompany Company() const;
    std::vector<CompanyWindow*> Windows() const;  // those that are open
    void Place(HWND window);

    CompanySearch m_search;
    CompanyPage* m_data = nullptr;
    LinesPage* m_lines = nullptr;
    HWND m_registration = nullptr, m_services = nullptr;  // the user may have closed them
};
