#pragma once

#include "admin/AdminDialog.h"
#include "admin/companies/CustomerCompany.h"
#include "common/keys.h"

#include <utility>

// A window that shows more of the company that the operator has open, and follows him to the next one.
class CompanyWindow : public AdminDialog {
public:
    void ShowCompany(const CustomerCompany& company) {
        const CustomerCompany former = std::exchange(m_company, company);
        if (former.name != company.name) ShowTitle();
        if (!SameKey(former.id, company.id))
            OnCompany();
        else if (former.lines != company.lines)
            OnLines();
    }

protected:
    CompanyWindow(const DialogForm& form, CWnd* owner, const CustomerCompany& company)
        : AdminDialog(form, owner), m_company(company) {}
    BOOL OnInitDialog() override {
        AdminDialog::OnInitDialog();
        ShowTitle();
        return TRUE;
    }
    virtual void OnCompany() = 0;
    virtual void OnLines() {}  // they come a moment later, and when some are saved

    CustomerCompany m_company;

private:
    void ShowTitle() { SetTitle(m_whatItShows + " - " + m_company.name); }

    const CString m_whatItShows = m_title;
};
