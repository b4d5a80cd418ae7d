/*
 * Answers two requests: for the list of industries, and for the codes of one group and industry.
 * IndustryCodes lists or saves, depending on the request's mode. A save checks the keys of all
 * rows before it changes the first code, and saves the company once at the end.
 */
#include "outside/operator/answers.h"
#include "transactions/industries.h"

#include <algorithm>

// The industries by which the statistics compare companies, and the codes of the tax office that belong to each.

namespace {

TrRecord Industries(Exchange& exchange) {
    using namespace tr6915;
    return exchange.List(
        industries.first, next, industries, All(exchange.company["industries"]),
        {{industry::id, "key"}, {industry::group, "group"}, {industry::code, "industry"}, {industry::name, "name"}});
}

TrRecord IndustryCodes(Exchange& exchange) {
    using namespace tr6916;
    const TrRow& request = exchange.request;
    Table& codes = exchange.company["industry-codes"];
    const FieldColumns columns{{basic::id, "key"},
                               {basic::group, "group"},
                               {basic::industry, "industry"},
                               {basic::standardCode, "code"},
                               {basic::name, "name"}};
    if (request.Text(mode) == "2") {
        // Keys are checked in a loop of their own, so one unknown key refuses the whole request
        // with nothing changed. An empty key is no error but asks for a new code.
        for (const TrRow& row : request.Rows(saved)) {
            const CString key = row.Text(basic::id);
            if (!key.IsEmpty() && !codes.Find("key", key)) return RefuseByWord(exchange, "업종코드를 찾을 수 없습니다.");
        }
        for (const TrRow& row : request.Rows(saved)) {
            CString key = row.Text(basic::id);
            // With 12 as the next number, a new code gets the key 00000000012. The columns include
            // the key, which such a row leaves empty, so it is set again after Store.
            if (key.IsEmpty()) key = CString::Formatted("%011d", codes.NextNumber("key"));
            Entry& code = codes.FindOrAdd("key", key);
            Store(code, columns, row);
            code.Set("key", key);
        }
        exchange.company.Save();
        TrRecord reply = exchange.Reply(reply::basics.first);
        return reply.Text(mode, "2").Number(reply::basics.count, 0), reply;
    }
    std::vector<const Entry*> listed = All(codes);
    // Both comparisons are exact, so an empty group or industry in the request finds only codes
    // that have none.
    std::erase_if(listed, [&](const Entry* code) {
        return code->Text("group") != request.Text(group) || code->Text("industry") != request.Text(industry);
    });
    TrRecord reply = exchange.List(reply::basics.first, next, reply::basics, listed, columns);
    return reply.Text(mode, "1"), reply;
}

}  // namespace

Answers IndustryAnswers() {
    return {
        {6915, Industries, ForUsers, {}},
        {6916, IndustryCodes, {tr6916::mode, "1", "2", ForUsers, ForStaff}, {}},
    };
}
