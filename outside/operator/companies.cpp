/*
 * Reads and saves a company's data and searches the companies. CompanyData uses one table of
 * fields for both directions, so what is saved and what is read back cannot drift apart.
 * FoundCompanies lets Fits test each company when the operator's staff ask, while for others it
 * goes straight to their own company.
 */
#include "transactions/companies.h"

#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "outside/operator/forms.h"

#include <algorithm>

namespace {

// A field stands at one place in the request and at another in the reply; the column joins the
// two.
struct CompanyField {
    Field saved, read;
    const char* column;
};
// The names are easily confused: the field representative is kept in the column "number", while
// the column "representative" holds representativeName.
constexpr CompanyField companyFields[] = {
    {tr9001::name, tr9001::reply::name, "name"},
    {tr9001::representativeName, tr9001::reply::representativeName, "representative"},
    {tr9001::contact, tr9001::reply::contact, "contact"},
    {tr9001::contactTitle, tr9001::reply::contactTitle, "contact-title"},
    {tr9001::email, tr9001::reply::email, "email"},
    {tr9001::mobile, tr9001::reply::mobile, "mobile"},
    {tr9001::fax, tr9001::reply::fax, "fax"},
    {tr9001::representative, tr9001::reply::representative, "number"},
    {tr9001::address1, tr9001::reply::address1, "address"},
    {tr9001::address2, tr9001::reply::address2, "address-rest"},
    {tr9001::reserved, tr9001::reply::reserved, "reserved"},
    {tr9001::branch, tr9001::reply::branch, "branch"},
    {tr9001::isBranch, tr9001::reply::isBranch, "is-branch"},
    {tr9001::salesPerson, tr9001::reply::salesPerson, "sales-person"},
    {tr9001::viewSetting, tr9001::reply::viewSetting, "view-setting"},
    {tr9001::privacy, tr9001::reply::privacy, "privacy"},
    {tr9001::statisticsSite, tr9001::reply::statisticsSite, "statistics-site"},
    {tr9001::noStatistics, tr9001::reply::noStatistics, "no-statistics"},
};
// A code of its own rather than a general one, for a main number that another company has.
constexpr int numberExists = 9998;

// Saving falls through into reading, so both modes answer from the stored entry. A company id that
// is not found means a new company when saving and a refusal when reading.
TrRecord CompanyData(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Table& companies = exchange.company["company"];
    const bool saves = request.Text(tr9001::mode) == "1";
    Entry* company = companies.Find("id", request.Text(tr9001::companyId));
    if (saves) {
        const Entry* sameNumber = companies.Find("number", request.Text(tr9001::representative));
        // A company may be saved with its own number unchanged. For a new one the pointer is still
        // null, so any company with that number refuses it.
        if (sameNumber && sameNumber != company) return exchange.Refuse(numberExists, "이미 있는 대표번호입니다.");
        if (!company) {
            // The new company does not take the id that was sent; it gets the next number with
            // zeros up to eleven digits, and the reply tells which.
            company = &companies.FindOrAdd("id", CString::Formatted("%011d", companies.NextNumber("id")));
            company->Set("registered", Now("%Y%m%d%H%M%S"));
        }
        // All columns of the table are written, so a request has to carry the unchanged values
        // too, not just the new ones.
        for (const CompanyField& field : companyFields) company->Set(field.column, request.Text(field.saved));
        exchange.company.Save();
    }
    if (!company) return exchange.RefuseMissing("회사를");

    TrRecord reply = exchange.Reply(tr9001::reply::length);
    reply.Text(tr9001::reply::mode, saves ? "1" : "0").Text(tr9001::reply::companyId, company->Text("id"));
    reply.Text(tr9001::reply::memoKey, company->Text("id")).Text(tr9001::reply::privacy, company->Text("privacy"));
    // In that form the reply to saving ends with the mode, the keys and the privacy setting.
    if (saves && WritesOtherForm("saves")) return reply;
    for (const CompanyField& field : companyFields) reply.Text(field.read, company->Text(field.column));
    reply.Text(tr9001::reply::points, company->Text("points"));
    reply.Text(tr9001::reply::connectionAddress, exchange.serverAddress);
    // The company stores just the keys of its branch and sales person. The names are looked up,
    // and stay empty if the key leads nowhere.
    if (const Entry* branch = exchange.company["sales-branches"].Find("key", company->Text("branch")))
        reply.Text(tr9001::reply::branchName, branch->Text("name"));
    if (const Entry* person = exchange.company["sales-persons"].Find("key", company->Text("sales-person")))
        reply.Text(tr9001::reply::salesPersonName, person->Text("name"));
    return reply;
}

// Kinds "2" and "4" are missing here because they search no single column; Fits deals with them
// before it looks into this map.
const std::map<CString, const char*> searchedColumns = {
    {"1", "name"}, {"3", "number"}, {"5", "id"}, {"6", "representative"}, {"7", "contact"}};

bool Fits(Exchange& exchange, const Entry& company) {
    const TrRow& request = exchange.request;
    const CString kind = request.Text(tr9003::kind), searched = request.Text(tr9003::searched).Trim();
    if (kind == "2") {
        // Only the day of registration counts, and both ends are included: a company registered at
        // 20240131235959 is still found by a search up to 20240131.
        const CString day = company.Text("registered").Left(8);
        return !(day < request.Text(tr9003::from)) && !(request.Text(tr9003::to) < day);
    }
    // One user whose line contains the searched digits is enough.
    if (kind == "4")
        return std::ranges::any_of(UsersOf(exchange.company, company.Text("id")),
                                   [&](const Entry* user) { return user->Text("line").Find(searched) >= 0; });
    const auto column = searchedColumns.find(kind);
    // A kind that is not known finds no company, rather than all of them.
    if (column == searchedColumns.end()) return false;
    const CString text = company.Text(column->second);
    // An id has to match as a whole, whereas the other columns need only contain the text.
    return kind == "5" ? SameText(text, searched) : text.Find(searched) >= 0;
}

// The operator's staff find all companies; anybody else the own one.
TrRecord FoundCompanies(Exchange& exchange) {
    const CString asking = exchange.userId;
    const Entry* user = exchange.company["users"].Find("id", asking);
    // The user's entry is needed below to find the own company, so this must come before it.
    if (!user) return exchange.RefuseMissing("사용자를");
    std::vector<const Entry*> found;
    if (IsOperatorsStaff(exchange.company, asking)) {
        found = All(exchange.company["company"]);
        std::erase_if(found, [&](const Entry* company) { return !Fits(exchange, *company); });
    } else {
        // The search is not applied here: the own company is listed whatever was searched for.
        found = Matching(exchange.company["company"], "id", CompanyOf(exchange.company, *user));
    }
    const auto fill = [](TrWriter& row, const Entry& company) {
        using namespace tr9003::company;
        const CString registered = company.Text("registered");
        Fill(row, {{id, "id"}, {name, "name"}, {number, "number"}}, company);
        row.Text(registeredDate, registered.Left(8)).Text(registeredTime, registered.Mid(8));
    };
    RowBlock rows = tr9003::reply::companies;
    // Set on a copy, so the layout that tr9003 declares stays as it is.
    rows.most = 20;
    return exchange.List(rows.first, tr9003::next, rows, found, fill);
}

}  // namespace

Answers CompanyAnswers() {
    return {
        {9001, CompanyData, {tr9001::mode, "0", "1", ForStaff}, {}},
        {9003, FoundCompanies, ForUsers, {}},
    };
}
