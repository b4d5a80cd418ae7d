#include "outside/operator/answers.h"
#include "transactions/organisation.h"

// The table "members": which line is in which department.

namespace {

const FieldColumns savedMember{
    {tr9103::member::userKey, "user"},  {tr9103::member::department, "department"}, {tr9103::member::duty, "duty"},
    {tr9103::member::mobile, "mobile"}, {tr9103::member::flagA, "flag-a"},          {tr9103::member::flagB, "flag-b"},
    {tr9103::member::order, "order"},
};

TrRecord Members(Exchange& exchange) {
    using namespace tr9104;
    const CString asked = exchange.request.Text(department);
    std::vector<const Entry*> listed = Matching(exchange.company["members"], "department", asked);
    std::ranges::stable_sort(listed, {}, [](const Entry* each) { return std::atoi(each->Text("order")); });
    const auto fill = [&](TrWriter& row, const Entry& each) {
        Fill(row,
             {{member::key, "key"},
              {member::userKey, "user"},
              {member::mobile, "mobile"},
              {member::order, "order"},
              {member::flagA, "flag-a"},
              {member::flagB, "flag-b"}},
             each);
        row.Number(member::duty, std::atoi(each.Text("duty")));
        if (const Entry* user = exchange.company["users"].Find("key", each.Text("user")))
            Fill(row, {{member::name, "name"}, {member::userId, "id"}, {member::extension, "extension"}, {member::line, "line"}},
                 *user);
    };
    TrRecord reply = exchange.List(reply::length, next, members, listed, fill);
    return reply.Text(department, asked), reply;
}

TrRecord ChangeMembers(Exchange& exchange) {
    using namespace tr9103;
    const TrRow& request = exchange.request;
    const CString asked = request.Text(mode);
    Table& members = exchange.company["members"];
    if (asked != "2" && !exchange.company["departments"].Find("code", request.Text(department)))
        return exchange.RefuseMissing("부서를");
    TrRecord reply = exchange.Reply(reply::length);
    reply.Text(mode, asked).Bytes(moves, request.Bytes(moves)).Text(department, request.Text(department));
    reply.Number(reply::members.count, 0);
    for (const TrRow& row : request.Rows(tr9103::members)) {
        CString key = row.Text(member::key);
        if (asked == "1") key = std::to_string(members.NextNumber("key")).c_str();
        if (asked == "2")
            members.Remove("key", key);
        else
            Store(members.FindOrAdd("key", key), savedMember, row);
        reply.AddRow(reply::members).Text(reply::key, key).Text(reply::userKey, row.Text(member::userKey));
    }
    exchange.company.Save();
    return reply;
}

TrRecord OrderMembers(Exchange& exchange) {
    for (const TrRow& row : exchange.request.Rows(tr9105::members))
        if (Entry* member = exchange.company["members"].Find("key", row.Text(tr9105::member::key)))
            member->Set("order", row.Text(tr9105::member::order));
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

}  // namespace

Answers MemberAnswers() {
    const Names members{{"company", tr9103::companyId},
                        {"departments", tr9103::department},
                        {"departments", tr9103::member::department, tr9103::members},
                        {"members", tr9103::member::key, tr9103::members},
                        {"users", tr9103::member::userKey, tr9103::members}};
    return {
        {9103, ChangeMembers, {tr9103::mode, "", "123", ForAdministrators}, members},
        {9104, Members, ForUsers, {{"company", tr9104::companyId}, {"departments", tr9104::department}}},
        {9105, OrderMembers, ForAdministrators, {{"members", tr9105::member::key, tr9105::members}}},
    };
}
