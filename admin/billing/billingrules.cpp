/*
 * Looks up a service's price by month or year, and derives the price of a day from the monthly
 * one.
 */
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

}  // namespace

int UnitPrice(const CString& service, PeriodUnit unit, const CString& start) {
    const auto price = std::ranges::find_if(prices, [&](const auto& each) { return each.service == std::atoi(service); });
    // An unknown service costs 0, and so does a day without a readable start.
    if (price == std::end(prices)) return 0;
    if (unit != PeriodUnit::Day) return unit == PeriodUnit::Year ? price->year : price->month;
    const auto day = ReadDay(start);
    // Taking off 0.5 before rounding drops the fraction: 5000 in a month of 31 days is 161.29,
    // then 160.79, and so 161.
    return day ? static_cast<int>(std::nearbyint(static_cast<double>(price->month) / LastOfMonth(*day).wDay - 0.5)) : 0;
}
