#pragma once

#include "admin/organisation/Organisation.h"
#include "uibase/requests/Saving.h"

// Reads the departments of a company, or who works in some of them, and then goes on.
class OrganisationReader {
public:
    using Then = std::function<void()>;

    OrganisationReader(Saving& saving, const CString& companyId, Organisation& organisation)
        : m_companyId(companyId), m_organisation(organisation), m_saving(saving) {}

    void ReadDepartments(Then then, HoldReason reason = HoldReason::Saves);
    void ReadMembers(std::deque<int> departments, Then then, HoldReason reason = HoldReason::Saves);

private:
    const CString m_companyId;
    Organisation& m_organisation;
    Saving& m_saving;
};
