#pragma once

#include "outside/operator/Company.h"

// The users of all companies stand in one table; another one, "company-users", says whose they are. Who isn't listed there belongs
// to the first company.

CString CompanyOf(Company& company, const Entry& user);
std::vector<const Entry*> UsersOf(Company& company, const CString& companyId = "");  // no id: of the first company
CString CompanyOfUser(Company& company, const CString& userId);                      // no such user: the first one
// What a table has of a company. Entries without one are the first company's.
std::vector<const Entry*> OfCompany(Company& company, const std::string& table, const CString& companyId);
bool IsOperatorsStaff(Company& company, const CString& userId);
