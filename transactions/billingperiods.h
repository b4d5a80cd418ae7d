#pragma once

#include "transactions/KeptRow.h"
#include "transactions/services.h"

#include <vector>

// How long an add-on service is paid for. Days are yyyymmdd.
struct BillingPeriod {
    CString start{}, end{};
    CString due{};  // when it must have been paid
};

// Without a length there is only a start.
BillingPeriod PeriodFromNextMonth(const CString& registered, int length, PeriodUnit unit);
BillingPeriod PeriodAfter(const CString& lastDay, int length, PeriodUnit unit);

// Whether one of a company's registrations, as tr9204 has them, bills a line's service for a part of the period already.
bool IsBilled(const std::vector<KeptRow>& registrations, const CString& line, int service, const BillingPeriod& period);
