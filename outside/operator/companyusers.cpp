#include "outside/operator/companyusers.h"

#include "transactions/companies.h"

CString FirstCompany(Company& company) {
    return company["company"].entries.front().Text("id");
}

CString CompanyOf(Company& company, const Entry& user) {
    const Entry* listed = company["company-users"].Find("user", user.Text("key"));
    return listed ? listed->Text("company") : FirstCompany(company);
}

CString CompanyOfUser(Company& company, const CString& userId) {
    const Entry* user = company["users"].Find("id", userId);
    return user ? CompanyOf(company, *user) : FirstCompany(company);
}

CString OwnerOf(Company& company, const std::string& table, const Entry& entry) {
    if (table == "company") return entry.Text("id");
    if (table == "users") return CompanyOf(company, entry);
    const bool worksElsewhere = table == "customers" || table == "callbacks";  // in the company of that column
    if (const CString owner = entry.Text(worksElsewhere ? "owner" : "company"); !owner.IsEmpty()) return owner;
    const char* const ofMessage = entry.Text("list") == "R" ? "recipient" : "sender";
    const Entry* user = UserNamed(company, entry.Text(table == "messages" ? ofMessage : "user"));
    return user ? CompanyOf(company, *user) : FirstCompany(company);
}

const Entry* UserNamed(Company& company, const CString& text) {
    for (const char* column : {"key", "id", "line"})
        if (const Entry* user = text.IsEmpty() ? nullptr : company["users"].Find(column, text)) return user;
    return nullptr;
}

std::vector<const Entry*> OfCompany(Company& company, const std::string& table, const CString& companyId) {
    const CString id = companyId.IsEmpty() ? FirstCompany(company) : companyId;
    std::vector<const Entry*> found;
    for (const Entry& entry : company[table].entries)
        if (SameText(OwnerOf(company, table, entry), id)) found.push_back(&entry);
    return found;
}

std::vector<const Entry*> UsersOf(Company& company, const CString& companyId) {
    return OfCompany(company, "users", companyId);
}

bool IsOperatorsStaff(Company& company, const CString& userId) {
    const Entry* user = company["users"].Find("id", userId);
    return user && std::atoi(CompanyOf(company, *user)) == operatorsCompany;
}
