/*
 * Decides what may change in a registration, works out its next period, merges it with newer data
 * and turns it into a request. The object itself holds the values as the user sees them and
 * m_saved those last known from the server; IsChanged compares the two. Merge translates a row of
 * tr9204 into such a server state and passes it to KeepAsSaved, which brings both up to date.
 */
#include "commondlg/services/ServiceRegistration.h"

#include "transactions/billingperiods.h"
#include "transactions/merging.h"

using namespace tr9205;

bool ServiceRegistration::IsPrepaid() const {
    return Row().Number(registration::service) == 0;
}

bool ServiceRegistration::MayBeChanged() const {
    return !IsPrepaid() && Row().Moment(registration::invoiced).IsEmpty();
}

// The copy keeps the key, the line, the price and the kind of payment. The new period starts
// unpaid and without an invoice, and its stop date is the due date that PeriodAfter gives.
ServiceRegistration ServiceRegistration::Next() const {
    ServiceRegistration next = *this;
    const BillingPeriod period =
        PeriodAfter(Text(registration::end), Row().Number(registration::period), Meaning(registration::unit));
    next.Set(registration::start, period.start);
    next.Set(registration::end, period.end);
    next.Set(registration::stop, period.due);
    for (const Field date : {registration::paid, registration::invoiced}) next.Set(date, "");
    return next;
}

void ServiceRegistration::KeepAsSaved(const KeptRow& sent) {
    // The merge needs the old m_saved to tell what the user has changed, so m_saved is replaced
    // afterwards. If 20260131 was sent as the stop date and the user has typed 20260228 since, the
    // row keeps 20260228 and still counts as changed. The four fields are those that can be edited
    // in the list.
    static_cast<KeptRow&>(*this) =
        Merged(*this, m_saved, sent, {registration::stop, registration::payment, registration::paid, registration::invoiced});
    m_saved = sent;
}

void ServiceRegistration::Merge(const TrRow& now) {
    namespace known = tr9204::registration;
    constexpr std::pair<Field, Field> fields[] = {
        {registration::registered, known::registered},
        {registration::line, known::line},
        {registration::service, known::service},
        {registration::unitPrice, known::unitPrice},
        {registration::quantity, known::quantity},
        {registration::period, known::period},
        {registration::unit, known::unit},
        {registration::start, known::start},
        {registration::end, known::end},
        {registration::stop, known::stop},
        {registration::payment, known::payment},
        {registration::paid, known::paid},
        {registration::invoiced, known::invoiced},
    };
    // Starts from the last saved state, so that fields without a counterpart in the table, such as
    // the customer and the supply amount, keep their values and don't look changed.
    KeptRow latest = m_saved;
    for (const auto& [field, from] : fields) latest.Set(field, now.Text(from));
    KeepAsSaved(latest);
}

TrRequest ServiceRegistration::Request(Change change) const {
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
    TrRequest request(9203, tr9203::length, nullptr);
    request.Number(tr9203::mode, static_cast<int>(change));
    for (const auto& [field, from] : sent) request.Text(field, Text(from));
    // An edit is sent without the company id; its key already names the registration.
    if (change == Change::Renew) request.Text(tr9203::companyId, Text(registration::companyId));
    return request;
}
