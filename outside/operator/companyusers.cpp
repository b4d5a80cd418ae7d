#include "outside/operator/companyusers.h"

#include "transactions/companies.h"

CString CompanyOf(Company& company, const Entry& user) {
    const Entry* listed = company["company-users"].Find("user", user.Text("key"));
    return listed ? listed->Text("company") : company["company"].entries.front().Text("id");
}

std::vector<const Entry*> UsersOf(Company& company, const CString& companyId) {
    const CString id = companyId.IsEmpty() ? company["company"].entries.front().Text("id") : companyId;
    std::vector<const Entry*> users;
    for (const Entry& user : company["users"].entries)
        if (SameText(CompanyOf(company, user), id)) users.push_back(&user);
    return users;
}

CString CompanyOfUser(Company& company, const CString& userId) {
    const Entry* user = company["users"].Find("id", userId);
    return user ? CompanyOf(company, *user) : company["company"].entries.front().Text("id");
}

std::vector<const Entry*> OfCompany(Company& company, const std::string& table, const CString& companyId) {
    const CString first = company["company"].entries.front().Text("id"), id = companyId.IsEmpty() ? first : companyId;
    std::vector<const Entry*> found;
    for (const Entry& entry : company[table].entries) {
        const CString owner = entry.Text("company");
        if (SameText(owner.IsEmpty() ? first : owner, id)) found.push_back(&entry);
    }
    return found;
}

bool IsOperatorsStaff(Company& company, const CString& userId) {
    const Entry* user = company["users"].Find("id", userId);
    return user && std::atoi(CompanyOf(company, *user)) == operatorsCompany;
}
