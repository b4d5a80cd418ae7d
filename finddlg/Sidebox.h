#pragma once

#include "finddlg/FoundUser.h"
#include "platform/export.h"
#include "platform/window/CWnd.h"
#include "uibase/requests/FoundCompany.h"

#include <optional>
#include <vector>

// Searches that the windows of the operator's staff share. They return when the user has chosen, or closed them: then nothing.

PELTA_EXPORT std::optional<FoundCompany> ChooseCompany(CWnd& parent);
PELTA_EXPORT std::optional<FoundUser> ChooseUser(CWnd& parent, const CString& companyId);

// The same for other programs. 1: "id;name" has been added to what is chosen, without commas.
extern "C" PELTA_EXPORT int ShowFindCompanyDlg(HWND parent, std::vector<CString>* chosen);
extern "C" PELTA_EXPORT int ShowFindUserDlg(HWND parent, const char* companyId, std::vector<CString>* chosen);
