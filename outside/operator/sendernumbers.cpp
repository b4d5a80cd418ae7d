/*
 * Lists, saves and removes the sender numbers that the operator keeps, all through one request
 * whose mode decides: "1" lists, "2" saves and "3" removes. A change answers with the one row it
 * was about, in the same layout as the list.
 */
#include "transactions/sendernumbers.h"

#include "outside/operator/answers.h"

namespace {

using namespace tr9005;

const FieldColumns listedNumber{
    {listed::key, "key"},           {listed::number, "number"},     {listed::registered, "registered"},
    {listed::refusals, "refusals"}, {listed::customer, "customer"},
};
const FieldColumns savedNumber{{entry::number, "number"}, {entry::refusals, "refusals"}, {entry::customer, "customer"}};

// The day of registering must lie in the period, both ends included. Kind 0 ignores the text, 1
// looks for it within the number, and other kinds look within the customer.
bool IsAskedFor(const TrRow& request, const Entry& entry) {
    const CString day = entry.Text("registered").Left(8), text = request.Text(searched);
    if (day < request.Text(from) || request.Text(to) < day) return false;
    const int by = request.Number(kind);
    return by == 0 || entry.Text(by == 1 ? "number" : "customer").Find(text) >= 0;
}

TrRecord SenderNumbers(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Table& numbers = exchange.company["sender-numbers"];
    const CString asked = request.Text(mode);
    std::vector<const Entry*> found;
    if (asked == "1") {
        found = All(numbers);
        std::erase_if(found, [&](const Entry* each) { return !IsAskedFor(request, *each); });
        RowBlock page = reply::entries;
        // The asker chooses the page size, so the block is copied and its limit set for this
        // reply.
        page.most = request.Number(pageSize);
        TrRecord reply = exchange.List(reply::length, next, page, found, listedNumber);
        return reply.Text(mode, asked), reply;
    }
    // Only the first row counts, and a change must bring one.
    const TrRow changed = request.Rows(saved).front();
    CString key = changed.Text(entry::key);
    if (!key.IsEmpty() && !numbers.Find("key", key)) return exchange.RefuseMissing("발신번호를");
    if (asked == "2") {
        if (key.IsEmpty()) key = CString::Formatted("%011d", numbers.NextNumber("key"));
        Entry& entry = numbers.FindOrAdd("key", key);
        // Set once, so saving a number again keeps its first registration.
        if (entry.Text("registered").IsEmpty()) entry.Set("registered", Now("%Y%m%d%H%M%S"));
        Store(entry, savedNumber, changed);
    }
    TrRecord reply = exchange.Reply(reply::length);
    reply.Text(mode, asked).Number(reply::entries.count, 0);
    TrWriter row = reply.AddRow(reply::entries);
    // The row must be filled before the removal below, while the entry still exists.
    Fill(row, listedNumber, *numbers.Find("key", key));
    if (asked == "3") numbers.Remove("key", key);
    exchange.company.Save();
    return reply;
}

}  // namespace

Answers SenderNumberAnswers() {
    return {
        {9005, SenderNumbers, {mode, "1", "23", ForStaff}, {}},
    };
}
