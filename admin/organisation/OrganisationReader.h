#pragma once

#include "admin/organisation/Organisation.h"
#include "uibase/requests/LatestData.h"

// Reads the departments of a company, or who works in some of them, and then goes on. Asking anew forgets what was asked before.
class OrganisationReader {
public:
    using Then = std::function<void()>;

    OrganisationReader(CESBaseDlgEx& window, const CString& companyId, Organisation& organisation)
        : m_companyId(companyId), m_organisation(organisation), m_latest(window) {}

    void ReadDepartments(Then then);
    void ReadMembers(std::deque<int> departments, Then then);

private:
    const CString m_companyId;
    Organisation& m_organisation;
    LatestData m_latest;
};
