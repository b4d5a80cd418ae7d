#pragma once

#include "platform/text/CString.h"

// The industry under which statistics count a company.
struct StatisticsIndustry {
    CString group{}, code{}, standardCode{};
    CString groupName{}, name{};
};
