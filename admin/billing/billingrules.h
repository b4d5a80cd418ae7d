#pragma once

#include "platform/text/CString.h"

// How long an add-on service is paid for, and what it costs. Days are yyyymmdd.

struct BillingPeriod {
    CString start{}, end{};
    CString due{};  // when it must have been paid
};

// Unit: "0" days, "1" months, "2" years. Without a length there is only a start.
BillingPeriod PeriodFromNextMonth(const CString& registered, int length, const CString& unit);
BillingPeriod PeriodAfter(const CString& lastDay, int length, const CString& unit);

// In won; the price doesn't depend on the period's length.
int UnitPrice(const CString& service, const CString& unit, const CString& start);
