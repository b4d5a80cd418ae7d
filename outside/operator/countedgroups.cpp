#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "transactions/callgroups.h"

#include <algorithm>

// By what the statistics count a company's calls.

namespace {

CString CodeIn(const CString& code) {
    return code.IsEmpty() ? code : "U" + code;
}

// Departments

const FieldColumns department{
    {tr6911::department::id, "key"}, {tr6911::department::upperCode, "parent"}, {tr6911::department::name, "name"}};

// One that stands below another has its code, and a number there.
void GiveCode(Table& departments, Entry& added, const CString& above) {
    const auto family = Matching(departments, "code", above);
    const int next = above.IsEmpty() ? departments.NextNumber("code") : static_cast<int>(family.size());
    added.Set("code", above.IsEmpty() ? CString::Formatted("%02d", next) : above);
    added.Set("parent", above.IsEmpty() ? CString("000") : CString::Formatted("%03d", next));
}

TrRecord Departments(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Table& departments = exchange.company["counted-departments"];
    const CString mode = request.Text(tr6911::mode), key = request.Text(tr6911::id), name = request.Text(tr6911::name);
    const CString companyId = request.Text(tr6911::companyId);
    if (mode == "1") {
        const Entry* asking = exchange.company["company"].Find("id", companyId);
        const auto fill = [](TrWriter& row, const Entry& entry) {
            Fill(row, department, entry);
            row.Text(tr6911::department::code, CodeIn(entry.Text("code")));
        };
        TrRecord reply = exchange.List(tr6911::reply::departments.first, tr6911::next, tr6911::reply::departments,
                                       OfCompany(exchange.company, "counted-departments", companyId), fill);
        reply.Text(tr6911::mode, mode).Text(tr6911::reply::companyName, asking ? asking->Text("name") : CString());
        return reply;
    }
    if (mode == "3") {
        if (!departments.Find("key", key)) return exchange.RefuseMissing("부서를");
        departments.Remove("key", key);
    } else {
        const bool isNew = key.IsEmpty();
        const CString above = request.Text(tr6911::code).Mid(1);
        Entry* changed = isNew ? &departments.FindOrAdd("key", CString::Formatted("%011d", departments.NextNumber("key")))
                               : departments.Find("key", key);
        if (!changed) return exchange.RefuseMissing("부서를");
        if (isNew) GiveCode(departments, *changed, above);
        if (isNew) changed->Set("company", companyId);
        changed->Set("name", name);
    }
    exchange.company.Save();
    TrRecord reply = exchange.Reply(tr6911::reply::departments.first);
    return reply.Text(tr6911::mode, mode), reply;
}

// Users, by their department or their representative number

const Entry& GroupOf(Company& company, const Entry& user) {
    static const Entry none;
    const Entry* found = company["counted-users"].Find("user", user.Text("key"));
    return found ? *found : none;
}

TrRecord DepartmentUsers(Exchange& exchange) {
    using namespace tr6912;
    const TrRow& request = exchange.request;
    Company& company = exchange.company;
    if (request.Text(mode) == "2") {
        for (const TrRow& row : request.Rows(saved))
            if (!company["users"].Find("key", row.Text(savedUser::key)))
                return RefuseByWord(exchange, "사용자를 찾을 수 없습니다.");
        for (const TrRow& row : request.Rows(saved)) {
            Entry& entry = company["counted-users"].FindOrAdd("user", row.Text(savedUser::key));
            entry.Set("code", row.Text(savedUser::code).Mid(1));
            entry.Set("parent", row.Text(savedUser::upperCode));
        }
        company.Save();
        TrRecord reply = exchange.Reply(users.first);
        return reply.Text(mode, "2").Number(users.count, static_cast<double>(request.Rows(saved).size())), reply;
    }
    std::vector<const Entry*> listed = UsersOf(company, request.Text(companyId));
    if (request.Text(isOne) == "1")
        std::erase_if(listed, [&](const Entry* entry) {
            const Entry& group = GroupOf(company, *entry);
            return CodeIn(group.Text("code")) != request.Text(code) || group.Text("parent") != request.Text(upperCode);
        });
    const auto fill = [&](TrWriter& row, const Entry& entry) {
        const Entry& group = GroupOf(company, entry);
        Fill(row, {{user::key, "key"}, {user::name, "name"}, {user::id, "id"}, {user::extension, "extension"}}, entry);
        row.Text(user::code, CodeIn(group.Text("code"))).Text(user::upperCode, group.Text("parent"));
    };
    TrRecord reply = exchange.List(users.first, next, users, listed, fill);
    return reply.Text(mode, "1"), reply;
}

TrRecord Numbers(Exchange& exchange) {
    using namespace tr6913;
    const TrRow& request = exchange.request;
    Table& numbersKept = exchange.company["counted-numbers"];
    const CString asked = request.Text(mode);
    const FieldColumns columns{{number::id, "key"}, {number::number, "number"}, {number::name, "name"}};
    if (asked == "1") {
        TrRecord reply = exchange.List(numbers.first, next, numbers,
                                       OfCompany(exchange.company, "counted-numbers", request.Text(companyId)), columns);
        return reply.Text(mode, asked), reply;
    }
    for (const TrRow& row : request.Rows(saved)) {
        CString key = row.Text(number::id);
        if (asked == "3") {
            numbersKept.Remove("key", key);
            continue;
        }
        const Entry* same = numbersKept.Find("number", row.Text(number::number));
        if (same && same->Text("key") != key) return exchange.Refuse(409, "이미 있는 대표번호입니다.");
        if (key.IsEmpty()) key = CString::Formatted("%011d", numbersKept.NextNumber("key"));
        Entry& entry = numbersKept.FindOrAdd("key", key);
        entry.Set("company", request.Text(companyId));
        entry.Set("number", row.Text(number::number));
        entry.Set("name", row.Text(number::name));
    }
    exchange.company.Save();
    TrRecord reply = exchange.Reply(numbers.first);
    return reply.Text(mode, asked).Number(numbers.count, 0), reply;
}

TrRecord NumberUsers(Exchange& exchange) {
    using namespace tr6914;
    const TrRow& request = exchange.request;
    Company& company = exchange.company;
    if (request.Text(mode) == "2") {
        for (const TrRow& row : request.Rows(saved))
            company["counted-users"].FindOrAdd("user", row.Text(savedUser::key)).Set("number", row.Text(savedUser::number));
        company.Save();
    }
    std::vector<const Entry*> listed = UsersOf(company, request.Text(companyId));
    if (request.Text(mode) == "2") listed.clear();
    if (request.Text(isOne) == "1")
        std::erase_if(listed, [&](const Entry* entry) { return GroupOf(company, *entry).Text("number") != request.Text(number); });
    const auto fill = [&](TrWriter& row, const Entry& entry) {
        Fill(row, {{user::key, "key"}, {user::name, "name"}, {user::id, "id"}, {user::extension, "extension"}}, entry);
        row.Text(user::number, GroupOf(company, entry).Text("number"));
    };
    TrRecord reply = exchange.List(users.first, next, users, listed, fill);
    return reply.Text(mode, request.Text(mode)), reply;
}

}  // namespace

Answers CountedGroupAnswers() {
    const Names department{{"company", tr6911::companyId}, {"counted-departments", tr6911::id}},
        departmentUsers{{"company", tr6912::companyId}, {"users", tr6912::savedUser::key, tr6912::saved}},
        numbers{{"company", tr6913::companyId}, {"counted-numbers", tr6913::number::id, tr6913::saved}},
        numberUsers{{"company", tr6914::companyId}, {"users", tr6914::savedUser::key, tr6914::saved}};
    return {
        {6911, Departments, {tr6911::mode, "1", "23", ForUsers, ForAdministrators}, department},
        {6912, DepartmentUsers, {tr6912::mode, "1", "2", ForUsers, ForAdministrators}, departmentUsers},
        {6913, Numbers, {tr6913::mode, "1", "23", ForUsers, ForAdministrators}, numbers},
        {6914, NumberUsers, {tr6914::mode, "1", "2", ForUsers, ForAdministrators}, numberUsers},
    };
}
