#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "transactions/messages.h"

#include <algorithm>

namespace {

TrRecord RefusalLine(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Table& lines = exchange.company["refusal-line"];
    const CString mode = request.Text(tr3011::mode), company = request.Text(tr3011::companyId);
    if (mode == "1") {
        Store(lines.FindOrAdd("company", company),
              {{tr3011::name, "name"},
               {tr3011::internetNumber, "internet-number"},
               {tr3011::refusalNumber, "refusal-number"},
               {tr3011::localNumber, "local-number"}},
              request);
        exchange.company.Save();
    }
    TrRecord reply = exchange.Reply(tr3011::reply::length);
    if (const Entry* line = lines.Find("company", company))
        Fill(reply,
             {{tr3011::reply::name, "name"},
              {tr3011::reply::internetNumber, "internet-number"},
              {tr3011::reply::refusalNumber, "refusal-number"},
              {tr3011::reply::localNumber, "local-number"}},
             *line);
    return reply.Text(tr3011::reply::mode, mode), reply;
}

TrRecord RefusedNumbers(Exchange& exchange) {
    std::vector<const Entry*> refusals = exchange.Own("refusals");
    std::erase_if(refusals, [](const Entry* entry) { return entry->Text("state") != "1"; });
    return exchange.List(tr3030::numbers.first, tr3030::next, tr3030::numbers, refusals, {{tr3030::number, "number"}});
}

// The table "refusals": state 1 refused, 0 released.
const FieldColumns refusal{
    {tr3026::refusal::number, "number"},
    {tr3026::refusal::state, "state"},
    {tr3026::refusal::releasedBy, "released-by"},
    {tr3026::refusal::key, "key"},
};

TrRecord Refusals(Exchange& exchange) {
    const TrRow& request = exchange.request;
    std::vector<const Entry*> refusals = exchange.Own("refusals");
    std::erase_if(refusals, [&](const Entry* entry) {
        const CString day = entry->Text("refused").Left(8);
        return day < request.Text(tr3026::from) || request.Text(tr3026::to) < day ||
               entry->Text("number").Find(request.Text(tr3026::number)) < 0;
    });
    const auto fill = [](TrWriter& row, const Entry& entry) {
        Fill(row, refusal, entry);
        row.Text(tr3026::refusal::date, entry.Text("refused").Left(8)).Text(tr3026::refusal::time, entry.Text("refused").Mid(8));
        row.Text(tr3026::refusal::releasedDate, entry.Text("released").Left(8));
    };
    TrRecord reply = exchange.List(tr3026::reply::length, tr3026::next, tr3026::reply::refusals, refusals, fill);
    return reply.Number(tr3026::reply::total, static_cast<double>(refusals.size())), reply;
}

TrRecord ReleaseRefusal(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Entry* entry = exchange.company["refusals"].Find("key", request.Text(tr3038::refusalKey));
    if (!entry || entry->Text("state") != "1") return exchange.Refuse(404, "수신거부 중인 번호가 아닙니다.");
    const Entry* user = exchange.company["users"].Find("key", request.Text(tr3038::userKey));
    entry->Set("state", request.Text(tr3038::state));
    entry->Set("released", Now("%Y%m%d%H%M%S"));
    entry->Set("released-by", user ? user->Text("name") : CString());
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

}  // namespace

bool RefusesMessages(Company& company, const CString& number, const CString& companyId) {
    return std::ranges::any_of(OfCompany(company, "refusals", companyId), [&](const Entry* entry) {
        return entry->Text("state") == "1" && SameText(entry->Text("number"), number);
    });
}

Answers RefusalAnswers() {
    return {
        {3011, RefusalLine, {tr3011::mode, "0", "1", ForUsers}, {{"company", tr3011::companyId}}},
        {3026, Refusals, ForUsers, {}},
        {3030, RefusedNumbers, ForUsers, {}},
        {3038, ReleaseRefusal, ForUsers, {{"refusals", tr3038::refusalKey}, {"users", tr3038::userKey}}},
    };
}
