#pragma once

#include "outside/operator/Company.h"

// The users of all companies stand in one table; another one, "company-users", says whose they are. Who isn't listed there belongs
// to the first company.

CString CompanyOf(Company& company, const Entry& user);
std::vector<const Entry*> UsersOf(Company& company, const CString& companyId = "");  // no id: of the first company
bool IsOperatorsStaff(Company& company, const CString& userId);
