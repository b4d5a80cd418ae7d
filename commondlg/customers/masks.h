#pragma once

#include "common/formatting.h"

// Names and numbers as the current user may see them.

CString MaskedNumber(CString number);  // with dashes
CString MaskedName(CString name);      // a customer may be named by his number alone

constexpr const char* unnamedCustomer = "-고객";  // behind the number
