/*
 * Keeps a company's callback lines and the requests of callers to be rung back. The lines are
 * replaced as a whole and then listed again. The requests are filtered, sorted with the latest
 * first and cut into pages, with the caller's name taken from the customers where one is known;
 * CallbackDone later marks a single request with its state, moment and user.
 */
#include "transactions/callbacks.h"

#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "outside/operator/CustomerIndex.h"

#include <algorithm>

namespace {

const FieldColumns listedRequest{
    {tr3020::request::key, "key"},         {tr3020::request::number, "number"},  {tr3020::request::line, "line"},
    {tr3020::request::state, "state"},     {tr3020::request::doneBy, "done-by"}, {tr3020::request::name, "name"},
    {tr3020::request::company, "company"},
};

// The saved lines replace the former ones. A long list comes in several requests, of which the first has line 1, or none at all.
void SaveCallbackLines(Exchange& exchange, const FieldColumns& columns) {
    Table& lines = exchange.company["callback-lines"];
    const CString own = exchange.OwnCompany();
    const std::vector<TrRow> rows = exchange.request.Rows(tr3013::savedLines);
    if (rows.empty() || rows.front().Number(tr3013::line::order) == 1)
        std::erase_if(lines.entries,
                      [&](const Entry& line) { return SameText(OwnerOf(exchange.company, "callback-lines", line), own); });
    for (const TrRow& row : rows) {
        // Drawn before the new entry is in the table, so that an entry still without a key plays
        // no part in finding the next number.
        const CString key = CString::Formatted("%011d", lines.NextNumber("key"));
        Entry& line = lines.entries.emplace_back();
        Store(line, columns, row);
        // A line that came with a key keeps it; only a new one gets the number drawn above.
        if (line.Text("key").IsEmpty()) line.Set("key", key);
        line.Set("company", own);
    }
    exchange.company.Save();
}

TrRecord CallbackLines(Exchange& exchange) {
    static const FieldColumns columns = {
        {tr3013::line::key, "key"}, {tr3013::line::order, "order"}, {tr3013::line::number, "number"}};
    const CString mode = exchange.request.Text(tr3013::mode);
    // Saving comes before listing, so the reply to mode "1" already shows the new lines.
    if (mode == "1") SaveCallbackLines(exchange, columns);
    TrRecord reply =
        exchange.List(tr3013::reply::lines.first, tr3013::next, tr3013::reply::lines, exchange.Own("callback-lines"), columns);
    return reply.Text(tr3013::reply::mode, mode == "1" ? "1" : "0"), reply;
}

// A request passes from the day asked for onwards, that day included; there is no last day. With
// 20240201 as the first day, one of 20240131235959 is left out. "%" stands for any state or any
// line.
bool IsAskedFor(const TrRow& request, const Entry& callback) {
    const auto matches = [](const CString& wanted, const CString& value) { return wanted == "%" || wanted == value; };
    return !(callback.Text("asked").Left(8) < request.Text(tr3020::from)) &&
           matches(request.Text(tr3020::state), callback.Text("state")) &&
           matches(request.Text(tr3020::line), callback.Text("line"));
}

TrRecord CallbackPage(Exchange& exchange) {
    const TrRow& request = exchange.request;
    std::vector<const Entry*> callbacks = exchange.Own("callbacks");
    std::erase_if(callbacks, [&](const Entry* callback) { return !IsAskedFor(request, *callback); });
    // The moments are written from the year down to the second, so their order as text is their
    // order in time. Requests of the same second keep the order of the table.
    std::ranges::stable_sort(callbacks, std::greater(), [](const Entry* callback) { return callback->Text("asked").Text(); });

    TrRecord reply = exchange.Reply(tr3020::reply::length);
    // The count is written even if the page turns out to have no rows.
    reply.Number(tr3020::reply::requests.count, 0);
    const CustomerIndex customers(exchange.company);
    for (const Entry* callback : PageOf(callbacks, request.Number(tr3020::page), request.Number(tr3020::pageSize))) {
        TrWriter row = reply.AddRow(tr3020::reply::requests);
        Fill(row, listedRequest, *callback);
        // Comes after Fill, because the customer's present name and company are to replace those
        // stored with the request.
        if (const Entry* customer = customers.Of(*callback, exchange.OwnCompany())) {
            row.Text(tr3020::request::reference, customer->Text("key"));
            row.Text(tr3020::request::name, customer->Text("name")).Text(tr3020::request::company, customer->Text("company"));
        }
        const CString asked = callback->Text("asked"), done = callback->Text("done");
        // The first eight characters are the day, the rest the time: 20240131094500 gives 20240131
        // and 094500. A request not yet done leaves both done fields empty.
        row.Text(tr3020::request::date, asked.Left(8)).Text(tr3020::request::time, asked.Mid(8));
        row.Text(tr3020::request::doneDate, done.Left(8)).Text(tr3020::request::doneTime, done.Mid(8));
    }
    return reply;
}

TrRecord CallbackDone(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Entry* callback = exchange.company["callbacks"].Find("key", request.Text(tr3015::key));
    if (!callback) return exchange.RefuseMissing("콜백 요청을");
    const Entry* user = exchange.company["users"].Find("id", request.Text(tr3015::userId));
    callback->Set("state", request.Text(tr3015::state));
    if (const CString memo = request.Text(tr3015::memo); !memo.IsEmpty()) callback->Set("memo", memo);  // nobody can see the former
    // Set whatever state is sent, so a second change of state also moves the moment.
    callback->Set("done", Now("%Y%m%d%H%M%S"));
    // The name is stored, not the id, so it stays readable after the user is renamed or deleted.
    callback->Set("done-by", user ? user->Text("name") : CString());
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

}  // namespace

Answers CallbackAnswers() {
    return {
        {3013, CallbackLines, {tr3013::mode, "0", "1", ForUsers}, {}},
        {3015, CallbackDone, ForUsers, {{"callbacks", tr3015::key}, {"users", tr3015::userId}}},
        {3020, CallbackPage, ForUsers, {}},
    };
}
