/*
 * Lists the users of a company and the lines that concern one user: busy lamps, colleagues to hand
 * calls back to, and lines whose calls pop up. These tables hold keys of "users", and names and
 * extensions are looked up for each reply, so a changed name shows at once. Whether a line may be
 * watched is asked when it is saved and again when it is listed. ReportCall takes the other
 * direction and adds to a call what the line's program knows.
 */
#include "transactions/lines.h"

#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "outside/operator/rights.h"
#include "transactions/calls.h"

namespace {

const FieldColumns companyUser{
    {tr2004::user::userKey, "key"},         {tr2004::user::name, "name"}, {tr2004::user::userId, "id"},
    {tr2004::user::extension, "extension"}, {tr2004::user::line, "line"}, {tr2004::user::product, "product"},
};
const FieldColumns colleague{
    {tr2010::colleague::key, "key"},
    {tr2010::colleague::name, "name"},
    {tr2010::colleague::userId, "id"},
};

// The table "lamps": which lines a user's busy lamps show (kind 1), and whose calls the user may see (0).
const FieldColumns savedLine{
    {tr9206::line::userKey, "line"},
    {tr9206::line::order, "order"},
    {tr9206::line::sharedCompanyId, "shared-company"},
};

TrRecord Users(Exchange& exchange) {
    std::vector<const Entry*> users = UsersOf(exchange.company, exchange.request.Text(tr2004::companyId));
    const CString searched = exchange.request.Text(tr2004::searched);
    if (exchange.request.Text(tr2004::isSearch) == "1")
        std::erase_if(users, [&](const Entry* user) {
            // Part of a name or extension is enough: "20" finds extension 1203.
            return user->Text("name").Find(searched) < 0 && user->Text("extension").Find(searched) < 0;
        });
    return exchange.List(tr2004::users.first, tr2004::next, tr2004::users, users, companyUser);
}

// The table "hand-back-lines": to whom a user hands calls back.
TrRecord Colleagues(Exchange& exchange) {
    Table& users = exchange.company["users"];
    const Entry* user = users.Find("id", exchange.request.Text(tr2010::userId));
    if (!user) return exchange.RefuseMissing("사용자를");
    std::vector<const Entry*> chosen;
    // The user comes in by id, but the table links keys, hence the two lookups. A line whose user
    // no longer exists is left out.
    for (const Entry* line : Matching(exchange.company["hand-back-lines"], "user", user->Text("key")))
        if (const Entry* other = users.Find("key", line->Text("line"))) chosen.push_back(other);
    return exchange.List(tr2010::colleagues.first, tr2010::next, tr2010::colleagues, chosen, colleague);
}

TrRecord SaveLines(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString user = request.Text(tr9206::userKey);
    const Entry* watching = exchange.company["users"].Find("key", user);
    if (!watching) return exchange.RefuseMissing("회선을");
    Table& lamps = exchange.company["lamps"];
    const CString kind = request.Text(tr9206::kind);
    // Mode "2" replaces the user's lines of this kind, any other mode adds to them. The other kind
    // stays: saving the lamps (1) does not touch whose calls the user may see (0).
    if (request.Text(tr9206::mode) == "2")
        std::erase_if(lamps.entries,
                      [&](const Entry& lamp) { return SameText(lamp.Text("user"), user) && lamp.Text("kind") == kind; });
    for (const TrRow& line : request.Rows(tr9206::lines)) {
        const Entry* owner = UserNamed(exchange.company, line.Text(tr9206::line::userKey));  // a partner may have taken it back
        // A line that may not be watched is passed over while the others are saved, and the reply
        // does not tell of it. A key that belongs to no known user is saved all the same;
        // SavedLines then lists it without a name.
        if (owner && !MayWatch(exchange.company, CompanyOf(exchange.company, *watching), *owner)) continue;
        Entry& lamp = lamps.entries.emplace_back();
        lamp.Set("user", user);
        lamp.Set("kind", kind);
        Store(lamp, savedLine, line);
    }
    exchange.company.Save();
    TrRecord reply = exchange.Reply(tr9206::reply::length);
    reply.Text(tr9206::mode, request.Text(tr9206::mode));
    return reply;
}

// The busy lamps begin with the user's own line, saved or not.
std::vector<const Entry*> ListedLines(Company& company, const CString& user, const CString& kind) {
    std::vector<const Entry*> lamps = Matching(company["lamps"], "user", user);
    std::erase_if(lamps, [&](const Entry* lamp) { return lamp->Text("kind") != kind; });
    if (kind != "1") return lamps;
    // A saved lamp for the own line is taken out first, or the line would be listed twice, once
    // from "lamps" and once from the row put in front.
    std::erase_if(lamps, [&](const Entry* lamp) { return SameText(lamp->Text("line"), user); });
    // This is a row of "users" among rows of "lamps". Whoever reads the list must tell them apart,
    // as fill in SavedLines does.
    if (const Entry* own = company["users"].Find("key", user)) lamps.insert(lamps.begin(), own);
    return lamps;
}

TrRecord SavedLines(Exchange& exchange) {
    const CString user = exchange.request.Text(tr9207::userKey);
    Table& users = exchange.company["users"];
    const Entry* watching = users.Find("key", user);
    if (!watching) return exchange.RefuseMissing("회선을");
    const CString company = CompanyOf(exchange.company, *watching);
    const auto fill = [&](TrWriter& row, const Entry& lamp) {
        // SaveLines gives its lamps a "user"; the row from "users" that ListedLines puts in front
        // is known by having none. A column "user" in the table "users" would break this.
        const bool isOwn = lamp.Text("user").IsEmpty(), isShared = !lamp.Text("shared-company").IsEmpty();
        row.Number(tr9207::line::order, std::atoi(lamp.Text("order"))).Text(tr9207::line::extensionDial, isShared ? "0" : "1");
        row.Text(tr9207::line::sharedCompanyId, lamp.Text("shared-company"));
        // The own row has no "line" to read, so the key asked for takes its place.
        const CString line = isOwn ? user : lamp.Text("line");
        row.Text(tr9207::line::userKey, line);
        const Entry* owner = users.Find("key", line);
        // The row stays in the list with its key, order and shared company, but name, extension,
        // state and status remain blank when the owner is gone or may no longer be watched.
        if (!owner || !MayWatch(exchange.company, company, *owner)) return;
        row.Text(tr9207::line::userId, owner->Text("id")).Text(tr9207::line::name, owner->Text("name"));
        row.Text(tr9207::line::extension, owner->Text("extension"));
        row.Text(tr9207::line::state, exchange.telephones.State(owner->Text("id")));
        row.Text(tr9207::line::status, exchange.telephones.Status(owner->Text("id")));
    };
    const auto lamps = ListedLines(exchange.company, user, exchange.request.Text(tr9207::kind));
    TrRecord reply = exchange.List(tr9207::lines.first, tr9207::next, tr9207::lines, lamps, fill);
    reply.Text(tr9207::userKey, user);
    return reply;
}

// The table "designated": the lines whose calls pop up at a user as well.
TrRecord DesignatedLines(Exchange& exchange) {
    Table& users = exchange.company["users"];
    const auto fill = [&](TrWriter& row, const Entry& designated) {
        // Unlike Colleagues, this keeps the row of a line whose user is gone, only blank, because
        // the rows are chosen before the users are looked up.
        const Entry* line = users.Find("key", designated.Text("line"));
        if (line) Fill(row, {{tr2008::line::userKey, "key"}, {tr2008::line::name, "name"}, {tr2008::line::userId, "id"}}, *line);
    };
    return exchange.List(tr2008::lines.first, tr2008::next, tr2008::lines,
                         Matching(exchange.company["designated"], "user", exchange.request.Text(tr2008::userKey)), fill);
}

// What the line's own program knows of its call beside the exchange.
TrRecord ReportCall(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const Entry* line = exchange.company["users"].Find("id", request.Text(tr1000::userId));
    // Comes before the call is looked up, so the telephones hear of a report even when the company
    // has no such call and the answer is a refusal. Users without a "record-extension" are not
    // reported.
    if (line && !line->Text("record-extension").IsEmpty()) exchange.telephones.Report(request);
    Entry* call = exchange.company["calls"].Find("key", request.Text(tr1000::callKey));
    // Another user's call is refused just as one that does not exist.
    if (!call || call->Text("user") != request.Text(tr1000::userId)) return exchange.RefuseMissing("통화를");
    const bool isReserved = request.Text(tr1000::kind) == "R";
    const auto keep = [&](const char* column, Field field) {
        // An empty field means nothing new, so later reports can add a recording without wiping
        // out the customer; for the same reason a report cannot clear a column.
        if (!request.Text(field).IsEmpty()) call->Set(column, request.Text(field));
    };
    keep("customer", tr1000::customerKey);
    keep("recording", tr1000::recording);
    // The same text field serves two columns: with kind "R" it is the reservation and leaves the
    // note as it was, otherwise the reverse.
    keep(isReserved ? "reservation" : "note", tr1000::text);
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

}  // namespace

Answers LineAnswers() {
    const Names lampLines{{"users", tr9206::userKey}};
    return {
        {1000, ReportCall, ForOwner, {{"users", tr1000::userId}, {"customers", tr1000::customerKey}}},
        {2004, Users, ForUsers, {{"company", tr2004::companyId}}},
        {2008, DesignatedLines, ForOwner, {{"users", tr2008::userKey}}},
        {2010, Colleagues, ForUsers, {{"users", tr2010::userId}}},
        {9206, SaveLines, Access(tr9206::mode, "", "12", ForAdministrators).But(tr9206::kind, "1", ForOwner), lampLines},
        {9207, SavedLines, ForUsers, {{"users", tr9207::userKey}}},
    };
}
