#include "admin/billing/billingrules.h"

#include "common/days.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace {

constexpr struct {
    int service;
    int month, year;
} prices[] = {{9, 5000, 50000}, {5, 10000, 100000}, {3, 10000, 100000}, {1, 10000, 100000}, {11, 2000, 20000}, {12, 2000, 20000}};

constexpr int dueDay = 10;  // of the month after the period

SYSTEMTIME LastDay(const SYSTEMTIME& start, int length, const CString& unit) {
    if (unit == "0") return StepDay(start, length - 1);
    return LastOfMonth(start, (unit == "2" ? 12 * length : length) - 1);
}

BillingPeriod PeriodFrom(const SYSTEMTIME& start, int length, const CString& unit) {
    if (length <= 0) return {.start = WriteDay(start)};
    const SYSTEMTIME end = LastDay(start, length, unit);
    return {.start = WriteDay(start), .end = WriteDay(end), .due = WriteDay(StepDay(FirstOfMonth(end, 1), dueDay - 1))};
}

}  // namespace

BillingPeriod PeriodFromNextMonth(const CString& registered, int length, const CString& unit) {
    const auto day = ReadDay(registered);
    return day ? PeriodFrom(FirstOfMonth(*day, 1), length, unit) : BillingPeriod();
}

BillingPeriod PeriodAfter(const CString& lastDay, int length, const CString& unit) {
    const auto day = ReadDay(lastDay);
    return day ? PeriodFrom(StepDay(*day, 1), length, unit) : BillingPeriod();
}

int UnitPrice(const CString& service, const CString& unit, const CString& start) {
    const auto price = std::ranges::find_if(prices, [&](const auto& each) { return each.service == std::atoi(service); });
    if (price == std::end(prices)) return 0;
    if (unit != "0") return unit == "2" ? price->year : price->month;
    const auto day = ReadDay(start);
    return day ? static_cast<int>(std::nearbyint(static_cast<double>(price->month) / LastOfMonth(*day).wDay - 0.5)) : 0;
}
