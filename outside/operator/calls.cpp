/*
 * Answers with pages of calls and of their memos, and saves or reads a single memo. Both lists go
 * through PageOfCalls: ShownCalls picks the calls of the searched days that the user may see and
 * joins each to its user and customer, then a filter and a row writer given by the transaction do
 * the rest. Nothing stores a call's state; State works it out each time from the direction, the
 * way and the moments of answering and ending. The lists cut a memo to the width of its field, and
 * WholeMemo gives all of it.
 */
#include "transactions/calls.h"

#include "common/days.h"
#include "common/formatting.h"
#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "outside/operator/CustomerIndex.h"
#include "outside/operator/rights.h"

#include <algorithm>
#include <array>

namespace {

// What a call that is over can be; the next line has those still under way, and the last has both
// for calls picked up or handed over.
constexpr int incoming = 13, missed = 14, outgoing = 23, unanswered = 24;
constexpr int ringing = 11, answered = 12, dialling = 21, talking = 22;
constexpr int talksPickedUp = 32, pickedUp = 33, ringsHandedOver = 41, talksHandedOver = 42, handedOver = 43, missedHandedOver = 44;

// The way is looked at before the direction, so a call handed over is never counted as a plain
// incoming one. For example, a call with direction "in", no answer and an end is 14, but 44 if it
// was handed over.
int State(const Entry& call) {
    const bool isOver = !call.Text("ended").IsEmpty();
    if (call.Text("way") == "picked-up") return isOver ? pickedUp : talksPickedUp;
    if (call.Text("way") == "handed-over") {
        if (call.Text("answered").IsEmpty()) return isOver ? missedHandedOver : ringsHandedOver;
        return isOver ? handedOver : talksHandedOver;
    }
    const bool isIncoming = call.Text("direction") == "in", wasAnswered = !call.Text("answered").IsEmpty();
    if (!isOver) return isIncoming ? (wasAnswered ? answered : ringing) : (wasAnswered ? talking : dialling);
    return isIncoming ? (wasAnswered ? incoming : missed) : (wasAnswered ? outgoing : unanswered);
}

// Seconds since midnight, from the characters after the day: 20240131010205 gives 3600 + 120 + 5 =
// 3725.
int SecondsOf(const CString& moment) {
    return std::atoi(moment.Mid(8, 2)) * 3600 + std::atoi(moment.Mid(10, 2)) * 60 + std::atoi(moment.Mid(12, 2));
}

// Written as hhmmss: 3725 seconds become 010205.
CString Duration(const Entry& call) {
    const int seconds = SecondsTalked(call);
    return CString::Formatted("%02d%02d%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

// A call with those whom it joined.
struct KnownCall {
    // These point into the company's tables, so the tables must not change while a KnownCall is in
    // use. User and customer may be null, and their columns then read as empty.
    const Entry* call;
    const Entry* user;
    const Entry* customer;

    CString OfUser(const char* column) const { return user ? user->Text(column) : CString(); }
    CString OfCustomer(const char* column) const { return customer ? customer->Text(column) : CString(); }
};

// "1" is incoming, "2" outgoing, both without missed calls; "3" is missed calls of either
// direction, "4" all but these. Any other value lets every call through.
bool HasDirection(const KnownCall& known, const CString& direction) {
    const int state = State(*known.call);
    const bool isMissed = state == missed || state == unanswered || state == missedHandedOver;
    const bool isIncoming = known.call->Text("direction") == "in";
    if (direction == "1") return isIncoming && !isMissed;
    if (direction == "2") return !isIncoming && !isMissed;
    if (direction == "3") return isMissed;
    return direction != "4" || !isMissed;
}

// Each search field but "3" and "5" looks for the text anywhere in the value. An unknown field
// tries "1" to "4" in turn; as each of these is handled directly, the function calls itself just
// once deep. The customer's key, "5", is not part of that search.
bool Contains(const KnownCall& known, const CString& searchField, const CString& text) {
    if (text.IsEmpty()) return true;
    if (searchField == "1") return known.OfCustomer("name").Find(text) >= 0;
    if (searchField == "2") return known.call->Text("number").Find(text) >= 0;
    if (searchField == "4") return known.OfUser("name").Find(text) >= 0;
    if (searchField == "5") return SameText(known.OfCustomer("key"), text);
    if (searchField != "3")
        return std::ranges::any_of(std::array{"1", "2", "3", "4"}, [&](const char* each) { return Contains(known, each, text); });
    // Several extensions may be given with commas between them. Each must match in full: "10,12"
    // finds extensions 10 and 12 but not 101.
    std::vector<CString> extensions;
    SplitString(text, ",", extensions);
    return std::ranges::find(extensions, known.OfUser("extension")) != extensions.end();
}

// This month's calls are kept apart from the older ones.
bool IsWithin(const TrRow& request, const Entry& call, const CString& olderRecords) {
    const CString day = call.Text("begun").Left(8);
    // Both ends of the days are included. "0" asks for this month and anything else for the older
    // calls, so a span across the turn of the month shows just the part on the side asked for.
    return !(day < request.Text(tr3005::from)) && !(request.Text(tr3005::to) < day) && (olderRecords == "0") == IsThisMonth(day);
}

// The kind of phone is asked for as one more than it is stored, as "0" here means any kind. A call
// stored with "0", or with none, is found by "1".
bool IsAskedFor(const TrRow& request, const KnownCall& known) {
    const CString phoneKind = request.Text(tr3005::phoneKind);
    return HasDirection(known, request.Text(tr3005::direction)) &&
           (phoneKind == "0" || std::atoi(phoneKind) == std::atoi(known.call->Text("phone-kind")) + 1) &&
           Contains(known, request.Text(tr3005::searchField), request.Text(tr3005::searchText));
}

void FillCall(TrWriter row, const KnownCall& known) {
    namespace field = tr3005::call;
    const Entry& call = *known.call;
    const CString begun = call.Text("begun"), memo = call.Text("memo"), kind = call.Text("phone-kind");
    // Without a known customer the key is 0.
    row.Number(field::customerKey, std::atoi(known.OfCustomer("key"))).Text(field::customerName, known.OfCustomer("name"));
    row.Text(field::date, begun.Left(8)).Text(field::time, begun.Mid(8));
    row.Text(field::duration, Duration(call)).Text(field::end, call.Text("ended")).Number(field::state, State(call));
    row.Text(field::userName, known.OfUser("name")).Text(field::userKey, known.OfUser("key"));
    row.Text(field::userExtension, known.OfUser("extension")).Text(field::extension, known.OfUser("extension"));
    row.Text(field::number, call.Text("number")).Text(field::ownNumber, known.OfUser("line")).Text(field::key, call.Text("key"));
    // The "1" tells that the memo is longer than its field and that the rest has to be fetched by
    // WholeMemo.
    row.Text(field::memo, memo).Text(field::hasMore, memo.GetLength() > field::memo.width ? "1" : "0");
    row.Text(field::recording, call.Text("recording")).Text(field::result, call.Text("result"));
    row.Text(field::phoneKind, kind.IsEmpty() ? "0" : kind);
}

// The calls of the searched days, with those who joined them.
std::vector<KnownCall> ShownCalls(Exchange& exchange, const CString& olderRecords) {
    const CString own = exchange.OwnCompany();
    const CustomerIndex customers(exchange.company);
    // Two maps are needed to tell a user whose calls are hidden from one who no longer exists.
    std::map<CString, const Entry*> users, shownUsers;
    for (const Entry& user : exchange.company["users"].entries) {
        users[user.Text("id")] = &user;
        if (MaySeeCallsOf(exchange.company, exchange.userId, &user)) shownUsers[user.Text("id")] = &user;
    }
    std::vector<KnownCall> calls;
    for (const Entry& call : exchange.company["calls"].entries) {
        if (!IsWithin(exchange.request, call, olderRecords)) continue;
        const auto user = shownUsers.find(call.Text("user"));
        // Calls of a deleted user have nobody whose rights could be checked, so they are shown if
        // they belong to the asking user's company.
        const bool isDeletedUsers = !users.contains(call.Text("user")) && SameText(OwnerOf(exchange.company, "calls", call), own);
        if (user == shownUsers.end() && !isDeletedUsers) continue;
        calls.push_back({&call, isDeletedUsers ? nullptr : user->second, customers.Of(call, own)});
    }
    return calls;
}

// The latest first.
TrRecord PageOfCalls(Exchange& exchange, const RowBlock& rows, Field olderRecords,
                     bool (*isAskedFor)(const TrRow& request, const KnownCall& known),
                     void (*fill)(TrWriter row, const KnownCall& known)) {
    const TrRow& request = exchange.request;
    // The days and the page are read at the places of tr3005 for both lists; only the field for
    // older records is passed in. The tr3027 layout must keep the others in the same places.
    std::vector<KnownCall> calls = ShownCalls(exchange, request.Text(olderRecords));
    std::erase_if(calls, [&](const KnownCall& call) { return !isAskedFor(request, call); });
    std::ranges::stable_sort(
        calls, [](const KnownCall& one, const KnownCall& other) { return other.call->Text("begun") < one.call->Text("begun"); });

    TrRecord reply = exchange.Reply(rows.first);
    // The total counts all calls found, not those on this page, and so must be taken after the
    // filter and before the paging.
    reply.Number(tr3005::reply::total, static_cast<double>(calls.size())).Number(rows.count, 0);
    for (const KnownCall& call : PageOf(calls, request.Number(tr3005::page), request.Number(tr3005::pageSize)))
        fill(reply.AddRow(rows), call);
    return reply;
}

TrRecord CallPage(Exchange& exchange) {
    return PageOfCalls(exchange, tr3005::reply::calls, tr3005::olderRecords, IsAskedFor, FillCall);
}

// Calls without a memo never appear in this list; an empty extension stands for all of them.
bool HasSearchedMemo(const TrRow& request, const KnownCall& known) {
    const CString extension = request.Text(tr3027::extension);
    return !known.call->Text("memo").IsEmpty() && (extension.IsEmpty() || extension == known.OfUser("extension")) &&
           Contains(known, request.Text(tr3027::searchField), request.Text(tr3027::searchText));
}

void FillMemo(TrWriter row, const KnownCall& known) {
    namespace field = tr3027::call;
    const Entry& call = *known.call;
    const CString begun = call.Text("begun"), memo = call.Text("memo");
    row.Text(field::date, begun.Left(8)).Text(field::time, begun.Mid(8)).Text(field::userName, known.OfUser("name"));
    row.Number(field::state, State(call)).Text(field::customerName, known.OfCustomer("name")).Text(field::key, call.Text("key"));
    row.Text(field::extension, known.OfUser("extension")).Text(field::number, call.Text("number"));
    row.Text(field::memo, memo).Text(field::hasMore, memo.GetLength() > field::memo.width ? "1" : "0");
}

TrRecord MemoPage(Exchange& exchange) {
    return PageOfCalls(exchange, tr3027::reply::calls, tr3027::olderRecords, HasSearchedMemo, FillMemo);
}

TrRecord SaveMemo(Exchange& exchange) {
    Entry* call = exchange.company["calls"].Find("key", exchange.request.Text(tr3010::callKey));
    if (!call) return exchange.RefuseMissing("통화를");
    // "0" is the value that deletes: the memo is emptied and the text sent along is ignored.
    call->Set("memo", exchange.request.Text(tr3010::deletes) == "0" ? CString() : exchange.request.Text(tr3010::memo));
    exchange.company.Save();
    return exchange.Reply(trheader::size);
}

TrRecord WholeMemo(Exchange& exchange) {
    const Entry* call = exchange.company["calls"].Find("key", exchange.request.Text(tr3028::callKey));
    if (!call) return exchange.RefuseMissing("통화를");
    TrRecord reply = exchange.Reply(tr3028::reply::length);
    reply.Text(tr3028::reply::callKey, call->Text("key")).Text(tr3028::reply::memo, call->Text("memo"));
    return reply;
}

}  // namespace

int SecondsTalked(const Entry& call) {
    constexpr int day = 86400;
    if (call.Text("answered").IsEmpty() || call.Text("ended").IsEmpty()) return 0;
    // The day is added for calls that run past midnight: answered at 23:59:50 and ended at
    // 00:00:10 gives 10 - 86390 + 86400 = 20 seconds. The remainder takes it off again for the
    // others.
    return (SecondsOf(call.Text("ended")) - SecondsOf(call.Text("answered")) + day) % day;
}

Answers CallAnswers() {
    return {
        {3005, CallPage, ForUsers, {}},
        {3010, SaveMemo, ForUsers, {{"calls", tr3010::callKey}}},
        {3027, MemoPage, ForUsers, {}},
        {3028, WholeMemo, ForUsers, {{"calls", tr3028::callKey}}},
    };
}
