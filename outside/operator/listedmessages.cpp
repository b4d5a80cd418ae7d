/*
 * Lists messages that were sent, reserved or received, and sends them again, sends reserved ones
 * early or cancels them. Messages are reached through SeenMessages or SeenMessage, which leave out
 * what the user may not see. A reserved message is in list "A" and waits while its status is "1";
 * IsWaiting is the test on which sending early, cancelling and editing rest. What sending has to
 * tell others is gathered in exchange.pushes.
 */
#include "outside/operator/answers.h"
#include "outside/operator/sentmessages.h"
#include "transactions/messages.h"

#include <algorithm>

namespace {

// The table "messages": list S, A or R as tr3024 names them; times as YYYYMMDDhhmmss.
const FieldColumns listedMessage{
    {tr3024::message::customerKey, "customer"},
    {tr3024::message::recipient, "recipient"},
    {tr3024::message::text, "text"},
    {tr3024::message::key, "key"},
    {tr3024::message::kind, "kind"},
    {tr3024::message::customerName, "name"},
    {tr3024::message::status, "status"},
    {tr3024::message::senderName, "sender-name"},
    {tr3024::message::sender, "sender"},
    {tr3024::message::reservation, "reservation"},
};

// "20240301093000" becomes the date 20240301 and the time 093000; an empty moment leaves both
// empty.
void FillTime(TrWriter& row, Field date, Field time, const CString& moment) {
    row.Text(date, moment.Left(8)).Text(time, moment.Mid(8));
}

bool Matches(const CString& filter, const CString& value) {
    return filter.IsEmpty() || filter == "0" || filter == value;
}

// Filter "0" chooses all; "1" stands for the value 0, "2" for 1, and so on.
bool MatchesNext(const CString& filter, const CString& value) {
    // Filter "2" chooses the value "1", as 2 = 1 + 1. An empty value counts as 0, so filter "1"
    // chooses it, too.
    return filter.IsEmpty() || filter == "0" || std::atoi(filter) == std::atoi(value) + 1;
}

bool IsAskedFor(const TrRow& request, const Entry& message) {
    const CString list = request.Text(tr3024::list);
    // Reserved messages are searched by the day they are due, the others by the day they were
    // sent. Both ends of the period count, and as the days are compared as text, an empty end
    // would shut out all messages that have a day.
    const CString day = message.Text(list == "A" ? "reserved" : "sent").Left(8);
    return message.Text("list") == list && !(day < request.Text(tr3024::from)) && !(request.Text(tr3024::to) < day) &&
           Matches(request.Text(tr3024::kind), message.Text("kind")) &&
           MatchesNext(request.Text(tr3024::status), message.Text("status")) &&
           MatchesNext(request.Text(tr3024::phoneKind), message.Text("phone-kind")) &&
           Matches(request.Text(tr3024::reservation), message.Text("reservation")) &&
           message.Text("recipient").Find(request.Text(tr3024::recipient)) >= 0 &&
           message.Text("sender").Find(request.Text(tr3024::sender)) >= 0;
}

std::vector<const Entry*> SeenMessages(Exchange& exchange) {
    std::vector<const Entry*> messages = All(exchange.company["messages"]);
    std::erase_if(messages, [&](const Entry* each) { return !MaySeeMessage(exchange.company, exchange.userId, *each); });
    return messages;
}

// Gives null both for an unknown key and for a message the user may not see, so callers refuse the
// two alike.
Entry* SeenMessage(Exchange& exchange, const CString& key) {
    Entry* message = exchange.company["messages"].Find("key", key);
    return message && MaySeeMessage(exchange.company, exchange.userId, *message) ? message : nullptr;
}

TrRecord MessagePage(Exchange& exchange) {
    const TrRow& request = exchange.request;
    std::vector<const Entry*> messages = SeenMessages(exchange);
    std::erase_if(messages, [&](const Entry* message) { return !IsAskedFor(request, *message); });
    // Counts over all messages that match the search, not just those on the page asked for; the
    // list must therefore be filtered before and cut into pages after.
    const auto ofKind = [&](const char* column, const char* value) {
        return static_cast<double>(std::ranges::count_if(messages, [&](auto* message) { return message->Text(column) == value; }));
    };

    TrRecord reply = exchange.Reply(tr3024::reply::length);
    reply.Text(tr3024::reply::list, request.Text(tr3024::list));
    // The count of rows begins at 0, so that a page without messages has a number there, too.
    reply.Number(tr3024::reply::total, static_cast<double>(messages.size())).Number(tr3024::reply::messages.count, 0);
    reply.Number(tr3024::reply::smsCount, ofKind("kind", "1")).Number(tr3024::reply::lmsCount, ofKind("kind", "2"));
    reply.Number(tr3024::reply::mmsCount, ofKind("kind", "3"));
    reply.Number(tr3024::reply::reservedCount, ofKind("reservation", "1"));
    reply.Number(tr3024::reply::cancelledCount, ofKind("reservation", "2"));

    for (const Entry* entry : PageOf(messages, request.Number(tr3024::page), request.Number(tr3024::pageSize))) {
        const Entry& message = *entry;
        const CString text = message.Text("text");
        TrWriter row = reply.AddRow(tr3024::reply::messages);
        Fill(row, listedMessage, message);
        // Tells that WholeMessage has more to show: the text is longer than its field here, or the
        // message is of kind "3", the one counted as MMS, whose images have no place in this row.
        row.Text(tr3024::message::hasMore,
                 text.GetLength() > tr3024::message::text.width || message.Text("kind") == "3" ? "1" : "0");
        row.Number(tr3024::message::phoneKind, std::atoi(message.Text("phone-kind")))
            .Text(tr3024::message::result, message.Text("result"));
        FillTime(row, tr3024::message::sentDate, tr3024::message::sentTime, message.Text("sent"));
        // The table keeps one moment for sending and receiving, and status "0" decides whether it
        // is shown as received; otherwise these fields stay blank.
        if (message.Text("status") == "0")
            FillTime(row, tr3024::message::receivedDate, tr3024::message::receivedTime, message.Text("sent"));
        FillTime(row, tr3024::message::registeredDate, tr3024::message::registeredTime, message.Text("sent"));
        FillTime(row, tr3024::message::reservedDate, tr3024::message::reservedTime, message.Text("reserved"));
    }
    return reply;
}

TrRecord WholeMessage(Exchange& exchange) {
    const Entry* message = SeenMessage(exchange, exchange.request.Text(tr3019::messageKey));
    if (!message) return exchange.RefuseMissing("문자를");
    TrRecord reply = exchange.Reply(tr3019::reply::length);
    reply.Text(tr3019::reply::messageKey, message->Text("key")).Text(tr3019::reply::text, message->Text("text"));
    int images = 0;
    for (const char* column : {"image-1", "image-2", "image-3"}) {
        const CString image = message->Text(column);
        if (image.IsEmpty()) continue;
        // Images are counted as they are found, which closes gaps: with only "image-1" and
        // "image-3" filled, the third goes to the second place and the count is 2.
        reply.Text(tr3019::reply::firstImage.InGroup(images++, tr3019::reply::firstImage.width), image);
    }
    reply.Number(tr3019::reply::imageCount, images);
    return reply;
}

bool IsWaiting(const Entry& message) {
    return message.Text("list") == "A" && message.Text("status") == "1";
}

void Send(Exchange& exchange, Entry& message) {
    std::ranges::move(SendNow(exchange.company, message), std::back_inserter(exchange.pushes));
}

// Pays first and adds nothing if that fails. The original stays as it is; a copy with a key of its
// own is sent.
bool SendAgain(Exchange& exchange, const Entry& message) {
    if (!Pay(exchange.company, message)) return false;
    Table& messages = exchange.company["messages"];
    const CString number = CString::Formatted("%020d", messages.NextNumber("key"));
    // Adding a row may move the others, so the number is taken before, and from here on the code
    // uses sent and no longer message.
    Entry& sent = messages.entries.emplace_back(message);
    sent.Set("key", number);
    // The copy may come from a reserved message, so it is moved to the sent ones and loses its due
    // time and reservation.
    sent.Set("list", "S");
    sent.Set("reserved", "");
    sent.Set("reservation", "0");
    return Send(exchange, sent), true;
}

bool SendReserved(Exchange& exchange, Entry& message) {
    // The comma makes this true once the message is sent; one that does not wait is neither sent
    // nor changed. Nothing is paid here, unlike in SendAgain: a waiting message counts as paid,
    // which is why Cancel gives back.
    return IsWaiting(message) && (Send(exchange, message), true);
}

bool Cancel(Company& company, Entry& message) {
    constexpr int latest = 5;
    // With 5 minutes left a message can still be cancelled, with 4 no longer.
    if (!IsWaiting(message) || MinutesUntil(message.Text("reserved")) < latest) return false;
    GiveBack(company, message);
    // With status "3" the message no longer waits, so it can be neither sent early nor given back
    // a second time.
    message.Set("status", "3");
    message.Set("reservation", "2");
    return true;
}

TrRecord ActOnMessages(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString list = request.Text(tr3017::list), action = request.Text(tr3017::action);
    int done = 0, refused = 0;
    for (const TrRow& row : request.Rows(tr3017::messages)) {
        Entry* message = SeenMessage(exchange, row.Text(tr3017::messageKey));
        if (!message) return exchange.RefuseMissing("문자를");
        // This answer stands when neither list "1" nor an action "1" or "2" on list "2" applies:
        // the request then only asks whether the messages may be edited, and changes none. It must
        // come first, as the actions below overwrite it.
        bool isDone = MayBeEdited(*message);
        if (list == "1") isDone = SendAgain(exchange, *message);
        if (list == "2" && action == "1") isDone = SendReserved(exchange, *message);
        if (list == "2" && action == "2") isDone = Cancel(exchange.company, *message);
        // Of three reserved messages to cancel, one of them due in 2 minutes, two are counted as
        // done and one as refused.
        ++(isDone ? done : refused);
    }
    exchange.company.Save();
    TrRecord reply = exchange.Reply(tr3017::reply::length);
    reply.Text(tr3017::reply::list, list).Text(tr3017::reply::action, action);
    reply.Number(tr3017::reply::done, done).Number(tr3017::reply::refused, refused);
    return reply;
}

TrRecord MessagesWithNumber(Exchange& exchange) {
    const CString number = exchange.request.Text(tr3031::number);
    std::vector<const Entry*> messages = SeenMessages(exchange);
    std::erase_if(messages, [&](const Entry* message) {
        const CString list = message->Text("list");
        // Compares the other party's number: the sender of a received message, the recipient of a
        // sent one. Reserved messages are no part of the conversation yet.
        return list == "A" || message->Text(list == "R" ? "sender" : "recipient") != number;
    });
    // Newest first. YYYYMMDDhhmmss sorts as text just as it does in time, and messages of the same
    // second keep the order of the table.
    std::ranges::stable_sort(messages, std::greater(), [](const Entry* message) { return message->Text("sent").Text(); });
    const auto fill = [](TrWriter& row, const Entry& message) {
        namespace field = tr3031::message;
        row.Text(field::key, message.Text("key")).Text(field::direction, message.Text("list") == "R" ? "1" : "0");
        // The length is that of the whole text, even where the field is too short for it.
        row.Text(field::text, message.Text("text")).Number(field::textLength, message.Text("text").GetLength());
        FillTime(row, field::date, field::time, message.Text("sent"));
    };
    return exchange.List(tr3031::messages.first, tr3031::next, tr3031::messages, messages, fill);
}

TrRecord ResultCodes(Exchange& exchange) {
    return exchange.List(tr3025::codes.first, tr3025::next, tr3025::codes, All(exchange.company["message-results"]),
                         {{tr3025::code, "code"}, {tr3025::meaning, "meaning"}});
}

}  // namespace

bool MayBeEdited(const Entry& message) {
    constexpr int latest = 10;
    // Editing ends earlier than cancelling: with 7 minutes left a message can still be cancelled
    // but not edited.
    return IsWaiting(message) && MinutesUntil(message.Text("reserved")) >= latest;
}

Answers ListedMessageAnswers() {
    return {
        {3017, ActOnMessages, ForUsers, {{"messages", tr3017::messageKey, tr3017::messages}}},
        {3019, WholeMessage, ForUsers, {{"messages", tr3019::messageKey}}},
        {3024, MessagePage, ForUsers, {}},
        {3025, ResultCodes, ForUsers, {}},
        {3031, MessagesWithNumber, ForUsers, {}},
    };
}
