#pragma once

#include "uibase/dialog/GridForm.h"

// What a company pays in advance for its messages, in won: its credit and the tax on it.
struct CreditPayment {
    int credit = 0, tax = 0;
};
CreditPayment SplitPayment(int total, const CString& deal);

// A kind of deal. A monthly one is for the messages of one month; sold by a branch, it is without tax.
constexpr const char *monthlyDeal = "2", *branchDeal = "4";

std::function<GridValue(const TrRow&)> HundredthsIn(Field field);  // for a list's column
