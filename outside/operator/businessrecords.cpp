/*
 * Lists, adds, changes and removes the business records of companies, and tells a company's
 * industry by name. A record's main data and its contacts are saved by separate transactions into
 * the same entry, and the list reads both together. Saving a record also copies its industry to
 * the company's own entry, which is where IndustryOfCompany looks when a request names no group.
 */
#include "outside/operator/answers.h"
#include "transactions/industries.h"
#include "transactions/services.h"

// The table "business-records": how companies are registered as businesses.

namespace {

using namespace tr9202::record;

// The key and the day of registration are listed but stand in neither table of saved columns, as
// ChangeRecord sets them itself when it adds a record.
const FieldColumns listedRecord{
    {kind, "kind"},
    {businessNumber, "number"},
    {name, "name"},
    {registeredBy, "registered-by"},
    {representative, "representative"},
    {opened, "opened"},
    {corporateNumber, "corporate-number"},
    {address, "address"},
    {addressRest, "address-rest"},
    {headOffice, "head-office"},
    {headOfficeRest, "head-office-rest"},
    {type, "type"},
    {item, "item"},
    {reason, "reason"},
    {issued, "issued"},
    {firstContact, "contact"},
    {firstTitle, "title"},
    {firstPhone, "phone"},
    {firstEmail, "email"},
    {secondContact, "second-contact"},
    {secondTitle, "second-title"},
    {secondPhone, "second-phone"},
    {secondEmail, "second-email"},
    {registered, "registered"},
    {key, "key"},
    {branch, "branch"},
    {salesPerson, "sales-person"},
    {industryGroup, "industry-group"},
    {industry, "industry"},
    {statisticsReason, "statistics-reason"},
};

// The contacts are left out here, so changing a record does not touch those that SaveContacts has
// stored. A column added to one of these tables usually needs its counterpart in listedRecord.
const FieldColumns savedRecord{
    {tr9200::registeredBy, "registered-by"},
    {tr9200::kind, "kind"},
    {tr9200::businessNumber, "number"},
    {tr9200::name, "name"},
    {tr9200::representative, "representative"},
    {tr9200::opened, "opened"},
    {tr9200::corporateNumber, "corporate-number"},
    {tr9200::address, "address"},
    {tr9200::addressRest, "address-rest"},
    {tr9200::headOffice, "head-office"},
    {tr9200::headOfficeRest, "head-office-rest"},
    {tr9200::type, "type"},
    {tr9200::item, "item"},
    {tr9200::reason, "reason"},
    {tr9200::issued, "issued"},
    {tr9200::industryGroup, "industry-group"},
    {tr9200::industry, "industry"},
    {tr9200::statisticsReason, "statistics-reason"},
};

const FieldColumns savedContacts{
    {tr9201::firstContact, "contact"},
    {tr9201::firstTitle, "title"},
    {tr9201::firstPhone, "phone"},
    {tr9201::firstEmail, "email"},
    {tr9201::secondContact, "second-contact"},
    {tr9201::secondTitle, "second-title"},
    {tr9201::secondPhone, "second-phone"},
    {tr9201::secondEmail, "second-email"},
};

// Picks the records by the company that the request names, not by the company of the user who
// asks.
TrRecord Records(Exchange& exchange) {
    const auto records = Matching(exchange.company["business-records"], "company", exchange.request.Text(tr9202::companyId));
    return exchange.List(tr9202::records.first, tr9202::next, tr9202::records, records, listedRecord);
}

// Mode "1" adds an entry with nothing but key, company and day, then goes the same way as a
// change, which fills in the rest. Mode "3" removes the record.
TrRecord ChangeRecord(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString asked = request.Text(tr9200::mode);
    Table& records = exchange.company["business-records"];
    CString changed = request.Text(tr9200::key);
    if (asked == "1") {
        // Checked before anything is added, so a refusal leaves no half-filled record behind.
        if (!exchange.company["company"].Find("id", request.Text(tr9200::companyId))) return exchange.RefuseMissing("회사를");
        // The number is padded with zeros to eleven digits: 42 becomes 00000000042.
        changed = CString::Formatted("%011d", records.NextNumber("key"));
        Entry& added = records.FindOrAdd("key", changed);
        added.Set("company", request.Text(tr9200::companyId));
        added.Set("registered", Now("%Y%m%d"));
    }
    Entry* record = changed.IsEmpty() ? nullptr : records.Find("key", changed);
    // The key alone is not enough: the record must also belong to the company named in the
    // request, or it counts as missing.
    if (!record || !SameText(record->Text("company"), request.Text(tr9200::companyId)))
        return exchange.RefuseMissing("사업자 정보를");
    if (asked == "3") {
        // From here on the record's pointer must not be used; the reply takes the key from the
        // text kept in changed.
        records.Remove("key", changed);
    } else {
        Store(*record, savedRecord, request);
        Entry& company = *exchange.company["company"].Find("id", request.Text(tr9200::companyId));
        // The company carries the industry of whichever record was saved last.
        Store(company, {{tr9200::industryGroup, "industry-group"}, {tr9200::industry, "industry"}}, request);
    }
    exchange.company.Save();
    TrRecord reply = exchange.Reply(tr9200::reply::length);
    // The comma writes the key first and then returns the record itself.
    return reply.Text(tr9200::reply::key, changed), reply;
}

// The record must exist already, as contacts are never the first thing saved of it.
TrRecord SaveContacts(Exchange& exchange) {
    Entry* record = exchange.company["business-records"].Find("key", exchange.request.Text(tr9201::key));
    if (!record) return exchange.RefuseMissing("사업자 정보를");
    Store(*record, savedContacts, exchange.request);
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

// By the codes that are asked for, or the company's own.
TrRecord IndustryOfCompany(Exchange& exchange) {
    const TrRow& request = exchange.request;
    CString group = request.Text(tr6917::group), code = request.Text(tr6917::industry);
    const Entry* company = exchange.company["company"].Find("id", request.Text(tr6917::companyId));
    // Group and code are replaced together: without a group, a code in the request is dropped for
    // the company's, since a code has its meaning only within its group.
    if (group.IsEmpty() && company) {
        group = company->Text("industry-group");
        code = company->Text("industry");
    }
    TrRecord reply = exchange.Reply(tr6917::reply::length);
    reply.Text(tr6917::reply::group, group).Text(tr6917::reply::industry, code);
    for (const Entry* each : Matching(exchange.company["industries"], "group", group)) {
        // The entry with code "000" holds the name of the group itself. The two tests are
        // independent, so a company whose code is "000" gets that name in both fields.
        if (SameText(each->Text("industry"), "000")) reply.Text(tr6917::reply::groupName, each->Text("name"));
        if (SameText(each->Text("industry"), code)) reply.Text(tr6917::reply::industryName, each->Text("name"));
    }
    return reply;
}

}  // namespace

Answers BusinessRecordAnswers() {
    return {
        {6917, IndustryOfCompany, ForUsers, {{"company", tr6917::companyId}}},
        {9200, ChangeRecord, {tr9200::mode, "", "123", ForStaff}, {}},
        {9201, SaveContacts, ForStaff, {}},
        {9202, Records, ForStaff, {}},
    };
}
