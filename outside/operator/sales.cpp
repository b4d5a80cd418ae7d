/*
 * Answers the operator's staff about sales branches, their persons and the memo on each company.
 * Only SaveMemo changes anything, and Memo reads back what it has kept in "company-memos". All
 * four answers are for staff alone, so no names have to be checked against the asker's company.
 */
#include "outside/operator/answers.h"
#include "transactions/companies.h"

// Who sells to companies, and what the operator keeps in mind of them.

namespace {

TrRecord Branches(Exchange& exchange) {
    using namespace tr9015;
    return exchange.List(branches.first, next, branches, All(exchange.company["sales-branches"]),
                         {{branch::key, "key"}, {branch::name, "name"}});
}

TrRecord Persons(Exchange& exchange) {
    using namespace tr9016;
    // The branch asked for filters the persons and is sent back with them.
    const CString asked = exchange.request.Text(branch);
    TrRecord reply = exchange.List(persons.first, next, persons, Matching(exchange.company["sales-persons"], "branch", asked),
                                   {{person::key, "key"},
                                    {person::name, "name"},
                                    {person::userId, "id"},
                                    {person::extension, "extension"},
                                    {person::line, "line"}});
    return reply.Text(branch, asked), reply;
}

TrRecord Memo(Exchange& exchange) {
    TrRecord reply = exchange.Reply(tr2020::reply::length);
    // A company without a memo gets a reply without text, not a refusal.
    const Entry* memo = exchange.company["company-memos"].Find("company", exchange.request.Text(tr2020::key));
    if (memo) reply.Text(tr2020::reply::text, memo->Text("text"));
    return reply;
}

TrRecord SaveMemo(Exchange& exchange) {
    const CString company = exchange.request.Text(tr2022::key);
    // Checked first, since FindOrAdd would otherwise keep a memo for a company that doesn't exist.
    if (!exchange.company["company"].Find("id", company)) return exchange.RefuseMissing("회사를");
    // There is one memo for a company, so a new text replaces the old one.
    exchange.company["company-memos"].FindOrAdd("company", company).Set("text", exchange.request.Text(tr2022::text));
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

}  // namespace

Answers SalesAnswers() {
    return {
        {2020, Memo, ForStaff, {}},
        {2022, SaveMemo, ForStaff, {}},
        {9015, Branches, ForStaff, {}},
        {9016, Persons, ForStaff, {}},
    };
}
