/*
 * Decides who may ask what, and whose calls, messages and lines he sees. MayAsk goes in three
 * steps: the request's mode gives the right that is needed, the user must have that right, and the
 * entries that the request names must belong to his company. The operator's staff skips the last
 * two steps, except where a right is for the owner alone. MaySeeCallsOf and MayWatch judge single
 * colleagues and lines instead of requests.
 */
#include "outside/operator/rights.h"

#include "outside/operator/companyusers.h"

#include <algorithm>
#include <map>
#include <optional>

namespace {

// The mode must be exactly one character; an empty or longer one neither reads nor changes.
bool Reads(const Access& access, const TrRow& request) {
    const CString mode = request.Text(access.mode);
    return mode.GetLength() == 1 && access.reading.find(mode[0]) != access.reading.npos;
}

bool Changes(const Access& access, const TrRow& request) {
    const CString mode = request.Text(access.mode);
    return mode.GetLength() == 1 && access.changing.find(mode[0]) != access.changing.npos;
}

// Without a mode field a request counts as reading. A mode that neither reads nor changes yields
// no right at all, which MayAsk refuses even to staff. The exception applies to changes only:
// company options of subject "1" need ForStaff to change, but reading them takes the usual right.
std::optional<Right> RightTo(const Access& access, const TrRow& request) {
    if (access.mode.width == 0 || Reads(access, request)) return access.toRead;
    if (!Changes(access, request)) return std::nullopt;
    const bool isException = access.exception.width > 0 && request.Text(access.exception) == access.exceptionsText;
    return isException ? access.toChangeException : access.toChange;
}

// A user without a "main-user" stands for himself. So "a" and a user whose "main-user" is "a"
// belong together, and so do two users who share one.
bool IsOfSameProgram(const Entry& user, const Entry& other) {
    const auto mainUser = [](const Entry& each) { return each.Text(each.Text("main-user").IsEmpty() ? "id" : "main-user"); };
    return mainUser(user) == mainUser(other);
}

// One field that names a stranger spoils it, and a request that names nobody doesn't pass either.
bool NamesHimself(Exchange& exchange, const Entry& user, const Names& names) {
    bool isNamed = false;
    for (const Named& each : names) {
        const CString text = exchange.request.Text(each.field);
        if (each.table != "users" || each.rows.rowLength > 0 || text.IsEmpty()) continue;
        const Entry* named = UserNamed(exchange.company, text);
        if (!named || !IsOfSameProgram(user, *named)) return false;
        isNamed = true;
    }
    return isNamed;
}

bool Has(Exchange& exchange, const Entry& user, Right right, const Names& names) {
    switch (right) {
        case ForAnybody:
        case ForUsers: return true;
        case ForOwner: return NamesHimself(exchange, user, names);
        case ForLampManagers: return user.Text("manages-lamps") == "1";
        case ForStatistics: return user.Text("statistics") == "1";
        case ForAdministrators: return exchange.company["administrators"].Find("user", user.Text("key"));
        // Staff has already passed in MayAsk, so whoever gets here isn't staff.
        case ForStaff: return false;
    }
    return false;
}

const Entry* Find(Company& company, const std::string& table, const CString& text) {
    // Tables whose entries are named in requests by something other than "key".
    static const std::map<std::string, const char*> keys = {{"departments", "code"}, {"recordings", "path"}};
    if (table == "users") return UserNamed(company, text);
    const auto key = keys.find(table);
    return company[table].Find(key == keys.end() ? "key" : key->second, text);
}

// An entry that doesn't exist passes: the answer will say that it is missing.
bool IsOwn(Exchange& exchange, const Named& named, const TrRow& row) {
    const CString text = row.Text(named.field), own = exchange.OwnCompany();
    // An empty company id stands for the first company, so it passes only for that company's
    // users.
    if (named.table == "company") return SameText(text.IsEmpty() ? FirstCompany(exchange.company) : text, own);
    const Entry* entry = text.IsEmpty() ? nullptr : Find(exchange.company, named.table, text);
    return !entry || SameText(OwnerOf(exchange.company, named.table, *entry), own);
}

// If the name stands in rows, one foreign row is enough to fail, while a request without rows
// passes.
bool IsOwn(Exchange& exchange, const Answer& answer, const Named& named) {
    const TrRow& request = exchange.request;
    const std::vector<TrRow> rows = named.rows.rowLength > 0 ? request.Rows(named.rows) : std::vector{request};
    if (std::ranges::all_of(rows, [&](const TrRow& row) { return IsOwn(exchange, named, row); })) return true;
    // A company may read another's entries if the request names it as their partner, but never
    // change them this way.
    return named.partner.width > 0 && Reads(answer.access, request) && SameText(request.Text(named.partner), exchange.OwnCompany());
}

}  // namespace

bool MayAsk(Exchange& exchange, const Answer& answer) {
    const std::optional<Right> right = RightTo(answer.access, exchange.request);
    const Entry* user = exchange.company["users"].Find("id", exchange.userId);
    // Someone unknown may ask only what is for anybody. A missing right compares unequal to
    // ForAnybody and is refused too.
    if (!right || !user) return right == ForAnybody;
    if (*right != ForOwner && IsOperatorsStaff(exchange.company, exchange.userId)) return true;
    return Has(exchange, *user, *right, answer.names) &&
           std::ranges::all_of(answer.names, [&](const Named& named) { return IsOwn(exchange, answer, named); });
}

bool MayWatch(Company& company, const CString& companyId, const Entry& line) {
    const auto isForCompany = [&](const Entry* shared) { return SameText(shared->Text("partner"), companyId); };
    return SameText(CompanyOf(company, line), companyId) ||
           std::ranges::any_of(Matching(company["shared-lines"], "line", line.Text("key")), isForCompany);
}

// Who has only himself in his list, or nobody, sees what the company lets everybody see.
bool MaySeeCallsOf(Company& company, const CString& userId, const Entry* colleague) {
    const Entry* user = company["users"].Find("id", userId);
    if (!user || !colleague) return false;
    // Compared by address: the colleague has to be an entry of this company's "users", not a copy.
    if (user == colleague) return true;
    if (!SameText(CompanyOf(company, *user), CompanyOf(company, *colleague))) return false;
    std::vector<const Entry*> permitted = Matching(company["lamps"], "user", user->Text("key"));
    std::erase_if(permitted, [](const Entry* line) { return line->Text("kind") != "0"; });
    // The setting is read from the first entry of "rights", so that table must not be empty.
    if (permitted.size() < 2) return company["rights"].entries.front().Text("own-calls-only") != "1";
    return std::ranges::any_of(permitted, [&](const Entry* line) { return SameText(line->Text("line"), colleague->Text("key")); });
}
