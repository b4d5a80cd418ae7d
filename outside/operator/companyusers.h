#pragma once

#include "outside/operator/Company.h"

// All companies stand in the same tables. An entry's column "company" says whose it is, that of a customer "owner"; the table
// "company-users" says it of the users. What names neither a company nor a user is the first one's, and so is a user who isn't
// listed.

CString FirstCompany(Company& company);
CString CompanyOf(Company& company, const Entry& user);
CString CompanyOfUser(Company& company, const CString& userId);  // no such user: the first one
CString OwnerOf(Company& company, const std::string& table, const Entry& entry);
const Entry* UserNamed(Company& company, const CString& text);  // by his key, his id or his line's number

// No id: of the first company
std::vector<const Entry*> OfCompany(Company& company, const std::string& table, const CString& companyId);
std::vector<const Entry*> UsersOf(Company& company, const CString& companyId = "");

bool IsOperatorsStaff(Company& company, const CString& userId);
