#pragma once

#include "platform/text/CString.h"

// What an add-on service costs, in won; the price doesn't depend on the period's length. Units are those of billing periods.
int UnitPrice(const CString& service, const CString& unit, const CString& start);
