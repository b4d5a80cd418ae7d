#include "transactions/companies.h"

#include "outside/operator/answers.h"

namespace {

struct CompanyField {
    Field saved, read;
    const char* column;
};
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
constexpr int numberExists = 9998;

TrRecord CompanyData(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Table& companies = exchange.company["company"];
    const bool saves = request.Text(tr9001::mode) == "1";
    Entry* company = companies.Find("id", request.Text(tr9001::companyId));
    if (saves) {
        const Entry* sameNumber = companies.Find("number", request.Text(tr9001::representative));
        if (sameNumber && sameNumber != company) return exchange.Refuse(numberExists, "이미 있는 대표번호입니다.");
        if (!company) company = &companies.FindOrAdd("id", CString::Formatted("%011d", companies.NextNumber("id")));
        for (const CompanyField& field : companyFields) company->Set(field.column, request.Text(field.saved));
        exchange.company.Save();
    }
    if (!company) return exchange.Refuse(404, "없는 회사입니다.");

    TrRecord reply = exchange.Reply(tr9001::reply::length);
    for (const CompanyField& field : companyFields) reply.Text(field.read, company->Text(field.column));
    reply.Text(tr9001::reply::mode, saves ? "1" : "0").Text(tr9001::reply::companyId, company->Text("id"));
    reply.Text(tr9001::reply::memoKey, company->Text("id")).Text(tr9001::reply::points, company->Text("points"));
    reply.Text(tr9001::reply::connectionAddress, exchange.serverAddress);
    return reply;
}

}  // namespace

Answers CompanyAnswers() {
    return {{9001, CompanyData}};
}
