#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "transactions/lines.h"

namespace {

using namespace tr9002;
namespace listed = tr9004::line;

struct LineField {
    Field saved, read;
    const char* column;
};
constexpr LineField lineFields[] = {
    {line::name, listed::name, "name"},
    {line::userId, listed::userId, "id"},
    {line::password, listed::password, "password"},
    {line::extension, listed::extension, "extension"},
    {line::number, listed::number, "line"},
    {line::product, listed::product, "product"},
    {line::exchangeAddress, listed::exchangeAddress, "exchange-address"},
    {line::recordType, listed::recordType, "records"},
    {line::isSales, listed::isSales, "sales"},
    {line::isMain, listed::isMain, "main"},
    {line::recordExtension, listed::recordExtension, "record-extension"},
    {line::recordName, listed::recordName, "record-name"},
    {line::recordServer, listed::recordServer, "record-server"},
    {line::noStatistics, listed::noStatistics, "no-statistics"},
    {line::isHiddenInStatistics, listed::isHiddenInStatistics, "hidden-in-statistics"},
    {line::seesStatistics, listed::seesStatistics, "statistics"},
    {line::lamps, listed::lamps, "lamps"},
    {line::managesLamps, listed::managesLamps, "manages-lamps"},
    {line::use, listed::use, "unused"},
    {line::dialKeys, listed::dialKeys, "dial-keys"},
    {line::passwordDate, listed::passwordDate, "password-date"},
    {line::recordLink, listed::recordLink, "record-link"},
};

// The busy lamps begin with the user's own line, saved or not.
std::size_t LampCount(Company& company, const Entry& user) {
    if (!std::atoi(user.Text("lamps"))) return 0;
    std::vector<const Entry*> others = Matching(company["lamps"], "user", user.Text("key"));
    std::erase_if(others,
                  [&](const Entry* lamp) { return lamp->Text("kind") != "1" || SameText(lamp->Text("line"), user.Text("key")); });
    return others.size() + 1;
}

TrRecord CompanyLines(Exchange& exchange) {
    const CString company = exchange.request.Text(tr9004::companyId);
    const bool isStaff = IsOperatorsStaff(exchange.company, exchange.userId);
    const auto fill = [&](TrWriter& row, const Entry& user) {
        row.Text(listed::userKey, user.Text("key"));
        for (const LineField& field : lineFields)
            if (isStaff || field.read.offset != listed::password.offset) row.Text(field.read, user.Text(field.column));
        row.Number(listed::lampCount, static_cast<double>(LampCount(exchange.company, user)));
        row.Number(listed::dialKeyCount,
                   static_cast<double>(Matching(exchange.company["speed-dial"], "user", user.Text("key")).size()));
    };
    TrRecord reply =
        exchange.List(tr9004::reply::length, tr9004::next, tr9004::reply::lines, UsersOf(exchange.company, company), fill);
    return reply.Text(tr9004::reply::companyId, company), reply;
}

Entry& AddLine(Company& company, const CString& companyId) {
    Table& users = company["users"];
    Entry& added = users.FindOrAdd("key", CString::Formatted("%011d", users.NextNumber("key")));
    added.Set("phone-password", "7350");
    Entry& owner = company["company-users"].entries.emplace_back();
    owner.Set("company", companyId);
    owner.Set("user", added.Text("key"));
    return added;
}

// With all that names it; its calls stay the company's.
void RemoveLine(Company& company, const Entry& line) {
    const CString key = line.Text("key"), id = line.Text("id"), owner = CompanyOf(company, line);
    for (Entry& call : company["calls"].entries)
        if (call.Text("user") == id) call.Set("company", owner);
    for (Entry& user : company["users"].entries)
        if (user.Text("main-user") == id) user.Set("main-user", "");
    for (const char* table : {"company-users", "options", "members", "administrators", "lamps", "speed-dial", "hand-back-lines",
                              "designated", "several-numbers", "counted-users", "recording", "web-page-push", "web-link",
                              "after-call-messages", "hand-back-messages", "lamp-options"})
        company[table].Remove("user", key);
    for (const char* table : {"lamps", "hand-back-lines", "designated", "shared-lines"}) company[table].Remove("line", key);
    company["users"].Remove("key", key);
}

TrRecord ChangeLines(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString asked = request.Text(mode), company = request.Text(companyId);
    Table& users = exchange.company["users"];
    if (!exchange.company["company"].Find("id", company)) return exchange.RefuseMissing("회사를");
    for (const TrRow& row : request.Rows(lines)) {
        const Entry* known = users.Find("key", row.Text(line::userKey));
        const Entry* sameId = users.Find("id", row.Text(line::userId));
        if (known && !SameText(CompanyOf(exchange.company, *known), company))
            return exchange.Refuse(403, "다른 회사의 회선입니다.");
        if (asked == "1" && sameId && sameId != known)
            return exchange.Refuse(409, CString::Formatted("%s 아이디는 이미 있습니다.", row.Text(line::userId).GetString()));
    }
    TrRecord reply = exchange.Reply(reply::length);
    reply.Number(reply::lines.count, 0);
    for (const TrRow& row : request.Rows(lines)) {
        CString key = row.Text(line::userKey);
        if (asked == "1") {
            Entry* known = key.IsEmpty() ? nullptr : users.Find("key", key);
            Entry& saved = known ? *known : AddLine(exchange.company, company);
            for (const LineField& field : lineFields) saved.Set(field.column, row.Text(field.saved));
            key = saved.Text("key");
        } else if (const Entry* known = users.Find("key", key)) {
            RemoveLine(exchange.company, *known);
        }
        reply.AddRow(reply::lines).Text(reply::userKey, key).Text(reply::userId, row.Text(line::userId));
    }
    exchange.company.Save();
    reply.Text(mode, asked).Text(trheader::more, request.Text(trheader::followUp)).Bytes(next.key, request.Bytes(next.key));
    return reply;
}

}  // namespace

Answers CompanyLineAnswers() {
    return {
        {9002, ChangeLines, {tr9002::mode, "", "12", ForStaff}, {}},
        {9004, CompanyLines, ForUsers, {{"company", tr9004::companyId}}},
    };
}
