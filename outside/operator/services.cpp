/*
 * Keeps what companies pay for in the table "services" and lists it for the operator's staff.
 * Registrations searches all companies and adds up what it found, CompanyRegistrations shows a
 * single company, and ChangeRegistration adds, changes and removes entries. Amounts aren't stored:
 * both lists work them out from price and quantity as they fill their rows, through Supply and
 * WithTax.
 */
#include "transactions/services.h"

#include "common/days.h"
#include "outside/operator/answers.h"

#include <numeric>

namespace {

// The table "services": what companies pay for.
const FieldColumns registration{
    {tr9205::registration::key, "key"},           {tr9205::registration::registered, "registered"},
    {tr9205::registration::secondKey, "company"}, {tr9205::registration::line, "line"},
    {tr9205::registration::service, "service"},   {tr9205::registration::unitPrice, "price"},
    {tr9205::registration::quantity, "quantity"}, {tr9205::registration::period, "period"},
    {tr9205::registration::unit, "unit"},         {tr9205::registration::start, "start"},
    {tr9205::registration::end, "end"},           {tr9205::registration::stop, "stop"},
    {tr9205::registration::payment, "payment"},   {tr9205::registration::paid, "paid"},
    {tr9205::registration::invoiced, "invoiced"}, {tr9205::registration::companyId, "company"},
};

const FieldColumns ofCompany{
    {tr9204::registration::key, "key"},         {tr9204::registration::registered, "registered"},
    {tr9204::registration::line, "line"},       {tr9204::registration::service, "service"},
    {tr9204::registration::unitPrice, "price"}, {tr9204::registration::quantity, "quantity"},
    {tr9204::registration::period, "period"},   {tr9204::registration::unit, "unit"},
    {tr9204::registration::start, "start"},     {tr9204::registration::end, "end"},
    {tr9204::registration::stop, "stop"},       {tr9204::registration::payment, "payment"},
    {tr9204::registration::paid, "paid"},       {tr9204::registration::invoiced, "invoiced"},
};

// The company is missing here on purpose of the rule that Store never moves a registration to
// another company; ChangeRegistration sets it once, when the entry is added.
const FieldColumns changedRegistration{
    {tr9203::registered, "registered"},
    {tr9203::service, "service"},
    {tr9203::line, "line"},
    {tr9203::unitPrice, "price"},
    {tr9203::quantity, "quantity"},
    {tr9203::unit, "unit"},
    {tr9203::period, "period"},
    {tr9203::start, "start"},
    {tr9203::end, "end"},
    {tr9203::stop, "stop"},
    {tr9203::payment, "payment"},
    {tr9203::paid, "paid"},
    {tr9203::invoiced, "invoiced"},
};

// An empty price or quantity reads as 0, and so does the amount.
double Supply(const Entry& entry) {
    return std::atof(entry.Text("price")) * std::atof(entry.Text("quantity"));
}
// A tenth is added: a price of 10000 and a quantity of 3 make 30000, and 33000 with tax.
double WithTax(const Entry& entry) {
    return Supply(entry) * 1.1;
}
double Sum(const std::vector<const Entry*>& entries, double (*amount)(const Entry&)) {
    return std::accumulate(entries.begin(), entries.end(), 0.0, [&](double sum, auto* entry) { return sum + amount(*entry); });
}

// The name comes from the company's business record; without one it is empty and the registration
// is listed all the same.
CString CustomerName(Company& company, const Entry& entry) {
    const Entry* record = company["business-records"].Find("company", entry.Text("company"));
    return record ? record->Text("name") : CString();
}

bool IsAskedFor(const TrRow& request, const Entry& entry, const CString& customer) {
    // The request's date kind is the place in this list, so the order matters: 3 compares "end".
    // Kind 0 and numbers past the list leave the period out of account.
    constexpr const char* dates[] = {"", "registered", "start", "end", "stop", "paid", "invoiced"};
    const auto date = static_cast<std::size_t>(request.Number(tr9205::dateKind));
    if (date > 0 && date < std::size(dates)) {
        // Only the day counts. An empty date sorts before every day, so with a first day given,
        // entries that lack this date drop out.
        const CString day = entry.Text(dates[date]).Left(8);
        if (day < request.Text(tr9205::from) || request.Text(tr9205::to) < day) return false;
    }
    const CString service = request.Text(tr9205::service), payment = request.Text(tr9205::payment);
    // "99" stands for every service, and "0" below for every kind of payment.
    if (service != "99" && !SameText(service, entry.Text("service"))) return false;
    if (payment != "0" && !SameText(payment, entry.Text("payment"))) return false;
    const CString invoiced = request.Text(tr9205::invoiced);
    // "1" wants entries with an invoice date, other values except "0" want those without. For "1"
    // and an empty date both sides are true, so the entry is dropped.
    if (invoiced != "0" && (invoiced == "1") == entry.Text("invoiced").IsEmpty()) return false;
    return customer.Find(request.Text(tr9205::customer)) >= 0 && entry.Text("line").Find(request.Text(tr9205::line)) >= 0;
}

TrRecord Registrations(Exchange& exchange) {
    std::vector<const Entry*> found = All(exchange.company["services"]);
    // The customer's name isn't part of the entry, so it is looked up for each one before the
    // filter can compare it.
    std::erase_if(
        found, [&](const Entry* entry) { return !IsAskedFor(exchange.request, *entry, CustomerName(exchange.company, *entry)); });
    const auto fill = [&](TrWriter& row, const Entry& entry) {
        Fill(row, registration, entry);
        row.Text(tr9205::registration::customer, CustomerName(exchange.company, entry));
        row.Number(tr9205::registration::supply, Supply(entry)).Number(tr9205::registration::withTax, WithTax(entry));
    };
    TrRecord reply = exchange.List(tr9205::reply::length, tr9205::next, tr9205::reply::registrations, found, fill);
    // These totals cover everything found, not just the rows that fit into this reply.
    reply.Number(tr9205::reply::total, static_cast<double>(found.size()));
    reply.Number(tr9205::reply::supply, Sum(found, Supply)).Number(tr9205::reply::withTax, Sum(found, WithTax));
    return reply;
}

TrRecord CompanyRegistrations(Exchange& exchange) {
    using namespace tr9204;
    // Needs nothing from the exchange, as the company is known to the asker and its name isn't
    // sent.
    const auto fill = [](TrWriter& row, const Entry& entry) {
        Fill(row, ofCompany, entry);
        row.Number(registration::supply, Supply(entry)).Number(registration::withTax, WithTax(entry));
    };
    return exchange.List(registrations.first, next, registrations,
                         Matching(exchange.company["services"], "company", exchange.request.Text(companyId)), fill);
}

TrRecord ChangeRegistration(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString mode = request.Text(tr9203::mode);
    Table& services = exchange.company["services"];
    // Stays null without a key, which is how a new registration usually comes.
    Entry* entry = request.Text(tr9203::key).IsEmpty() ? nullptr : services.Find("key", request.Text(tr9203::key));
    // An existing entry keeps its company whatever the request says. The request's company counts
    // only if no entry was found.
    const CString company = entry ? entry->Text("company") : request.Text(tr9203::companyId);
    // Only adding works without an entry, but the company must exist in every mode, even for a
    // removal.
    if ((mode != "1" && !entry) || !exchange.company["company"].Find("id", company)) return exchange.RefuseMissing("부가서비스를");
    if (mode == "3") {
        services.Remove("key", request.Text(tr9203::key));
        exchange.company.Save();
        return exchange.Reply(trheader::size);
    }
    // All dates are checked before an entry is added or touched, so a refusal changes nothing.
    // Dates left empty pass.
    for (const Field date : {tr9203::start, tr9203::end, tr9203::stop, tr9203::paid, tr9203::invoiced})
        if (!request.Moment(date).IsEmpty() && !ReadDay(request.Text(date)))
            return exchange.Refuse(422, "날짜를 2026-01-31 형식으로 입력하세요.");
    if (mode == "1") {
        // Mode "1" makes a new entry even if the request names an existing one; the new one then
        // goes to that entry's company.
        entry = &services.FindOrAdd("key", CString::Formatted("%011d", services.NextNumber("key")));
        // Must be set here, since the columns stored below don't include it.
        entry->Set("company", company);
    }
    Store(*entry, changedRegistration, request);
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

}  // namespace

Answers ServiceAnswers() {
    return {
        {9203, ChangeRegistration, {tr9203::mode, "", "123", ForStaff}, {}},
        {9204, CompanyRegistrations, ForStaff, {}},
        {9205, Registrations, ForStaff, {}},
    };
}
