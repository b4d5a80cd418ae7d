#include "outside/operator/rights.h"

#include "outside/operator/companyusers.h"
#include "transactions/busylamps.h"
#include "transactions/callbacks.h"
#include "transactions/callcounts.h"
#include "transactions/callgroups.h"
#include "transactions/calls.h"
#include "transactions/companies.h"
#include "transactions/counselling.h"
#include "transactions/industries.h"
#include "transactions/lines.h"
#include "transactions/login.h"
#include "transactions/messages.h"
#include "transactions/notices.h"
#include "transactions/organisation.h"
#include "transactions/reservedcalls.h"
#include "transactions/statistics.h"

#include <algorithm>

namespace {

enum class Right { Staff, Administration, Lamps, Statistics, OwnList, OwnTemplates };

struct Condition {
    Field field;
    std::vector<const char*> texts{};  // one of these; none: it isn't blank

    bool Holds(const TrRow& request) const {
        const CString text = request.Text(field);
        return texts.empty() ? !text.IsEmpty() : std::ranges::any_of(texts, [&](const char* each) { return text == each; });
    }
};

struct Codes {
    int first, last;

    Codes(int only) : first(only), last(only) {}
    Codes(int first, int last) : first(first), last(last) {}
    bool Have(int code) const { return first <= code && code <= last; }
};

// Who may send a request, or those that fulfil all conditions.
struct Rule {
    Codes codes;
    Right right;
    std::vector<Condition> conditions{};

    bool IsFor(const TrRow& request) const {
        return codes.Have(request.Number(trheader::code)) &&
               std::ranges::all_of(conditions, [&](const Condition& each) { return each.Holds(request); });
    }
};

const Rule rules[] = {
    {3, Right::Staff, {{tr0003::mode, {"2"}}}},
    {132, Right::Staff},
    {2020, Right::Staff},
    {2022, Right::Staff},
    {{3003, 3004}, Right::OwnTemplates},
    {3040, Right::Staff, {{tr3040::mode, {"2", "3"}}, {tr3040::subject, {"1"}}}},
    {3040, Right::Lamps, {{tr3040::mode, {"2", "3"}}, {tr3040::subject, {"2", "3"}}}},
    {3041, Right::Lamps, {{tr3041::mode, {"2", "3"}}}},
    {3042, Right::Staff},
    {{6301, 6327}, Right::Statistics},
    {6401, Right::Statistics},
    {6501, Right::Statistics},
    {{6701, 6721}, Right::Statistics},
    {6911, Right::Administration, {{tr6911::mode, {"2", "3"}}}},
    {6912, Right::Administration, {{tr6912::mode, {"2"}}}},
    {6913, Right::Administration, {{tr6913::mode, {"2", "3"}}}},
    {6914, Right::Administration, {{tr6914::mode, {"2"}}}},
    {6916, Right::Staff, {{tr6916::mode, {"2"}}}},
    {9001, Right::Staff},
    {9002, Right::Staff},
    {{9005, 9008}, Right::Staff},
    {9010, Right::Staff},
    {9012, Right::Staff, {{tr9012::date}}},
    {{9014, 9016}, Right::Staff},
    {9017, Right::Staff, {{tr9017::mode, {"1", "2"}}}},
    {9019, Right::Staff},
    {{9101, 9103}, Right::Administration},
    {9105, Right::Administration},
    {9107, Right::Administration},
    {{9200, 9205}, Right::Staff},
    {9206, Right::Administration, {{tr9206::kind, {"0"}}}},
    {9206, Right::OwnList, {{tr9206::kind, {"1"}}}},
    {9208, Right::OwnList},
};

// Where requests name the company that they are about
struct NamedCompany {
    Codes codes;
    Field field;
};
const NamedCompany namedCompanies[] = {
    {2004, tr2004::companyId}, {2005, tr2005::companyId}, {2014, tr2014::companyId},
    {3018, tr3018::companyId}, {3023, tr3023::companyId}, {3040, tr3040::companyId},
    {3043, tr3043::companyId}, {3044, tr3044::companyId}, {{6301, 6327}, callcounts::companyId},
    {6401, tr6401::companyId}, {6501, tr6501::companyId}, {{6701, 6721}, callcounts::companyId},
    {6911, tr6911::companyId}, {6912, tr6912::companyId}, {6913, tr6913::companyId},
    {6914, tr6914::companyId}, {9004, tr9004::companyId}, {9100, tr9100::companyId},
    {9101, tr9101::companyId}, {9103, tr9103::companyId}, {9104, tr9104::companyId},
    {9105, tr9105::companyId}, {9106, tr9106::companyId}, {9107, tr9107::companyId},
};

// Where they name entries: in the record, or in each of its rows
struct NamedEntry {
    int code;
    const char *table, *column;
    Field field;
    RowBlock rows{};
};
const NamedEntry namedEntries[] = {
    {2005, "users", "key", tr2004::user::userKey, tr2005::lines},
    {2009, "users", "key", tr2009::userKey},
    {2009, "users", "key", tr2008::line::userKey, tr2009::lines},
    {2011, "users", "key", tr2009::userKey},
    {2011, "users", "key", tr2008::line::userKey, tr2009::lines},
    {3007, "reserved-calls", "key", tr3007::key},
    {3010, "calls", "key", tr3010::callKey},
    {3015, "callbacks", "key", tr3015::key},
    {3028, "calls", "key", tr3028::callKey},
    {3041, "users", "key", tr3041::line::userKey, tr3041::lines},
    {3041, "shared-lines", "key", tr3041::line::key, tr3041::lines},
    {6911, "counted-departments", "key", tr6911::id},
    {6912, "users", "key", tr6912::savedUser::key, tr6912::saved},
    {6913, "counted-numbers", "key", tr6913::number::id, tr6913::saved},
    {6914, "users", "key", tr6914::savedUser::key, tr6914::saved},
    {6920, "calls", "key", tr6920::callKey},
    {9101, "departments", "code", tr9101::department::code, tr9101::departments},
    {9101, "departments", "code", tr9101::department::parent, tr9101::departments},
    {9102, "departments", "code", tr9102::code},
    {9102, "departments", "code", tr9102::parent},
    {9103, "departments", "code", tr9103::department},
    {9103, "departments", "code", tr9103::member::department, tr9103::members},
    {9103, "members", "key", tr9103::member::key, tr9103::members},
    {9103, "users", "key", tr9103::member::userKey, tr9103::members},
    {9104, "departments", "code", tr9104::department},
    {9105, "members", "key", tr9105::member::key, tr9105::members},
    {9206, "users", "key", tr9206::userKey},
    {9305, "talks", "key", tr9305::key},
    {9307, "talks", "key", tr9307::key},
    {9207, "users", "key", tr9207::userKey},
};

bool IsOwn(const Entry& user, const Entry* owner) {
    return !owner || owner == &user || owner->Text("main-user") == user.Text("id");  // a further line of the same program
}

bool Has(Exchange& exchange, const Entry& user, Right right) {
    const TrRow& request = exchange.request;
    const bool isLampList = request.Number(trheader::code) == 9206;
    Table& users = exchange.company["users"];
    switch (right) {
        case Right::Staff: return IsOperatorsStaff(exchange.company, exchange.userId);
        case Right::Administration: return exchange.company["administrators"].Find("user", user.Text("key"));
        case Right::Lamps: return user.Text("manages-lamps") == "1";
        case Right::Statistics: return user.Text("statistics") == "1";
        case Right::OwnList: return IsOwn(user, users.Find("key", request.Text(isLampList ? tr9206::userKey : tr9208::userKey)));
        case Right::OwnTemplates: return IsOwn(user, users.Find("id", request.Text(tr3003::userId)));  // 3004 has it there, too
    }
    return false;
}

bool AsksOfOwnCompany(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const int code = request.Number(trheader::code);
    const CString own = CompanyOfUser(exchange.company, exchange.userId),
                  first = exchange.company["company"].entries.front().Text("id");
    const auto isOwn = [&](const CString& id) { return SameText(id.IsEmpty() ? first : id, own); };
    if (code == 3041) {
        const bool reads = request.Text(tr3041::mode) == "1";
        if (!isOwn(request.Text(tr3041::companyId)) && !(reads && isOwn(request.Text(tr3041::partnerId)))) return false;
    }
    for (const NamedCompany& named : namedCompanies)
        if (named.codes.Have(code) && !isOwn(request.Text(named.field))) return false;
    for (const NamedEntry& named : namedEntries) {
        if (named.code != code) continue;
        const std::vector<TrRow> rows = named.rows.rowLength > 0 ? request.Rows(named.rows) : std::vector{request};
        for (const TrRow& row : rows) {
            const CString key = row.Text(named.field);
            const Entry* entry = key.IsEmpty() ? nullptr : exchange.company[named.table].Find(named.column, key);
            if (entry && !isOwn(OwnerOf(exchange.company, named.table, *entry))) return false;
        }
    }
    return true;
}

}  // namespace

bool IsForAnybody(int transaction) {
    return transaction == 0 || transaction == 1;
}

bool MayAsk(Exchange& exchange) {
    const Entry* user = exchange.company["users"].Find("id", exchange.userId);
    if (!user) return IsForAnybody(exchange.request.Number(trheader::code));
    const bool isStaff = Has(exchange, *user, Right::Staff);
    for (const Rule& rule : rules) {
        const bool isAllowed = isStaff && rule.right != Right::OwnList && rule.right != Right::OwnTemplates;
        if (!isAllowed && rule.IsFor(exchange.request) && !Has(exchange, *user, rule.right)) return false;
    }
    return isStaff || AsksOfOwnCompany(exchange);
}

// Who has only himself in his list, or nobody, sees what the company lets everybody see.
bool MaySeeCallsOf(Company& company, const CString& userId, const Entry* colleague) {
    const Entry* user = company["users"].Find("id", userId);
    if (!user || !colleague) return false;
    if (user == colleague) return true;
    if (!SameText(CompanyOf(company, *user), CompanyOf(company, *colleague))) return false;
    std::vector<const Entry*> permitted = Matching(company["lamps"], "user", user->Text("key"));
    std::erase_if(permitted, [](const Entry* line) { return line->Text("kind") != "0"; });
    if (permitted.size() < 2) return company["rights"].entries.front().Text("own-calls-only") != "1";
    return std::ranges::any_of(permitted, [&](const Entry* line) { return SameText(line->Text("line"), colleague->Text("key")); });
}
