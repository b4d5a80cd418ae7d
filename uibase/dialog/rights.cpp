#include "uibase/dialog/rights.h"

#include "common/formatting.h"
#include "common/keys.h"
#include "common/sitesettings.h"
#include "store/options/windows.h"
#include "store/users.h"

#include <algorithm>

namespace {

bool IsListed(SiteSetting list, const CString& id) {
    std::vector<CString> listed;
    SplitString(GetSiteSetting(list), ",", listed);
    for (CString& each : listed) each.Trim();
    return !BareKey(id).empty() && std::ranges::any_of(listed, HasKey(id));
}

}  // namespace

bool IsOperatorStaff() {
    return IsListed(SiteSetting::OperatorCompanies, CurrentUser().companyId.Text());
}

bool IsHeadOfficeStaff() {
    return IsListed(SiteSetting::OperatorHeadOffice, CurrentUser().companyId.Text());
}

bool SetsStatisticsSites() {
    return IsHeadOfficeStaff() && IsListed(SiteSetting::OperatorStaff, CurrentUser().userId.Text());
}

bool MayDeleteCompanies() {
    return IsHeadOfficeStaff() && IsListed(SiteSetting::OperatorAdministrators, CurrentUser().userId.Text());
}

bool ManagesOwnCompany() {
    return GetManagerLogin(GetCurrentID()) != 0;
}
