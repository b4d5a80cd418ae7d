#pragma once

#include "admin/organisation/Organisation.h"
#include "transactions/TrRequest.h"

// By tr9103: '1' adds the members to their departments, '2' deletes them, '3' changes them. With moves they come first in
// their new department, until its order is saved.
std::deque<TrRequest> MemberRequests(const CString& companyId, const char* mode, const std::vector<PlacedMember>& members,
                                     bool moves);
