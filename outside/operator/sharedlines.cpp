/*
 * Answers requests 3041 to 3044, which list and edit the lines one company shares with another and
 * find the companies involved. SharedLines checks both companies, then either collects the
 * matching rows or hands the edit to Change, which saves the data. Partners turns the rows of
 * shared lines into companies for the last two answers. SharedLineAnswers ties each code to its
 * handler and to those who may ask.
 */
#include "outside/operator/answers.h"
#include "transactions/busylamps.h"

#include <algorithm>
#include <set>

// The table "shared-lines": which line of which company may be watched by whom.

namespace {

// Mode "3" removes each requested row by its own key. Any other mode adds a row under the number
// that NextNumber gives, written with eleven digits, so 42 becomes "00000000042". The data is
// saved once, after all rows.
void Change(Exchange& exchange, const CString& owner, const CString& partner) {
    Table& shared = exchange.company["shared-lines"];
    for (const TrRow& line : exchange.request.Rows(tr3041::lines)) {
        if (exchange.request.Text(tr3041::mode) == "3") {
            shared.Remove("key", line.Text(tr3041::line::key));
            continue;
        }
        Entry& entry = shared.FindOrAdd("key", CString::Formatted("%011d", shared.NextNumber("key")));
        entry.Set("company", owner);
        entry.Set("partner", partner);
        entry.Set("line", line.Text(tr3041::line::userKey));
    }
    exchange.company.Save();
}

TrRecord SharedLines(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString owner = request.Text(tr3041::companyId), partner = request.Text(tr3041::partnerId);
    const CString mode = request.Text(tr3041::mode);
    Table& companies = exchange.company["company"];
    // Both ids must be found before anything is changed, so an edit for an unknown company stores
    // nothing.
    if (!companies.Find("id", owner) || !companies.Find("id", partner)) return exchange.RefuseMissing("회사를");

    // Stays empty after an edit, which is then answered with the echoed fields and no listed
    // lines.
    std::vector<const Entry*> listed;
    if (mode == "1") {
        listed = Matching(exchange.company["shared-lines"], "company", owner);
        std::erase_if(listed, [&](const Entry* line) { return !SameText(line->Text("partner"), partner); });
    } else {
        Change(exchange, owner, partner);
    }
    using namespace tr3041::reply;
    const auto fill = [&](TrWriter& row, const Entry& shared) {
        row.Text(line::key, shared.Text("key")).Text(line::userKey, shared.Text("line"));
        // A line whose user is not found still gets its row, with the key but without name and id.
        if (const Entry* known = exchange.company["users"].Find("key", shared.Text("line")))
            row.Text(line::name, known->Text("name")).Text(line::userId, known->Text("id"));
    };
    TrRecord reply = exchange.List(lines.first, tr3041::next, lines, listed, fill);
    reply.Text(tr3041::mode, mode).Text(tr3041::companyId, owner).Text(tr3041::partnerId, partner);
    // An edit that announces more rows gets the nextRow bytes of its request back unchanged.
    if (mode != "1" && request.Text(tr3041::moreFollows) == "1") reply.Bytes(tr3041::nextRow, request.Bytes(tr3041::nextRow));
    return reply;
}

// Codes "3" and "4" both search the number; a code without an entry here, such as "2", is refused
// with 400.
const std::map<CString, const char*> searchedColumns = {{"1", "name"}, {"3", "number"},         {"4", "number"},
                                                        {"5", "id"},   {"6", "representative"}, {"7", "contact"}};

TrRecord FoundCompanies(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const auto column = searchedColumns.find(request.Text(tr3042::searchedField));
    if (column == searchedColumns.end()) return exchange.Refuse(400, "검색 조건이 올바르지 않습니다.");
    const CString searched = request.Text(tr3042::searched);
    std::vector<const Entry*> found = All(exchange.company["company"]);
    // The text may occur anywhere in the chosen column; a negative position means it does not
    // occur.
    std::erase_if(found, [&](const Entry* company) { return company->Text(column->second).Find(searched) < 0; });
    const auto fill = [&](TrWriter& row, const Entry& company) {
        Fill(row, {{tr3042::company::id, "id"}, {tr3042::company::name, "name"}, {tr3042::company::number, "number"}}, company);
        row.Text(tr3042::company::connectionAddress, exchange.serverAddress);
        row.Text(tr3042::company::secondAddress, exchange.serverAddress);
    };
    return exchange.List(tr3042::reply::companies.first, tr3042::next, tr3042::reply::companies, found, fill);
}

// Whose lines a company may watch; with both ways also those that may watch its own.
std::vector<const Entry*> Partners(Exchange& exchange, const CString& company, bool bothWays) {
    // A set, because two companies have one row for each line they share. If A shares two lines
    // with B, the partners of B contain A once, while those of A contain B only with bothWays. The
    // result is ordered by address, not by name.
    std::set<const Entry*> partners;
    for (const Entry& shared : exchange.company["shared-lines"].entries) {
        const CString owner = shared.Text("company"), partner = shared.Text("partner");
        if (SameText(partner, company)) partners.insert(exchange.company["company"].Find("id", owner));
        if (bothWays && SameText(owner, company)) partners.insert(exchange.company["company"].Find("id", partner));
    }
    // Find gives null for a company that is not in the table, and SharingCompanies dereferences
    // each partner, so null must not get out.
    partners.erase(nullptr);
    return {partners.begin(), partners.end()};
}

TrRecord WatchedCompanies(Exchange& exchange) {
    const CString company = exchange.request.Text(tr3043::companyId);
    if (!exchange.company["company"].Find("id", company)) return exchange.RefuseMissing("회사를");
    return exchange.List(tr3043::partners.first, tr3043::next, tr3043::partners, Partners(exchange, company, false),
                         {{tr3043::partner::id, "id"}, {tr3043::partner::name, "name"}});
}

TrRecord SharingCompanies(Exchange& exchange) {
    const CString company = exchange.request.Text(tr3044::companyId);
    if (!exchange.company["company"].Find("id", company)) return exchange.RefuseMissing("회사를");
    TrRecord reply = exchange.Reply(tr3044::partners.first);
    reply.Number(tr3044::partners.count, 0);
    for (const Entry* partner : Partners(exchange, company, true)) {
        TrWriter row = reply.AddRow(tr3044::partners);
        Fill(row, {{tr3044::partner::id, "id"}, {tr3044::partner::name, "name"}, {tr3044::partner::number, "number"}}, *partner);
    }
    return reply;
}

}  // namespace

Answers SharedLineAnswers() {
    const Names sharedLines{{"company", tr3041::companyId, {}, tr3041::partnerId},
                            {"users", tr3041::line::userKey, tr3041::lines},
                            {"shared-lines", tr3041::line::key, tr3041::lines}};
    // The mode strings of 3041 mirror the handler: "1" lists, "2" adds and "3" removes.
    return {
        {3041, SharedLines, {tr3041::mode, "1", "23", ForUsers, ForLampManagers}, sharedLines},
        {3042, FoundCompanies, ForStaff, {}},
        {3043, WatchedCompanies, ForUsers, {{"company", tr3043::companyId}}},
        {3044, SharingCompanies, ForUsers, {{"company", tr3044::companyId}}},
    };
}
