#pragma once

// What the current user may open beside what everybody may. The operator's server asks the same again.

bool IsOperatorStaff();      // of a company that looks after the others
bool IsHeadOfficeStaff();    // registers lines for statistics
bool SetsStatisticsSites();  // few of the head office
bool MayDeleteCompanies();   // business registrations
bool ManagesOwnCompany();    // its departments, and who sees whose calls
