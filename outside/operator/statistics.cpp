/*
 * Answers the call statistics: counts by target and period, pages of single calls, and a
 * comparison of one company with its industry. CountCalls serves a whole family of request codes;
 * Searches translates a code into what is counted and over which time, and the layout derived from
 * these two says where the fields lie. The calls come from CallsOf or Callbacks, are filtered by
 * time and result, and are then summed or listed. StatisticsAnswers registers the codes from the
 * same Searches map that CountCalls reads.
 */
#include "transactions/statistics.h"

#include "common/keys.h"
#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "outside/operator/countedcalls.h"
#include "outside/operator/CustomerIndex.h"
#include "outside/operator/forms.h"

#include <algorithm>
#include <numeric>

namespace {

// How many calls

struct HourCounts {
    // The slots start at zero, so an entry that a map creates on first access can be incremented
    // at once.
    int received[callcounts::hours] = {}, sent[callcounts::hours] = {};
};

struct Search {
    CountedBy by;
    CountedOver over;
};

// Maps each request code back to its search by asking LayoutOf for the code of every pair: five
// ways of counting times four periods. The map is built on the first call and then shared. A new
// CountedBy or CountedOver value is answered only after it joins the lists here.
const std::map<int, Search>& Searches() {
    static const std::map<int, Search> searches = [] {
        using enum CountedBy;
        using enum CountedOver;
        std::map<int, Search> byCode;
        for (const CountedBy by : {Department, User, Number, CallbackLine, CounsellingType})
            for (const CountedOver over : {WholePeriod, EachUnit, HoursOfDay, TwoUnits})
                byCode[callcounts::LayoutOf(by, over).code] = {by, over};
        return byCode;
    }();
    return searches;
}

// Gives the text under which a call is counted; it must match the targets that the request names,
// or the call appears in no row. Counselling types come first because they need no user. For the
// rest, a call without a user counts under the empty target.
CString TargetOf(Company& company, CountedBy by, const CountedCall& call) {
    if (by == CountedBy::CounsellingType) return call.entry->Text("result");
    if (!call.user) return "";
    if (by == CountedBy::User || by == CountedBy::CallbackLine) return call.user->Text("key");
    const Entry* counted = company["counted-users"].Find("user", call.user->Text("key"));
    if (by == CountedBy::Number) return counted ? counted->Text("number") : CString();
    // A user without a department code still counts, under the department made from "00" and
    // "000".
    if (!counted || counted->Text("code").IsEmpty()) return DepartmentId("00", "000");  // right below the company
    return DepartmentId(counted->Text("code"), counted->Text("parent"));
}

// The wanted text is a row of flags: the first asks for everything, and flag i asks for states[i].
// With "00100" only i = 2 is set, so state 21 passes and 22 does not. An empty text lets every
// state pass; any other must have five characters, as the loop reads up to index 4.
bool HasResult(const CString& wanted, int state) {
    constexpr int states[] = {0, 11, 21, 22, 31};
    if (wanted.IsEmpty() || wanted[0] == '1') return true;
    for (int i = 1; i < 5; ++i)
        if (wanted[i] == '1' && states[i] == state) return true;
    return false;
}

// In the other form "20240315" becomes "2024/03/15" and "202403" becomes "2024/03"; four
// characters or fewer, such as a bare year, stay as they are.
CString PeriodOf(const CString& unit) {
    if (!WritesOtherForm("periods") || unit.GetLength() <= 4) return unit;
    return unit.Left(4) + "/" + unit.Mid(4, 2) + (unit.GetLength() > 6 ? "/" + unit.Mid(6) : CString());
}

TrRecord CountCalls(Exchange& exchange) {
    const TrRow& request = exchange.request;
    // A code missing from Searches would throw here, so this handler may be registered only for
    // codes from that map.
    const auto [by, over] = Searches().at(request.Number(trheader::code));
    const callcounts::Layout layout = callcounts::LayoutOf(by, over);
    const SearchedTime time(request, over);
    const CString results = layout.hasResults ? request.Text(callcounts::results) : CString();
    const bool hasUnits = layout.unit.width > 0;

    // Targets are compared through KeyOrder, both when a call is counted and when a requested
    // target is looked up.
    std::map<CString, std::map<CString, HourCounts>, KeyOrder> counts;  // by target and unit
    const CString companyId = request.Text(callcounts::companyId);
    const auto calls =
        by == CountedBy::CallbackLine ? Callbacks(exchange.company, companyId) : CallsOf(exchange.company, companyId);
    for (const CountedCall& call : calls) {
        if (!time.Has(call.moment) || !HasResult(results, call.state)) continue;
        // Without a unit field all calls of a target fall under one empty unit and so make a
        // single row.
        const CString unit = hasUnits ? time.UnitOf(call.moment) : CString();
        HourCounts& found = counts[TargetOf(exchange.company, by, call)][unit];
        // Characters 8 and 9 of the moment are the hour: "20240315093000" counts in slot 9.
        const int hour = std::atoi(call.moment.Mid(8, 2));
        ++(call.isSent ? found.sent : found.received)[hour];
    }

    // The counts are laid out as a table because List works on entries. Rows follow the order of
    // the requested targets, with the units of each ascending. A target without calls gets no row,
    // and calls of targets that were not requested are left out.
    Table rows;
    for (const TrRow& target : request.Rows(layout.targets)) {
        for (const auto& [unit, found] : counts[target.Text(layout.target)]) {
            Entry& row = rows.entries.emplace_back();
            row.Set("target", target.Text(layout.target));
            row.Set("unit", unit);
        }
    }
    // Looks the counts up again by the two texts stored in the entry, so these must be the raw map
    // keys; the unit is reformatted only on its way into the row.
    const auto fill = [&](TrWriter& row, const Entry& entry) {
        const HourCounts& found = counts[entry.Text("target")][entry.Text("unit")];
        row.Text(layout.key, entry.Text("target")).Text(layout.unit, PeriodOf(entry.Text("unit")));
        // Except for hours of the day, a row has one total for each direction, summed over all
        // hour slots.
        if (over != CountedOver::HoursOfDay) {
            row.Number(layout.received, std::accumulate(std::begin(found.received), std::end(found.received), 0));
            row.Number(layout.sent, std::accumulate(std::begin(found.sent), std::end(found.sent), 0));
            return;
        }
        row.Number(layout.firstHour, time.FirstHour()).Number(layout.lastHour, time.LastHour());
        for (int hour = 0; hour < callcounts::hours; ++hour) {
            row.Number(layout.received.InGroup(hour, layout.hourLength), found.received[hour]);
            // Layouts without a sent field have width zero here and get only the received calls.
            if (layout.sent.width > 0) row.Number(layout.sent.InGroup(hour, layout.hourLength), found.sent[hour]);
        }
    };
    TrRecord reply = exchange.List(callcounts::replyLength, callcounts::next, layout.rows, All(rows), fill);
    // In the other form a reply not already marked "1" is marked so, and the number of rows goes
    // into ten places at the start of the next key. This has to follow List, whose mark is tested.
    if (WritesOtherForm("ends") && reply.Row().Text(trheader::more) != "1")
        reply.Text(trheader::more, "1").Number({callcounts::next.key.offset, 10}, static_cast<double>(rows.entries.size()));
    return reply;
}

// Single calls

bool IsAskedFor(const TrRow& request, const CountedCall& call, const Entry* customer) {
    // Compares the first ten characters of the moment, date and hour, as text. Both ends are
    // included: with an end of "2024031509" a call at 09:59 still passes.
    const CString hour = call.moment.Left(10), direction = request.Text(tr6401::direction), state = request.Text(tr6401::state);
    if (hour < request.Text(tr6401::from) || request.Text(tr6401::to) < hour) return false;
    // "0" accepts both directions, "2" only sent calls, and another value only received ones.
    if (direction != "0" && (direction == "2") != call.isSent) return false;
    if (state != "0" && std::atoi(state) != call.state) return false;
    // The order matters: search fields 1 to 4 pick the extension, user name, number or customer
    // name by position. A field outside that range searches all four. A call without a customer
    // has an empty customer name.
    const CString texts[] = {call.user->Text("extension"), call.user->Text("name"), call.entry->Text("number"),
                             customer ? customer->Text("name") : CString()};
    const auto has = [searched = request.Text(tr6401::searchText)](const CString& text) { return text.Find(searched) >= 0; };
    const int field = request.Number(tr6401::searchField);
    return field < 1 || field > 4 ? std::ranges::any_of(texts, has) : has(texts[field - 1]);
}

TrRecord CallPage(Exchange& exchange) {
    namespace field = tr6401::call;
    constexpr RowBlock rows = tr6401::reply::calls;
    const TrRow& request = exchange.request;
    const CustomerIndex customers(exchange.company);
    const auto customerOf = [&](const CountedCall& call) { return customers.Of(*call.entry, request.Text(tr6401::companyId)); };
    std::vector<CountedCall> calls = CallsOf(exchange.company, request.Text(tr6401::companyId));
    std::erase_if(calls, [&](const CountedCall& call) { return !IsAskedFor(request, call, customerOf(call)); });
    // Newest first; calls of the same moment keep their order, so they do not change places
    // between pages.
    std::ranges::stable_sort(calls, [](const CountedCall& one, const CountedCall& other) { return other.moment < one.moment; });

    TrRecord reply = exchange.Reply(rows.first);
    // The total covers all calls that passed the filter, not just the page that follows.
    reply.Number(tr6401::reply::total, static_cast<double>(calls.size())).Number(rows.count, 0);
    for (const CountedCall& call : PageOf(calls, request.Number(tr6401::page), request.Number(tr6401::pageSize))) {
        TrWriter row = reply.AddRow(rows);
        Fill(row, {{field::userName, "name"}, {field::extension, "extension"}}, *call.user);
        Fill(row, {{field::begun, "begun"}, {field::ended, "ended"}, {field::number, "number"}, {field::key, "key"}}, *call.entry);
        if (const Entry* customer = customerOf(call))
            Fill(row, {{field::customerName, "name"}, {field::customerKey, "key"}}, *customer);
        const CString result = call.entry->Text("result");
        // A sent call is "1" here, whereas the request's direction filter uses "2" for it.
        row.Number(field::seconds, SecondsTalked(*call.entry)).Text(field::direction, call.isSent ? "1" : "0");
        row.Number(field::state, call.state).Text(field::result, result.IsEmpty() ? "0" : result);
    }
    return reply;
}

// The calls of an industry

struct CompanyCalls {
    // Running sums over the companies passed to Add. Users count whatever the time searched, calls
    // only when they fall within it.
    int received = 0, sent = 0, companies = 0, users = 0;

    void Add(Company& company, const CString& id, const SearchedTime& time) {
        ++companies;
        users += static_cast<int>(UsersOf(company, id).size());
        for (const CountedCall& call : CallsOf(company, id))
            if (time.Has(call.moment)) ++(call.isSent ? sent : received);
    }
};

TrRecord CompareWithIndustry(Exchange& exchange) {
    using namespace tr6501;
    const TrRow& request = exchange.request;
    const SearchedTime time(request.Text(unit), request.Text(from), request.Text(to));
    CompanyCalls own, all;
    own.Add(exchange.company, request.Text(companyId), time);
    // The asking company is not left out: if its own entry has the requested group and industry,
    // its calls are part of the industry's sums too.
    for (const Entry& each : exchange.company["company"].entries)
        if (each.Text("industry-group") == request.Text(group) && each.Text("industry") == request.Text(industry))
            all.Add(exchange.company, each.Text("id"), time);

    TrRecord reply = exchange.Reply(reply::length);
    reply.Text({130, 11}, request.Text(companyId));
    reply.Number(reply::received, own.received).Number(reply::sent, own.sent).Number(reply::users, own.users);
    reply.Number(reply::ofAllReceived, all.received).Number(reply::ofAllSent, all.sent);
    reply.Number(reply::companies, all.companies).Number(reply::ofAllUsers, all.users);
    return reply;
}

}  // namespace

Answers StatisticsAnswers() {
    Answers answers = {
        {6401, CallPage, ForStatistics, {{"company", tr6401::companyId}}},
        {6501, CompareWithIndustry, ForStatistics, {{"company", tr6501::companyId}}},
    };
    // One handler for every code in Searches, which is what lets CountCalls look its code up
    // without a check.
    for (const auto& [code, search] : Searches())
        answers.emplace_back(code, CountCalls, ForStatistics, Names{{"company", callcounts::companyId}});
    return answers;
}
