/*
 * Drives an operator server from two sides: Push feeds it what happens on telephone lines, while
 * Callers log in as users, ask requests and wait for events. The tests then compare what users of
 * the same company and of another one get to hear or read. What the server has stored is read from
 * its company file, and Change edits those tables to set up a case or move a time. Hear takes
 * events off a Caller as they arrive, so the order of Push and Hear calls matters.
 */
#include "tests/support/Caller.h"
#include "transactions/busylamps.h"
#include "transactions/calls.h"
#include "transactions/customers.h"
#include "transactions/events.h"
#include "transactions/lines.h"
#include "transactions/messages.h"
#include "transactions/reservedcalls.h"

#include <gtest/gtest.h>
#include <unistd.h>

// Whom the operator's server tells of calls and messages, and whose they are.

namespace {

// The tests rely on these three being lines of company 100, with the extensions 601 and 602 for
// the first two.
constexpr const char *first = Caller::firstUser, *second = "0215881002", *third = "0215881003";
// The dentist and his colleague are users of company 101. The customer is known to company 100,
// not to theirs.
constexpr const char *dentist = "0222221001", *dentistsColleague = "0222221002", *customer = "01012345678";

struct Reach : testing::Test {
    // What comes before is dropped.
    static TrReply Hear(Caller& caller, int code, Field field, const CString& text) {
        // The loop ends only with a matching event. Two waits on one Caller must therefore ask for
        // events in the order in which they come, as the first one discards whatever it passes.
        while (true)
            if (const TrReply event = caller.Next(); event.Code() == code && event.Text(field) == text) return event;
    }
    // The dates run from 2000 to the end of 9999, so no call drops out for its day. A test narrows
    // the list by search field and text: "5" with "1" asks for the calls of customer 1.
    static TrReply Calls(Caller& caller, const char* searchField = "0", const CString& text = "") {
        TrRequest request{3005, tr3005::length, nullptr};
        request.Number(tr3005::pageSize, 15)
            .Text(tr3005::from, "20000101")
            .Text(tr3005::to, "99991231")
            .Text(tr3005::direction, "0");
        request.Text(tr3005::searchField, searchField).Text(tr3005::searchText, text).Text(tr3005::phoneKind, "0");
        request.Text(tr3005::olderRecords, "0");
        return caller.Ask(request);
    }
    // A test may set fields again afterwards, as for another sender. "N" sends at once, "Y" needs
    // a reservedTime as well, and "C" needs the storedKey of the message to change.
    static TrRequest MessageTo(const char* recipient, const char* text, const char* when = "N") {
        TrRequest request{3023, tr3023::length, nullptr};
        request.Text(tr3023::when, when).Text(tr3023::kind, "1").Text(tr3023::sender, first).Text(tr3023::text, text);
        request.AddRow(tr3023::recipients).Text(tr3023::recipient::number, recipient).Text(tr3023::recipient::name, "최민준");
        return request;
    }
    // As used below, list "2" with action "2" takes a reserved message back, and list "1" with
    // action "1" sends a message again.
    static TrRequest ActOn(const CString& message, const char* list, const char* action) {
        TrRequest request{3017, tr3017::length, nullptr};
        request.Text(tr3017::list, list).Text(tr3017::action, action);
        request.AddRow(tr3017::messages).Text(tr3017::messageKey, message);
        return request;
    }
    // Loads the file anew each time, so that it sees what the server has written since. The entry
    // is returned as a copy because the Company it was found in ends here; when nothing is found,
    // an empty Entry stands for it, and its texts compare equal to "".
    Entry Kept(const char* table, const char* column, const CString& text) {
        Company company(server.CompanyFile());
        const Entry* entry = company[table].Find(column, text);
        return entry ? *entry : Entry();
    }
    int Points() { return std::atoi(Kept("company", "id", "100").Text("points")); }

    OperatorServer server;
};

}  // namespace

TEST_F(Reach, OfACallIsItsCompanyAndWhoMayWatchTheLine) {
    Caller user(server, third), partner(server, dentistsColleague), stranger(server, "0233310001");
    // Three Callers are logged in, but the result is 2: the dentist's colleague and the user of
    // company 100 who may watch the dentist's line. The stranger isn't counted.
    EXPECT_EQ(server.Push({"call", customer, dentist}), 2) << "a shared line";
    const TrReply own = Hear(partner, trevent::otherCall, tr0901::phase, "R"),
                  watched = Hear(user, trevent::otherCall, tr0901::phase, "R");
    EXPECT_EQ(own.Number(tr0901::companyId), 101);
    EXPECT_EQ(own.Text(tr0901::otherNumber), customer);
    EXPECT_EQ(own.Number(tr0901::customerCount), 0) << "he is another company's customer";
    // The watcher learns whose line rings, but the caller's number stays blank for him.
    EXPECT_EQ(watched.Text(tr0901::userId), dentist);
    EXPECT_EQ(watched.Text(tr0901::otherNumber), "");
    EXPECT_EQ(server.Push({"call", customer, third}), 1);
}

TEST_F(Reach, OfAnExtensionIsTheOwnCompany) {
    // Now 602 exists in both companies, so the extension alone doesn't say who is meant; the
    // company of the line that dials must decide.
    server.Change([](Company& company) { company["users"].Find("id", dentistsColleague)->Set("extension", "602"); });
    server.Push({"line", dentist, "call", "602"});
    server.Push({"line", third, "call", "602"});
    Company company(server.CompanyFile());
    EXPECT_EQ(company["calls"].Find("number", dentist)->Text("user"), dentistsColleague);
    EXPECT_EQ(company["calls"].Find("number", third)->Text("user"), second);
}

TEST_F(Reach, OfListsIsTheOwnCompany) {
    Caller user(server), stranger(server, dentist);
    EXPECT_GT(Calls(user).Number(tr3005::reply::total), 0);
    EXPECT_EQ(Calls(stranger).Number(tr3005::reply::total), 0);
    TrRequest message{3019, tr3019::length, nullptr};
    message.Text(tr3019::messageKey, "1");
    // The same request object is asked by both, so the different results can only come from who
    // asks.
    EXPECT_FALSE(user.Ask(message).Failed());
    EXPECT_TRUE(stranger.Ask(message).Failed());
    EXPECT_TRUE(stranger.Ask(ActOn("1", "1", "1")).Failed());
    TrRequest card{2012, tr2012::length, nullptr};
    card.Text(tr2012::mode, "1").Text(tr2012::customerKey, "1");
    EXPECT_EQ(user.Ask(card).Text(tr2012::name), "최민준");
    // For a foreign customer the test looks at the content rather than at Failed: the key exists,
    // but no name may come back.
    EXPECT_EQ(stranger.Ask(card).Text(tr2012::name), "");
}

TEST_F(Reach, OfAMessageToAColleagueIsEveryoneWhoMaySeeIt) {
    Caller sender(server), recipient(server, second), colleague(server, third);
    EXPECT_FALSE(sender.Ask(MessageTo(second, "점심 먹어요")).Failed());
    // Both the recipient and a colleague who is neither sender nor recipient hear of it. The event
    // names the recipient's user in either case, not the one who hears it.
    for (Caller* each : {&recipient, &colleague}) {
        const TrReply event = Hear(*each, trevent::message, tr0903::text, "점심 먹어요");
        EXPECT_EQ(event.Text(tr0903::userId), second);
        EXPECT_EQ(event.Text(tr0903::senderName), "김하늘");
    }
}

TEST_F(Reach, OfACallThatAColleagueTookIsHimAlone) {
    Caller user(server), colleague(server, second);
    server.Push({"call", customer, first});
    // The called user gets a call event, his colleagues get otherCall. The key is kept to
    // recognise the same call in the later events and tables.
    const CString rang = Hear(user, trevent::call, tr0901::otherNumber, customer).Text(tr0901::callKey);
    server.Push({"line", second, "pickup", "601"});
    // The first user's side ends with state 33 as his colleague picks up, while the colleague's
    // own event has state 32.
    EXPECT_EQ(Hear(user, trevent::otherCall, tr0901::callKey, rang).Text(tr0901::state), "33");
    EXPECT_EQ(Hear(colleague, trevent::otherCall, tr0901::phase, "L").Text(tr0901::state), "32");
    server.Push({"hangup", customer, second});
    // After the hangup the calls table names no user under this key any more, but the list of past
    // calls still has the call in front, with the state it had for the first user.
    EXPECT_EQ(Kept("calls", "key", rang).Text("user"), "");
    const TrReply calls = Calls(user);
    EXPECT_EQ(calls.Rows(tr3005::reply::calls).front().Text(tr3005::call::state), "33");
}

TEST_F(Reach, OfAFurtherNumberIsWhoHasIt) {
    // The further number is tied to the first user by his key, not by his number. It is added
    // before he logs in.
    server.Change([](Company& company) {
        Entry& number = company["several-numbers"].entries.emplace_back();
        number.Set("user", "00000000011");
        number.Set("number", "0311112222");
    });
    Caller user(server);
    // The call goes to the further number, yet the event must name the user's main number as
    // userId and the customer as the other side.
    server.Push({"call", customer, "0311112222"});
    const TrReply call = Hear(user, trevent::call, tr0901::otherNumber, customer);
    EXPECT_EQ(call.Text(tr0901::userId), first);
    EXPECT_EQ(call.Text(tr0901::otherNumber), customer);
    server.Push({"hangup", customer, "0311112222"});
    // Nothing is compared here because the wait is the test: Hear returns only once the end of the
    // call has been told.
    Hear(user, trevent::otherCall, tr0901::phase, "O");
}

TEST_F(Reach, OfAForwardedCallIsWhereItRings) {
    Caller colleague(server, second);
    server.Push({"line", first, "forward", "602"});
    // The pushed commands go on naming the first line, which was dialled, while the events name
    // the second, where it rings.
    server.Push({"call", customer, first});
    server.Push({"answer", customer, first});
    EXPECT_EQ(Hear(colleague, trevent::otherCall, tr0901::phase, "L").Text(tr0901::userId), second);
    server.Push({"hangup", customer, first});
    EXPECT_EQ(Hear(colleague, trevent::otherCall, tr0901::phase, "O").Text(tr0901::userId), second);
}

TEST_F(Reach, OfAReservedCallIsTheNamedExtensionWhenNobodyElseIsThere) {
    Caller colleague(server, second);
    {
        Caller user(server);
        TrRequest reserve{3007, tr3007::length, nullptr};
        reserve.Text(tr3007::userId, first)
            .Text(tr3007::customerName, "정서연")
            .Text(tr3007::outcome, CallOutcome::Open)
            .Text(tr3007::lead, "180");
        // The moment lies far ahead, so the call can't fall due while it is being reserved.
        reserve.Text(tr3007::moment, "20991231090000").Text(tr3007::extension, "602");
        EXPECT_FALSE(user.Ask(reserve).Failed());
    }
    // By now the first user's Caller has ended with its block. The moment is moved while he is
    // away, so that the named extension 602 has to hear of the call.
    server.Change([](Company& company) { company["reserved-calls"].Find("name", "정서연")->Read("moment", "M+2"); });
    Caller again(server, second);
    EXPECT_EQ(Hear(again, trevent::reservedCall, tr0902::customerName, "정서연").Text(tr0902::reservedBy), "김하늘");
    // Once the user himself is back, he must be told as well.
    Caller user(server);
    Hear(user, trevent::reservedCall, tr0902::customerName, "정서연");
}

TEST_F(Reach, OfADeletedLineEndsWithIt) {
    Caller staff(server, "0215770001"), user(server, third);
    // Mode "1" with an empty key adds a line and returns the key it got; mode "2" deletes the line
    // with the given key.
    const auto change = [&](const char* mode, const char* key, const char* id) {
        TrRequest request{9002, tr9002::length, nullptr};
        request.Text(tr9002::mode, mode).Text(tr9002::companyId, "00000000100");
        request.AddRow(tr9002::lines).Text(tr9002::line::userKey, key).Text(tr9002::line::userId, id);
        return staff.Ask(request).Rows(tr9002::reply::lines).front().Text(tr9002::reply::userKey);
    };
    const CString newest = change("1", "", "0215881009");
    change("2", newest, "0215881009");
    // The number is the same as before, but the key must be a new one: old entries that still hold
    // the deleted key would otherwise belong to the new line.
    EXPECT_NE(change("1", "", "0215881009"), newest);
    change("2", "00000000013", third);
    // This Caller logged in before his line was deleted. His next request is refused with 401 all
    // the same.
    EXPECT_EQ(user.Ask({9100, 151, nullptr}).Result(), 401);
    // A command for the deleted line must not bring its entry back.
    server.Push({"line", third, "forward", "602"});
    EXPECT_EQ(Kept("users", "id", third).Text("key"), "");
    // Both texts are joined, so one comparison covers the lamps that show the line and the lamps
    // that it shows.
    EXPECT_EQ(Kept("lamps", "line", "13").Text("user") + Kept("lamps", "user", "13").Text("line"), "");
}

TEST_F(Reach, OfADeletedLinesMessagesIsStillItsCompany) {
    // The dentist's company needs points of its own, as he sends a message below.
    server.Change([](Company& company) { company["company"].Find("id", "101")->Set("points", "100"); });
    Caller(server).Ask(MessageTo(dentist, "치과가 받은 글"));
    TrRequest sent = MessageTo(customer, "치과가 보낸 글");
    sent.Text(tr3023::sender, dentist);
    Caller(server, dentist).Ask(sent);
    server.Change([](Company& company) { company["users"].Remove("id", dentist); });
    Company company(server.CompanyFile());
    int messages = 0;
    for (const Entry& message : company["messages"].entries) {
        // A message in list "R" has the dentist as its recipient, others have him as their sender.
        // This finds his messages by number, since his user entry is gone.
        if (message.Text(message.Text("list") == "R" ? "recipient" : "sender") != dentist) continue;
        TrRequest whole{3019, tr3019::length, nullptr};
        whole.Text(tr3019::messageKey, message.Text("key"));
        EXPECT_EQ(Caller(server).Ask(whole).Text(tr3019::reply::text), "");
        EXPECT_EQ(Caller(server, dentistsColleague).Ask(whole).Text(tr3019::reply::text), message.Text("text"));
        ++messages;
    }
    // Without this count the test would also pass if the loop had skipped every message.
    EXPECT_EQ(messages, 2);
}

TEST_F(Reach, OfACustomersCallsOutlastsHisNumber) {
    Caller user(server);
    const int before = Calls(user, "5", "1").Number(tr3005::reply::total);
    // With no calls at the start, the comparison after the change would prove nothing.
    ASSERT_GT(before, 0);
    TrRequest card{2012, tr2012::length, nullptr};
    // Mode "2" writes the card, where "1" reads it. The customer keeps his key but gets another
    // number, so calls that were matched by number would now be lost to him.
    card.Text(tr2012::mode, "2").Text(tr2012::customerKey, "1").Text(tr2012::name, "최민준").Text(tr2012::mobile, "01000000000");
    EXPECT_FALSE(user.Ask(card).Failed());
    EXPECT_EQ(Calls(user, "5", "1").Number(tr3005::reply::total), before);
    // The stored key is compared as a number, so leading zeros don't matter.
    EXPECT_EQ(std::atoi(Kept("callbacks", "key", "3").Text("customer")), 1);
}

TEST_F(Reach, OfAnImportAreTheCustomersThatAreKnown) {
    Caller user(server);
    const std::size_t before = Company(server.CompanyFile())["customers"].entries.size();
    TrRequest import{2017, tr2017::length, nullptr};
    import.Number(tr2017::count, 2);
    // Both rows have the same number and differ in the name. The first is a customer already
    // known, the second is new, so the number alone must not decide.
    for (const char* name : {"최민준", "새손님"})
        for (int i = 0; i < tr2017::texts; ++i) import.AddText(i == 0 ? name : i == 1 ? customer : "", tr2017::name.longest);
    // The second round must recognise the customer that the first one added; hence one more entry
    // in the end, not two.
    for (int i = 0; i < 2; ++i) EXPECT_FALSE(user.Ask(import).Failed());
    EXPECT_EQ(Company(server.CompanyFile())["customers"].entries.size(), before + 1);
    EXPECT_NE(Kept("customers", "key", "1").Text("memo"), "") << "what the file leaves out stays";
}

TEST_F(Reach, OfAReservedMessageIsItsTime) {
    constexpr int price = 20;
    const int before = Points();
    CString key;
    {
        Caller user(server);
        TrRequest reserve = MessageTo(customer, "내일 오세요", "Y");
        reserve.Text(tr3023::reservedTime, "20991231090000");
        EXPECT_FALSE(user.Ask(reserve).Failed());
        // The message can be found by its text because it is stored as soon as it is reserved.
        key = Kept("messages", "text", "내일 오세요").Text("key");
        // Points are taken when a message is reserved, not when it goes out.
        EXPECT_EQ(Points(), before - price);
        EXPECT_EQ(user.Ask(ActOn(key, "2", "2")).Number(tr3017::reply::done), 1);
        EXPECT_EQ(Points(), before) << "it never goes out";

        EXPECT_FALSE(user.Ask(reserve).Failed());
        // This counts on keys being given in sequence, without using that of the withdrawn message
        // again: after 7 comes 8.
        key = CString::Formatted("%d", std::atoi(key) + 1);
        TrRequest change = MessageTo(customer, "{이름}님, 모레 오세요", "C");
        change.Text(tr3023::storedKey, key);
        EXPECT_FALSE(user.Ask(change).Failed());
        // The placeholder is filled in with the recipient's name when the change is stored.
        EXPECT_EQ(Kept("messages", "key", key).Text("text"), "최민준님, 모레 오세요");
    }
    // The sender is logged out by now, so the server has to send the message by itself once its
    // time has passed.
    server.Change([&](Company& company) { company["messages"].Find("key", key)->Read("reserved", "M-1"); });
    // Looks up to 100 times at intervals of 50 ms, about five seconds in all. The check after it
    // fails if the status hasn't changed by then.
    for (int i = 0; i < 100 && Kept("messages", "key", key).Text("status") != "0"; ++i) usleep(50'000);
    EXPECT_EQ(Kept("messages", "key", key).Text("status"), "0");
    Caller user(server);
    EXPECT_EQ(user.Ask(ActOn(key, "1", "1")).Number(tr3017::reply::done), 1);
    // The first reservation was paid back. The second cost 20 and sending it again another 20, so
    // 40 are gone; neither the change nor the delivery costs anything more.
    EXPECT_EQ(Points(), before - 2 * price) << "sent again";
}
