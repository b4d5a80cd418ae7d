/*
 * Splits a payment into credit and tax, and makes the column functions that show amounts kept in
 * hundredths.
 */
#include "admin/credit/credit.h"

CreditPayment SplitPayment(int total, const CString& deal) {
    if (deal == branchDeal) return {.credit = total};
    // A total of 110000 gives 1100005 / 11 = 100000 and a tax of 10000; 100 gives 91 and 9. The
    // tax is what remains, so both parts always add up to the total.
    const int credit = static_cast<int>((total * 10LL + 5) / 11);  // the tax is a tenth of it; rounded half up
    return {.credit = credit, .tax = total - credit};
}

std::function<GridValue(const TrRow&)> HundredthsIn(Field field) {
    constexpr double hundredths = 100;
    return [field](const TrRow& row) {
        const double amount = static_cast<double>(row.LongNumber(field)) / hundredths;
        return GridValue(FormattedField(CString::Formatted("%.2f", amount), FieldNumber));
    };
}
