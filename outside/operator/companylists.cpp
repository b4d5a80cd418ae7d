#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "transactions/callbacks.h"
#include "transactions/customers.h"
#include "transactions/lines.h"

// The lists that users keep for their company and themselves, as they save them.

namespace {

CString Numbered(int number, int digits) {
    return CString::Formatted("%0*d", digits, number);
}

// The last block of a save says so.
TrRecord Kept(Exchange& exchange, int length = trheader::size) {
    exchange.company.Save();
    TrRecord reply = exchange.Reply(length);
    reply.Text(trheader::more, exchange.request.Text(trheader::more) == "1" ? "1" : "0");
    return reply;
}

TrRecord SaveGroups(Exchange& exchange) {
    for (const TrRow& row : exchange.request.Rows(tr2002::groups)) {
        const CString code = Numbered(row.Number(tr2002::group::code), 5);
        exchange.FindOrAddOwn("groups", "code", code).Set("name", row.Text(tr2002::group::name));
    }
    return Kept(exchange);
}

TrRecord DeleteGroups(Exchange& exchange) {
    const std::vector<TrRow> rows = exchange.request.Rows(tr2003::groups);
    for (const TrRow& row : rows)
        if (exchange.FindOwn("customers", "group", row.Text(tr2002::group::code)))
            return exchange.Refuse(409, "고객이 있는 그룹은 삭제할 수 없습니다.");
    for (const TrRow& row : rows) {
        const Entry* deleted = exchange.FindOwn("groups", "code", row.Text(tr2002::group::code));
        std::erase_if(exchange.company["groups"].entries, [&](const Entry& group) { return &group == deleted; });
    }
    return Kept(exchange);
}

// Everybody may name the company's lines. A colleague's password is for the operator's staff alone.
TrRecord SaveUsers(Exchange& exchange) {
    const std::vector<TrRow> rows = exchange.request.Rows(tr2005::lines);
    const auto userOf = [&](const TrRow& row) { return exchange.company["users"].Find("key", row.Text(tr2004::user::userKey)); };
    const bool isStaff = IsOperatorsStaff(exchange.company, exchange.userId);
    for (const TrRow& row : rows) {
        const Entry* user = userOf(row);
        if (!user) return exchange.RefuseMissing("회선을");
        if (!isStaff && user->Text("id") != exchange.userId && !row.Text(tr2004::user::password).IsEmpty())
            return exchange.Refuse(403, "다른 사용자의 비밀번호는 바꿀 수 없습니다.");
    }
    for (const TrRow& row : rows) {
        Entry* user = userOf(row);
        user->Set("name", row.Text(tr2004::user::name));
        user->Set("product", row.Text(tr2004::user::product));
        if (const CString password = row.Text(tr2004::user::password); !password.IsEmpty()) user->Set("password", password);
    }
    return Kept(exchange);
}

// The first step empties the list, the second fills it.
TrRecord SaveChosenLines(Exchange& exchange, const char* table) {
    const TrRow& request = exchange.request;
    const CString user = request.Text(tr2009::userKey);
    Table& lines = exchange.company[table];
    if (request.Text(tr2009::step) == "1") lines.Remove("user", user);
    for (const TrRow& row : request.Rows(tr2009::lines)) {
        Entry& line = lines.entries.emplace_back();
        line.Set("user", user);
        line.Set("line", row.Text(tr2008::line::userKey));
    }
    TrRecord reply = Kept(exchange, tr2009::length);
    return reply.Text(tr2009::step, request.Text(tr2009::step)), reply;
}

TrRecord SavePopupLines(Exchange& exchange) {
    return SaveChosenLines(exchange, "designated");
}

TrRecord SaveHandBackLines(Exchange& exchange) {
    return SaveChosenLines(exchange, "hand-back-lines");
}

TrRecord SeveralNumbers(Exchange& exchange) {
    static const FieldColumns columns = {{tr3012::line::key, "key"},
                                         {tr3012::line::name, "name"},
                                         {tr3012::line::number, "number"},
                                         {tr3012::line::password, "phone-password"}};
    const TrRow& request = exchange.request;
    const CString mode = request.Text(tr3012::mode), user = request.Text(tr3012::userKey);
    Table& lines = exchange.company["several-numbers"];
    for (const TrRow& row : request.Rows(tr3012::savedLines)) {
        CString key = row.Text(tr3012::line::key);
        if (mode == "2") {
            lines.Remove("key", key);
            continue;
        }
        if (key.IsEmpty()) key = Numbered(lines.NextNumber("key"), 11);
        Entry& line = lines.FindOrAdd("key", key);
        Store(line, columns, row);
        line.Set("key", key);
        line.Set("user", user);
    }
    if (mode != "0") exchange.company.Save();
    const auto listed = mode == "0" ? Matching(lines, "user", user) : std::vector<const Entry*>();
    TrRecord reply = exchange.List(tr3012::reply::length, tr3012::next, tr3012::reply::lines, listed, columns);
    return reply.Text(tr3012::reply::mode, mode), reply;
}

}  // namespace

Answers CompanyListAnswers() {
    const Names chosenLines{{"users", tr2009::userKey}, {"users", tr2008::line::userKey, tr2009::lines}};
    const Names furtherLines{{"users", tr3012::userKey},
                             {"users", tr3012::line::number, tr3012::savedLines},
                             {"several-numbers", tr3012::line::key, tr3012::savedLines}};
    return {
        {2002, SaveGroups, ForUsers, {}},
        {2003, DeleteGroups, ForUsers, {}},
        {2005, SaveUsers, ForUsers, {{"company", tr2005::companyId}, {"users", tr2004::user::userKey, tr2005::lines}}},
        {2009, SavePopupLines, {tr2009::step, "", "12", ForOwner}, chosenLines},
        {2011, SaveHandBackLines, {tr2009::step, "", "12", ForOwner}, chosenLines},
        {3012, SeveralNumbers, {tr3012::mode, "0", "12", ForOwner}, furtherLines},
    };
}
