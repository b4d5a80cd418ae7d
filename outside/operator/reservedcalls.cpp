/*
 * Keeps the calls that users want to make later, in the table "reserved-calls", and works out
 * which alarms they need. ReserveCall adds, moves or closes a call and ReservedPage lists them
 * with their counts, while DueCalls collects alarms from the same entries. An entry's "state" says
 * whether it is still open, and "told" and "told-other" say which of its two alarms have gone out.
 * DueCalls marks nothing itself: until KeepAsTold has run for an alarm, the next round yields it
 * again.
 */
#include "outside/operator/reservedcalls.h"

#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "transactions/reservedcalls.h"

#include <algorithm>
#include <cstdlib>

namespace {

const FieldColumns reserved{{tr3007::customerName, "name"}, {tr3007::customerNumber, "number"},
                            {tr3007::memo, "memo"},         {tr3007::moment, "moment"},
                            {tr3007::lead, "lead"},         {tr3007::extension, "extension"}};

// Values of "state". A request may also bring "4", which ReserveCall keeps as "2".
constexpr const char *called = "1", *cancelled = "3", *againOnceMore = "4", *another = "2";

constexpr const char *told = "told", *toldOther = "told-other";

// An empty state counts as open, like every value other than these two.
bool IsOpen(const Entry& call) {
    return call.Text("state") != called && call.Text("state") != cancelled;
}

// The second alarm is awaited only if the call names an extension; without one the call is done
// with after the first.
bool IsWaiting(const Entry& call) {
    return IsOpen(call) && (call.Text(told).IsEmpty() || (!call.Text("extension").IsEmpty() && call.Text(toldOther).IsEmpty()));
}

// The lead is in seconds: with "300", a call 4 minutes ahead is due, since 240 <= 300, and one 6
// minutes ahead isn't. An empty lead reads as 0, so the call is due at its moment. A moment that
// has passed stays due until its alarms are marked.
bool IsDue(const Entry& call) {
    constexpr double seconds = 60;
    return IsWaiting(call) && MinutesUntil(call.Text("moment")) * seconds <= std::atoi(call.Text("lead"));
}

// Extensions are looked up only in the company of whoever reserved the call. He is left out
// himself, so that naming his own extension doesn't alarm him twice.
const Entry* OtherUser(Company& company, const Entry& call) {
    for (const Entry* user : UsersOf(company, CompanyOfUser(company, call.Text("user"))))
        if (user->Text("extension") == call.Text("extension") && user->Text("id") != call.Text("user")) return user;
    return nullptr;
}

// Both alarms carry the same event, so the colleague also reads who reserved the call.
TrRecord Alarm(Company& company, const Entry& call) {
    TrRecord event(trevent::reservedCall, tr0902::length);
    event.Text(tr0902::key, call.Text("key"));
    if (const Entry* user = company["users"].Find("id", call.Text("user"))) event.Text(tr0902::reservedBy, user->Text("name"));
    Fill(event,
         {{tr0902::customerName, "name"},
          {tr0902::customerNumber, "number"},
          {tr0902::memo, "memo"},
          {tr0902::moment, "moment"},
          {tr0902::lead, "lead"},
          {tr0902::extension, "extension"}},
         call);
    return event;
}

// An empty key adds a call, a known one changes it, and an unknown one is refused.
TrRecord ReserveCall(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString key = request.Text(tr3007::key);
    CString kind = request.Text(tr3007::outcome);
    Table& calls = exchange.company["reserved-calls"];
    Entry* call = calls.Find("key", key);
    if (!call && !key.IsEmpty()) return exchange.RefuseMissing("예약콜을");
    if (kind == againOnceMore) kind = another;
    const bool isAppointment = kind != called && kind != cancelled;
    // This has to come before an entry is added, or a refused request would leave an empty call
    // behind.
    if (isAppointment && request.Text(tr3007::moment).IsEmpty()) return exchange.Refuse(422, "예약시간이 없습니다.");
    if (!call) {
        // Keys are padded to eleven digits: 42 becomes 00000000042.
        call = &calls.FindOrAdd("key", CString::Formatted("%011d", calls.NextNumber("key")));
        call->Set("registered", Now("%Y%m%d%H%M%S"));
        call->Set("company", exchange.OwnCompany());
    }
    // Closing a call skips this, so its name, number and moment stay as they were reserved.
    if (isAppointment) {
        Store(*call, reserved, request);
        call->Set("user", request.Text(tr3007::userId));
        // A call that is reserved anew must ring anew, so both marks are emptied.
        for (const char* column : {told, toldOther}) call->Set(column, "");
    }
    if (kind == cancelled) call->Set("reason", request.Text(tr3007::reason));
    call->Set("state", kind);
    // Whoever changed the call last; "user", who gets the alarm, changes only with an appointment.
    call->Set("kept-by", request.Text(tr3007::userId));
    exchange.company.Save();

    TrRecord reply = exchange.Reply(trheader::size + tr3007::reply::key.width);
    return reply.Text(tr3007::reply::key, call->Text("key")), reply;
}

void FillListed(Company& company, TrWriter row, const Entry& call) {
    namespace field = tr3008::call;
    Fill(row,
         {{field::key, "key"},
          {field::customerName, "name"},
          {field::customerNumber, "number"},
          {field::memo, "memo"},
          {field::moment, "moment"},
          {field::reason, "reason"},
          {field::extension, "extension"}},
         call);
    row.Text(field::outcome, call.Text("state").IsEmpty() ? "0" : call.Text("state"));
    if (const Entry* user = company["users"].Find("id", call.Text("user"))) row.Text(field::reservedBy, user->Text("name"));
}

TrRecord ReservedPage(Exchange& exchange) {
    const TrRow& request = exchange.request;
    std::vector<const Entry*> calls = exchange.Own("reserved-calls");
    // The period goes by the day of registering, not by the moment of the call. Days are compared
    // as yyyymmdd text, and both ends belong to the period.
    std::erase_if(calls, [&](const Entry* call) {
        const CString day = call->Text("registered").Left(8);
        return day < request.Text(tr3008::from) || request.Text(tr3008::to) < day;
    });
    const auto withState = [&](const char* state) {
        return static_cast<double>(std::ranges::count(calls, state, [](const Entry* call) { return call->Text("state").Text(); }));
    };
    // Counted over the whole period before a page is cut out: of 10 calls with 3 called and 2
    // cancelled, 5 are open.
    const auto total = static_cast<double>(calls.size()), done = withState(called), given = withState(cancelled);
    TrRecord reply = exchange.Reply(tr3008::reply::length);
    reply.Number(tr3008::reply::pageSize, request.Number(tr3008::pageSize)).Number(tr3008::reply::total, total);
    reply.Number(tr3008::reply::all, total).Number(tr3008::reply::open, total - done - given);
    reply.Number(tr3008::reply::called, done).Number(tr3008::reply::cancelled, given).Number(tr3008::reply::calls.count, 0);

    // Latest moment first. It must precede the paging, or each page would be sorted by itself.
    std::ranges::stable_sort(calls, std::greater(), [](const Entry* call) { return call->Text("moment").Text(); });
    calls = PageOf(calls, request.Number(tr3008::page) - 1, request.Number(tr3008::pageSize));
    // The asker says how many calls of this page he has already: with 20, the reply goes on with
    // the 21st. If it fills up before the end, "more" tells him to ask again.
    for (auto place = static_cast<std::size_t>(request.Number(tr3008::received)); place < calls.size(); ++place) {
        if (!reply.HasRoom(tr3008::reply::calls)) return reply.Text(trheader::more, "1"), reply;
        FillListed(exchange.company, reply.AddRow(tr3008::reply::calls), *calls[place]);
    }
    return reply;
}

}  // namespace

std::vector<DueCall> DueCalls(Company& company, const IsThere& isThere) {
    std::vector<DueCall> due;
    for (const Entry& call : company["reserved-calls"].entries) {
        if (!IsDue(call)) continue;
        const CString key = call.Text("key"), user = call.Text("user");
        if (call.Text(told).IsEmpty()) due.push_back({key, told, {user, Alarm(company, call)}});
        const Entry* other = call.Text(toldOther).IsEmpty() ? OtherUser(company, call) : nullptr;
        // The colleague is told early only if the user isn't there. Otherwise he waits until the
        // moment itself, and by then IsDue has dropped a call that was closed in time.
        const bool isLeftOpen = !isThere(user) || MinutesUntil(call.Text("moment")) <= 0;
        if (other && isLeftOpen) due.push_back({key, toldOther, {other->Text("id"), Alarm(company, call)}});
    }
    return due;
}

void KeepAsTold(Company& company, const DueCall& call) {
    company["reserved-calls"].FindOrAdd("key", call.key).Set(call.column, Now("%Y%m%d%H%M%S"));
    company.Save();
}

// True also for calls that aren't due yet, as long as an alarm is still to come.
bool WaitsForCalls(Company& company) {
    return std::ranges::any_of(company["reserved-calls"].entries, IsWaiting);
}

Answers ReservedCallAnswers() {
    return {
        {3007, ReserveCall, {tr3007::outcome, "", "01234", ForUsers}, {{"reserved-calls", tr3007::key}, {"users", tr3007::userId}}},
        {3008, ReservedPage, ForUsers, {}},
    };
}
