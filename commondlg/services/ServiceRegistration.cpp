#include "commondlg/services/ServiceRegistration.h"

#include "common/days.h"

using namespace tr9205;

namespace {

// A month ends with its last day; a year from a leap day is over on the first of March.
CString NextPeriodsDay(const CString& text, const CString& unit) {
    const std::optional<SYSTEMTIME> day = ReadDay(text);
    if (!day) return text;
    if (unit == "0") return WriteDay(StepDay(*day, 1));
    if (unit == "1") return WriteDay(StepMonth(*day, 1));
    if (unit != "2") return text;
    const SYSTEMTIME next = StepMonth(*day, 12);
    return WriteDay(next.wDay == day->wDay ? next : StepDay(next, 1));
}

}  // namespace

bool ServiceRegistration::IsPrepaid() const {
    return Row().Number(registration::service) == 0;
}

bool ServiceRegistration::MayBeChanged() const {
    return !IsPrepaid() && Text(registration::invoiced).IsEmpty();
}

ServiceRegistration ServiceRegistration::Next() const {
    ServiceRegistration next = *this;
    for (const Field date : {registration::start, registration::end, registration::stop})
        next.Set(date, NextPeriodsDay(Text(date), Text(registration::unit)));
    for (const Field date : {registration::paid, registration::invoiced}) next.Set(date, "");
    return next;
}

TrRequest ServiceRegistration::Request(Change change, HWND replyTo) const {
    constexpr std::pair<Field, Field> sent[] = {
        {tr9203::key, registration::key},
        {tr9203::registered, registration::registered},
        {tr9203::service, registration::service},
        {tr9203::line, registration::line},
        {tr9203::unitPrice, registration::unitPrice},
        {tr9203::quantity, registration::quantity},
        {tr9203::unit, registration::unit},
        {tr9203::period, registration::period},
        {tr9203::start, registration::start},
        {tr9203::end, registration::end},
        {tr9203::stop, registration::stop},
        {tr9203::payment, registration::payment},
        {tr9203::paid, registration::paid},
        {tr9203::invoiced, registration::invoiced},
    };
    TrRequest request(9203, tr9203::length, replyTo);
    request.Number(tr9203::mode, static_cast<int>(change));
    for (const auto& [field, from] : sent) request.Text(field, Text(from));
    if (change == Change::Renew) request.Text(tr9203::companyId, Text(registration::companyId));
    return request;
}
