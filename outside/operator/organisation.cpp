#include "transactions/organisation.h"

#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"

namespace {

const FieldColumns department{
    {tr9100::department::code, "code"},   {tr9100::department::parent, "parent"}, {tr9100::department::name, "name"},
    {tr9100::department::level, "level"}, {tr9100::department::order, "order"},
};
const FieldColumns movedDepartment{
    {tr9101::department::parent, "parent"},
    {tr9101::department::order, "order"},
};
const FieldColumns changedDepartment{
    {tr9102::parent, "parent"},
    {tr9102::name, "name"},
    {tr9102::order, "order"},
};
const FieldColumns namedCode{
    {tr9106::entry::code, "code"},
    {tr9106::entry::name, "name"},
};

// One more than the department above it.
void SetLevel(Table& departments, Entry& entry) {
    const Entry* parent = departments.Find("code", entry.Text("parent"));
    entry.Set("level", std::to_string(parent ? std::atoi(parent->Text("level")) + 1 : 1));
}

TrRecord Departments(Exchange& exchange) {
    const auto departments = OfCompany(exchange.company, "departments", exchange.request.Text(tr9100::companyId));
    return exchange.List(tr9100::reply::length, tr9100::next, tr9100::departments, departments, department);
}

TrRecord MoveDepartments(Exchange& exchange) {
    Table& departments = exchange.company["departments"];
    for (const TrRow& row : exchange.request.Rows(tr9101::departments)) {
        Entry* moved = departments.Find("code", row.Text(tr9101::department::code));
        if (!moved) continue;
        Store(*moved, movedDepartment, row);
    }
    for (const TrRow& row : exchange.request.Rows(tr9101::departments))
        if (Entry* moved = departments.Find("code", row.Text(tr9101::department::code))) SetLevel(departments, *moved);
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

TrRecord ChangeDepartment(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString mode = request.Text(tr9102::mode);
    Table& departments = exchange.company["departments"];
    CString code = request.Text(tr9102::code);
    if (mode == "1") code = CString::Formatted("%05d", departments.NextNumber("code"));
    if (mode == "2") {
        departments.Remove("code", code);
    } else {
        Entry& changed = departments.FindOrAdd("code", code);
        changed.Set("company", CompanyOfUser(exchange.company, exchange.userId));
        Store(changed, changedDepartment, request);
        SetLevel(departments, changed);
    }
    exchange.company.Save();
    TrRecord reply = exchange.Reply(tr9102::reply::length);
    reply.Text(tr9102::mode, mode).Text(tr9102::code, code);
    return reply;
}

const char* TableOf(const CString& list) {
    return list == "1" ? "ranks" : "duties";
}

TrRecord RanksOrDuties(Exchange& exchange) {
    const CString list = exchange.request.Text(tr9106::list);
    const auto entries = OfCompany(exchange.company, TableOf(list), exchange.request.Text(tr9106::companyId));
    TrRecord reply = exchange.List(tr9106::reply::length, tr9106::next, tr9106::entries, entries, namedCode);
    reply.Text(tr9106::list, list);
    return reply;
}

TrRecord ChangeRankOrDuty(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString companyId = request.Text(tr9107::companyId);
    Table& table = exchange.company[TableOf(request.Text(tr9107::list))];
    for (const TrRow& row : request.Rows(tr9107::entries)) {
        const CString code = row.Text(tr9106::entry::code);
        const auto known = OfCompany(exchange.company, TableOf(request.Text(tr9107::list)), companyId);
        const auto isSame = [&](const Entry* each) { return SameText(each->Text("code"), code); };
        const auto found = std::ranges::find_if(known, isSame);
        const bool adds = request.Text(tr9107::mode) == "1";
        if (adds != (found == known.end()))
            return exchange.Refuse(409, adds ? "이미 있는 코드입니다." : "코드를 찾을 수 없습니다. 목록을 다시 조회하세요.");
        if (request.Text(tr9107::mode) == "2") {
            std::erase_if(table.entries, [&](const Entry& each) { return &each == *found; });
            continue;
        }
        Entry& changed = adds ? table.entries.emplace_back() : const_cast<Entry&>(**found);
        changed.Set("company", companyId);
        Store(changed, namedCode, row);
    }
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

}  // namespace

Answers OrganisationAnswers() {
    const Names moved{{"departments", tr9101::department::code, tr9101::departments},
                      {"departments", tr9101::department::parent, tr9101::departments}};
    const Names changed{{"departments", tr9102::code}, {"departments", tr9102::parent}};
    return {
        {9100, Departments, ForUsers, {{"company", tr9100::companyId}}},
        {9101, MoveDepartments, ForAdministrators, moved},
        {9102, ChangeDepartment, {tr9102::mode, "", "123", ForAdministrators}, changed},
        {9106, RanksOrDuties, ForUsers, {{"company", tr9106::companyId}}},
        {9107, ChangeRankOrDuty, {tr9107::mode, "", "123", ForAdministrators}, {{"company", tr9107::companyId}}},
    };
}
