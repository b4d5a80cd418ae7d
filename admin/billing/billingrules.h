#pragma once

#include "platform/text/CString.h"
#include "transactions/services.h"

// What an add-on service costs, in won; the price doesn't depend on the period's length. Units are those of billing periods.
int UnitPrice(const CString& service, PeriodUnit unit, const CString& start);
