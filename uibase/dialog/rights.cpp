#include "uibase/dialog/rights.h"

#include "common/formatting.h"
#include "common/sitesettings.h"
#include "store/Ledgerbase.h"

#include <algorithm>

namespace {

// Numbers, whatever zeros they begin with.
bool IsListed(SiteSetting list, CString id) {
    std::vector<CString> listed;
    SplitString(GetSiteSetting(list), ",", listed);
    const auto isSame = [&](CString each) { return each.TrimLeft().TrimRight().TrimLeft('0') == id; };
    return !id.TrimLeft('0').IsEmpty() && std::ranges::any_of(listed, isSame);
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
