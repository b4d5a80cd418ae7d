#pragma once

#include "admin/lines/CompanyLine.h"

// What the settings of a line allow each other. Settings are named by their field in tr9004.

bool MayChange(const CompanyLine& line, Field setting);

// Why a code can't be chosen; empty: it can.
CString WhyNot(const CompanyLine& line, Field setting, const CString& code);

// Sets it, and what depends on it.
void Choose(CompanyLine& line, Field setting, const CString& code);
CString CodeAfterRefusal(Field setting);

// Why a line can't be saved as it is; empty: it can.
CString WhyNotSaved(const CompanyLine& line, const CString& startingPassword);
