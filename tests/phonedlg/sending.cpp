/*
 * Sends text messages through a run against a test server and checks each recipient's result, what
 * the server stored and what the user is asked before a repeat. The plain tests cover composing a
 * text and taking its advertising parts off again. The fixture logs a user in, starts runs whose
 * outcomes arrive later by callback, and keeps these in a list the tests wait on. A question asked
 * through the same run leaves the remaining recipients in a second list, which can be handed to
 * the next send. Scripted servers stand in where an answer must be missing, late or belong to
 * another request.
 */
#include "common/formatting.h"
#include "outside/operator/Company.h"
#include "phonedlg/messaging/SendRun.h"
#include "tests/support/BoxReader.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/customers.h"
#include "transactions/messages.h"

#include <gtest/gtest.h>

#include <atomic>
#include <future>

namespace {

// The name is fixed because the first composing case expects it in place of {담당}.
_ESUserInfo User() {
    _ESUserInfo user = CurrentUser();
    user.name = "김하늘";
    return user;
}

// Covers the text as it leaves: line ends become a single \n, placeholders are filled in and the
// advertising parts are added before the length and kind are determined. The kind turns on that
// finished text, so 90 letters are still Sms and 91 are Lms, while the picture flag makes even one
// letter Mms.
TEST(MessageText, IsCountedAsItIsSent) {
    // An advertiser without name and number gets the bare marks, joined to the text with no line
    // breaks. One with both gets a heading line and a closing line of its own.
    const Advertiser unknown, shop{"한빛", "080-123-4567"};
    struct Case {
        std::string typed;
        const Advertiser* advertiser;
        const char* sent;
        MessageKind kind;
    };
    const std::string ninety(90, 'a');
    const Case cases[] = {
        {"a\r\n{담당}", nullptr, "a\n김하늘", MessageKind::Sms},
        {ninety, nullptr, ninety.c_str(), MessageKind::Sms},
        {"hello", &unknown, "(광고)hello무료 수신거부", MessageKind::Sms},
        {"hello", &shop, "(광고) 한빛\nhello\n무료 수신거부 080-123-4567", MessageKind::Sms},
    };
    // A null advertiser means no advertisement, so there is nothing to take off again and the loop
    // goes on early. For the others, taking the parts off must give back exactly what was typed.
    for (const Case& each : cases) {
        const ComposedMessage message = ComposeMessage(each.typed, each.advertiser, User());
        EXPECT_EQ(message.text, each.sent);
        EXPECT_EQ(message.fault, "");
        EXPECT_EQ(KindOf(message.text, false), each.kind);
        EXPECT_EQ(message.length, message.text.GetLength());
        if (!each.advertiser) continue;
        EXPECT_EQ(WithoutAdvertisement(message.text, *each.advertiser), each.typed) << "as it is written again";
    }
    EXPECT_EQ(KindOf(std::string(91, 'a'), false), MessageKind::Lms);
    EXPECT_EQ(KindOf("a", true), MessageKind::Mms);
    // Faults are judged on the finished text. 2000 letters pass without an advertiser, but 1990
    // fail with the shop, since its heading and closing lines take more than the ten that are
    // left.
    EXPECT_EQ(ComposeMessage("", &shop, User()).fault, "문자 내용을 입력하세요");
    EXPECT_EQ(ComposeMessage(std::string(2000, 'a'), nullptr, User()).fault, "");
    EXPECT_NE(ComposeMessage(std::string(1990, 'a'), &shop, User()).fault, "") << "the advertisement's parts count";
}

// A text loses its advertising marks only if composing the rest would put the very same marks
// back. These texts have another number, words after the closing line, nothing between the marks
// or no heading, so for both advertisers the result has to be empty.
TEST(MessageText, IsLeftAsItIsUnlessItWouldBeAnAdvertisementJustSoAgain) {
    const Advertiser unknown, shop{"한빛", "080-123-4567"};
    for (const char* text : {"(광고) 여름 할인 20%\n10일까지입니다.\n무료 수신거부 080-111-2222\n서울 종로구 종로 1",
                             "(광고)\n여름 할인\n무료 수신거부 080-111-2222", "(광고)무료 수신거부", "무료 수신거부"})
        for (const Advertiser& advertiser : {unknown, shop}) EXPECT_FALSE(WithoutAdvertisement(text, advertiser)) << text;
}

class Sending : public testing::Test {
protected:
    // Builds predictable people: number 7 is 고객007 with 010-2000-0007. The middle field, the
    // customer's key, stays empty, so no name has to be looked up. The server stores numbers
    // without hyphens, which is why the tests search for 01020000007.
    static std::vector<MessageRecipient> Recipients(int count) {
        std::vector<MessageRecipient> recipients;
        for (int i = 0; i < count; ++i)
            recipients.push_back({CString::Formatted("고객%03d", i), "", CString::Formatted("010-2000-%04d", i)});
        return recipients;
    }
    // Returns whether the run accepted the message, not whether anything was delivered. Each
    // outcome is appended, and one run can report more than once, as when an answer comes late.
    // The callback holds this fixture, so the run must not outlive it.
    bool Send(SendRun& run, std::vector<MessageRecipient> recipients, const CString& sender = LoggedInUser::id,
              SendRun::Progress progress = {}) {
        return run.Start(
            {.text = "{이름}님, 안녕하세요", .recipients = std::move(recipients), .sender = sender},
            [this](const SendOutcome& outcome) { outcomes.push_back(outcome); }, std::move(progress));
    }
    // What the user is asked before a message goes out, and to whom it goes after his answer.
    CString Question(SendRun& run, int recipients, BoxReader::Button answer = BoxReader::Yes,
                     const char* text = "{이름}님, 안녕하세요") {
        // The reader answers each box with the given button and keeps its text; the last text is
        // returned, or an empty one if nothing was asked.
        const BoxReader boxes(answer);
        // The sender is left empty although Send gives one. Earlier recipients are recognised all
        // the same, so the run matches them by text and number and not by sender.
        OutgoingMessage message{.text = text, .recipients = Recipients(recipients), .sender = ""};
        // MaySend shortens the message's own recipient list according to the answer. What remains
        // is kept in agreed for the next Send, and is emptied on a refusal so that an older list
        // can't be used by mistake.
        const bool maySend = run.MaySend(CWnd(), message);
        agreed = maySend ? message.recipients : std::vector<MessageRecipient>();
        return boxes.texts.empty() ? CString() : boxes.texts.back();
    }
    // Opens the company file anew at each call, so it sees what the server has stored by then.
    // Only texts with the greeting count, which keeps other messages to the same number out.
    int Received(const CString& number) {
        Company company(user.server.CompanyFile());
        return static_cast<int>(std::ranges::count_if(company["messages"].entries, [&](const Entry& message) {
            return message.Text("recipient") == number && message.Text("text").Find("안녕하세요") >= 0;
        }));
    }

    LoggedInUser user;
    std::vector<SendOutcome> outcomes;
    std::vector<MessageRecipient> agreed;
};

// Thirteen people give eleven requests: the entry without digits and the repeated number are
// settled without asking the server, while the number that refuses messages is asked about. Ten
// are then delivered, which explains the points of 10 * 2000.
TEST_F(Sending, TellsOfEverybodyWhatBecameOfIt) {
    SendRun run(User());
    std::vector<MessageRecipient> recipients = Recipients(13);
    recipients[3].number = "010-7777-8888";  // has refused messages
    recipients[5].number = " - ";
    recipients[12].number = "01020000000";  // the first one's
    std::vector<std::pair<int, int>> progress;
    ASSERT_TRUE(Send(run, recipients, LoggedInUser::id, [&](int asked, int all) { progress.emplace_back(asked, all); }));
    // A second start is turned down while the first is under way, and must not disturb its
    // outcome.
    EXPECT_FALSE(Send(run, recipients)) << "one at a time";
    ASSERT_TRUE(Until([&] { return !outcomes.empty(); }));

    const SendOutcome& outcome = outcomes.front();
    EXPECT_EQ(outcome.end, SendOutcome::Complete);
    ASSERT_EQ(outcome.results.size(), 13u);
    EXPECT_EQ(outcome.results[0].Text(), "정상 처리");
    EXPECT_EQ(outcome.results[3].Text(), "문자수신 거부");
    EXPECT_EQ(outcome.results[5].Text(), "전화번호 없음");
    EXPECT_EQ(outcome.results[12].Text(), "중복된 번호");
    EXPECT_EQ(outcome.points[0], 10 * 2000);
    // Progress counts only those who are asked, so its total is 11 and not 13. Eleven fit into one
    // group, hence the single report.
    EXPECT_EQ(progress, (std::vector<std::pair<int, int>>{{11, 11}}));
    EXPECT_EQ(Received("01020000000"), 1);
    Company company(user.server.CompanyFile());
    EXPECT_EQ(company["messages"].Find("recipient", "01020000004")->Text("text"), "고객004님, 안녕하세요");
    EXPECT_EQ(GetMsgLastSendNo(LoggedInUser::id), LoggedInUser::id);
}

// The name is empty and only the key is given, so the run has to look the customer up before it
// can fill in {이름}. The name it finds is handed back in the result's recipient; the message itself
// is const and keeps the empty one.
TEST_F(Sending, NamesCustomersWhoAreKnownByTheirKeyAlone) {
    SendRun run(User());
    const OutgoingMessage message{
        .text = "{이름}님, {회사명}", .recipients = {{"", "00000000001", "01012345678"}}, .sender = LoggedInUser::id};
    ASSERT_TRUE(run.Start(message, [this](const SendOutcome& outcome) { outcomes.push_back(outcome); }));
    ASSERT_TRUE(Until([&] { return !outcomes.empty(); }));
    EXPECT_EQ(user.Kept("messages", "text", "최민준님, 푸른서점", "name"), "최민준");
    EXPECT_EQ(message.TextFor(outcomes.front().results.front().recipient), "최민준님, 푸른서점") << "as a conversation shows it";
}

// A name made of the number and 고객 counts as unknown. The user is warned that one of the two has
// no name, and the text then goes out with the placeholder left blank instead of showing the
// number.
TEST_F(Sending, NamesNobodyByTheNameThatACardProposes) {
    SendRun run(User());
    OutgoingMessage message{.text = "{이름}님, 주문하신 안경이 왔습니다.",
                            .recipients = {{"01066667777-고객", "", "010-6666-7777"}, {"정서연", "", "010-2345-6789"}},
                            .sender = LoggedInUser::id};
    BoxReader boxes(BoxReader::Yes);
    ASSERT_TRUE(run.MaySend(CWnd(), message));
    EXPECT_EQ(boxes.texts.front().Find("이름을 모르는 1명에게는"), 0) << boxes.texts.front();
    ASSERT_TRUE(run.Start(message, [this](const SendOutcome& outcome) { outcomes.push_back(outcome); }));
    ASSERT_TRUE(Until([&] { return !outcomes.empty(); }));
    EXPECT_EQ(user.Kept("messages", "recipient", "01066667777", "text"), "님, 주문하신 안경이 왔습니다.");
}

// The first progress report comes with twelve people asked. Stopping there doesn't call them back,
// so 0 to 11 are sent and everybody from 12 on is not.
TEST_F(Sending, StopsAfterThoseWhoAreOnTheirWay) {
    SendRun run(User());
    Send(run, Recipients(30), LoggedInUser::id, [&](int, int) { run.Stop(); });
    ASSERT_TRUE(Until([&] { return !outcomes.empty(); }));
    EXPECT_EQ(outcomes.front().end, SendOutcome::Stopped);
    for (std::size_t i = 0; i < 30; ++i) EXPECT_EQ(outcomes.front().results[i].IsSent(), i < 12) << i;
    EXPECT_EQ(Received("01020000012"), 0);
}

// Removal works only on those not yet asked. At the first report 3 belongs to the twelve under way
// and still gets the message, while 20 is skipped. The run goes on to the last one and ends as
// Complete, not as Stopped.
TEST_F(Sending, LeavesOutWhoIsRemovedMeanwhile) {
    SendRun run(User());
    Send(run, Recipients(30), LoggedInUser::id, [&](int, int) {
        for (const char* removed : {"01020000003", "01020000020"}) run.LeaveOut(removed);
    });
    ASSERT_TRUE(Until([&] { return !outcomes.empty(); }));
    EXPECT_EQ(outcomes.front().end, SendOutcome::Complete);
    for (std::size_t i = 0; i < 30; ++i) EXPECT_EQ(outcomes.front().results[i].IsSent(), i != 20) << "he was on his way: " << i;
    EXPECT_EQ(Received("01020000020"), 0);
    EXPECT_EQ(Received("01020000029"), 1);
}

// Groups of twelve make 252 the first count above 240. Breaking the connection inside that report
// keeps the group from 240 to 251 from going out, so exactly 240 are sent and the rest may be
// tried again.
TEST_F(Sending, StopsWhereTheConnectionBreaks) {
    SendRun run(User());
    Send(run, Recipients(500), LoggedInUser::id, [](int asked, int) {
        if (asked > 240) ServerDisConnectAll();
    });
    ASSERT_TRUE(Until([&] { return !outcomes.empty(); }));
    EXPECT_EQ(outcomes.front().end, SendOutcome::NoAnswer);
    EXPECT_FALSE(run.IsRunning());
    const std::vector<RecipientResult>& results = outcomes.front().results;
    for (int i = 0; i < 500; ++i) {
        const RecipientResult& result = results[i];
        EXPECT_EQ(result.IsSent(), i < 240) << i;
        EXPECT_EQ(result.MayBeTriedAgain(), i >= 240) << i;
    }
    EXPECT_EQ(Received("01020000239"), 1);
    EXPECT_EQ(Received("01020000240"), 0);
}

// Separates those who were asked but never answered from those never asked. Of twenty, 0 to 11 may
// have the message already and are not offered for a plain retry; 12 to 19 are.
TEST_F(Sending, TriesNobodyAgainWhoMayHaveGotIt) {
    const ScriptedServer silent([](ScriptedServer::Connection& connection) { connection.StaySilent(); });
    ServerDisConnectAll();
    ASSERT_TRUE(MTServerConnect(LoggedInUser::id, nullptr, "127.0.0.1", silent.Port()));
    SendRun run(User(), 100);
    Send(run, Recipients(20));
    ASSERT_TRUE(Until([&] { return !outcomes.empty(); }));
    ServerDisConnectAll();  // as the keep-alive does after a while
    // Whatever the disconnect leaves in the queue is delivered now, to show that it brings no
    // second outcome for a run that has already ended.
    DeliverAll();
    EXPECT_EQ(outcomes.size(), 1u);
    EXPECT_EQ(outcomes.front().results[11].state, RecipientResult::Unanswered);
    EXPECT_FALSE(outcomes.front().results[11].MayBeTriedAgain());
    EXPECT_TRUE(outcomes.front().results[12].MayBeTriedAgain());
    // No declines only the doubtful twelve: the message may still go out, to the remaining eight.
    // Yes keeps all twenty.
    EXPECT_EQ(Question(run, 20, BoxReader::No), "8 건의 문자를  발송합니다.\n이미 받았을 수 있는 12명에게도 발송하시겠습니까?");
    EXPECT_EQ(agreed.size(), 8u);
    Question(run, 20, BoxReader::Yes);
    EXPECT_EQ(agreed.size(), 20u);
}

// The connection breaks at the report of 120, so 108 have the message and 192 are left. After
// reconnecting, the second send goes to those alone. The numbers checked lie on both sides of the
// gap, and each must have it exactly once.
TEST_F(Sending, GoesOnWithThoseWhoHaveNotGotIt) {
    SendRun run(User());
    Send(run, Recipients(300), LoggedInUser::id, [](int asked, int) {
        if (asked > 108) ServerDisConnectAll();
    });
    ASSERT_TRUE(Until([&] { return outcomes.size() == 1; }));
    user.Connect();
    EXPECT_EQ(Question(run, 300), "이미 받은 108명을 제외하고 192명에게 문자를 발송하시겠습니까?");
    Send(run, agreed);
    ASSERT_TRUE(Until([&] { return outcomes.size() == 2; }));
    for (const char* number : {"01020000000", "01020000107", "01020000108", "01020000299"})
        EXPECT_EQ(Received(number), 1) << number;

    // What was received is remembered by text. Another text is new to both people and brings the
    // ordinary question; the old one asks whether to send it once more, and after Yes both get it
    // a second time.
    EXPECT_EQ(Question(run, 2, BoxReader::Yes, "다른 문자"), "2 건의 문자를  발송하시겠습니까?");
    EXPECT_EQ(Question(run, 2), "수신자 모두 이미 받은 문자입니다.\n한 번 더 발송하시겠습니까?");
    Send(run, agreed);
    ASSERT_TRUE(Until([&] { return outcomes.size() == 3; }));
    EXPECT_EQ(Received("01020000001"), 2);
}

// The server holds its answer back until the question is on screen. By then the run has given up
// on the only recipient, and the late answer shows that he did get the message. Nobody is left to
// send to, so even a click on Yes must give false.
TEST_F(Sending, LeavesOutWhoProvesToHaveGotItWhileTheQuestionIsOpen) {
    std::promise<void> isAsked;
    const ScriptedServer slow([&](ScriptedServer::Connection& connection) {
        const std::string request = connection.Receive(tr3023::length);
        isAsked.get_future().wait();
        constexpr int header = 76;  // from here on it comes back
        std::string reply = ServerRecord(3023, "", tr3023::reply::length + tr3023::reply::results.rowLength);
        // The reply repeats this stretch of the request, by which it can be matched to it. Each
        // piece is as long as what it replaces, so the later positions stay right.
        reply.replace(header, 130 - header, request.substr(header, 130 - header));
        connection.Send(reply.replace(163, 2, "01").replace(165, 4, "0000").replace(209, 5, "00000"));
        connection.StaySilent();
    });
    ServerDisConnectAll();
    ASSERT_TRUE(MTServerConnect(LoggedInUser::id, nullptr, "127.0.0.1", slow.Port()));
    SendRun run(User(), 100);
    Send(run, Recipients(1));
    ASSERT_TRUE(Until([&] { return outcomes.size() == 1; }));

    bool isOpen = false;
    // Polls while MaySend blocks in its box. The promise may be fulfilled only once, as a second
    // set_value throws, hence the exchange. The click waits for the second outcome, so that the
    // answer is given after the late result has arrived.
    const TimerId answer = SetTimer(nullptr, 0, 20, [&](HWND, TimerId) {
        auto* question = dynamic_cast<CESMessageBox*>(CWnd::GetActiveWindow());
        if (question && !std::exchange(isOpen, true)) isAsked.set_value();
        if (question && outcomes.size() == 2) question->SendMessage(WM_BUTTON_CLICK, BoxReader::Yes);
    });
    OutgoingMessage again{.text = "{이름}님, 안녕하세요", .recipients = Recipients(1), .sender = ""};
    EXPECT_FALSE(run.MaySend(CWnd(), again));
    EXPECT_TRUE(outcomes.back().isLate && outcomes.back().results.front().IsSent());
    // The timer's function refers to locals of this test and must be gone before they are.
    KillTimer(nullptr, answer);
    ServerDisConnectAll();
}

// The first lookup goes unanswered until the run gives up. The second customer's lookup then gets
// the reply to the first. Taking it would greet one customer by another's name, so the run must
// ignore it, send nothing and leave the second customer to be tried again.
TEST_F(Sending, NamesNobodyAfterACustomerWhoWasLookedUpBefore) {
    std::atomic<int> lookups = 0, sent = 0;
    const ScriptedServer slow([&](ScriptedServer::Connection& connection) {
        const std::string first = connection.Receive(tr2012::length);
        ++lookups;
        connection.Receive(tr2012::length);
        constexpr int header = 76;  // from here on it comes back
        std::string late = ServerRecord(2012, "", tr2012::reply::length);
        connection.Send(late.replace(header, 130 - header, first.substr(header, 130 - header)));
        if (!connection.Receive(tr3023::length).empty()) ++sent;
    });
    ServerDisConnectAll();
    ASSERT_TRUE(MTServerConnect(LoggedInUser::id, nullptr, "127.0.0.1", slow.Port()));
    SendRun run(User(), 300);
    Send(run, {{"", "00000000001", "01012345678"}});
    // Waiting for the lookup count as well makes sure the server has read the first request before
    // the second one follows.
    ASSERT_TRUE(Until([&] { return outcomes.size() == 1 && lookups == 1; }));
    Send(run, {{"", "00000000002", "01023456789"}});
    ASSERT_TRUE(Until([&] { return outcomes.size() == 2; }));
    EXPECT_TRUE(outcomes.back().results.front().MayBeTriedAgain());
    ServerDisConnectAll();
    EXPECT_EQ(sent, 0);
}

// An unregistered sender ends the whole run with a reason of its own. Nothing went out, so the
// recipient may be tried again.
TEST_F(Sending, SaysWhenTheSenderIsNotRegistered) {
    SendRun run(User());
    Send(run, Recipients(1), "02-000-0000");
    ASSERT_TRUE(Until([&] { return !outcomes.empty(); }));
    EXPECT_EQ(outcomes.front().end, SendOutcome::SenderNotRegistered);
    EXPECT_TRUE(outcomes.front().results[0].MayBeTriedAgain());
}

// With 50 points the second message still goes through and the third does not. The shortage is
// told per recipient and takes nothing back from those before.
TEST_F(Sending, GoesOnUntilThePointsAreUsedUp) {
    {
        Company company(user.server.CompanyFile());
        company["company"].Find("id", "100")->Set("points", "50");
        company.Save();
    }
    // The changed file is saved first, then the server is restarted on it and the user connects
    // again, since the restart ends the old connection.
    user.server.Restart();
    ServerDisConnectAll();
    user.Connect();
    SendRun run(User());
    Send(run, Recipients(3));
    ASSERT_TRUE(Until([&] { return !outcomes.empty(); }));
    EXPECT_EQ(outcomes.front().results[1].Text(), "정상 처리");
    EXPECT_EQ(outcomes.front().results[2].Text(), "포인트 부족");
}

}  // namespace
