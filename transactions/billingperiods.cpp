#include "transactions/billingperiods.h"

#include "common/days.h"

#include <algorithm>

namespace {

constexpr int dueDay = 10;  // of the month after the period

SYSTEMTIME LastDay(const SYSTEMTIME& start, int length, PeriodUnit unit) {
    if (unit == PeriodUnit::Day) return StepDay(start, length - 1);
    return LastOfMonth(start, (unit == PeriodUnit::Year ? 12 * length : length) - 1);
}

BillingPeriod PeriodFrom(const SYSTEMTIME& start, int length, PeriodUnit unit) {
    if (length <= 0) return {.start = WriteDay(start)};
    const SYSTEMTIME end = LastDay(start, length, unit);
    return {.start = WriteDay(start), .end = WriteDay(end), .due = WriteDay(StepDay(FirstOfMonth(end, 1), dueDay - 1))};
}

}  // namespace

BillingPeriod PeriodFromNextMonth(const CString& registered, int length, PeriodUnit unit) {
    const auto day = ReadDay(registered);
    return day ? PeriodFrom(FirstOfMonth(*day, 1), length, unit) : BillingPeriod();
}

BillingPeriod PeriodAfter(const CString& lastDay, int length, PeriodUnit unit) {
    const auto day = ReadDay(lastDay);
    return day ? PeriodFrom(StepDay(*day, 1), length, unit) : BillingPeriod();
}

bool IsBilled(const std::vector<KeptRow>& registrations, const CString& line, int service, const BillingPeriod& period) {
    using namespace tr9204::registration;
    return std::ranges::any_of(registrations, [&](const KeptRow& each) {
        return each.Text(tr9204::registration::line) == line && each.Number(tr9204::registration::service) == service &&
               each.Text(start) <= period.end && period.start <= each.Text(end);
    });
}
