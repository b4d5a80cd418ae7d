/*
 * Tests the link between the operator's server and the program's windows: connections are kept by
 * user, requests go out through them, and records come back as window messages. A receiving window
 * notes replies, department lists and losses, while a scripted or simulated server plays the other
 * side. Messages reach the window just while the test runs its message loop in Until, so a test
 * that doesn't call it plays a busy window. The tests check order, loss, records for unknown
 * windows and closing from within a handler.
 */
#include "serverlink/Wirelink.h"

#include "platform/window/CWnd.h"
#include "store/Ledgerbase.h"
#include "tests/support/logins.h"
#include "tests/support/messages.h"
#include "tests/support/OperatorServer.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/events.h"
#include "transactions/organisation.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"

#include <gtest/gtest.h>

#include <functional>

namespace {

// Ten digits, which is the length given to SetCurrentID below.
constexpr const char* user = "0215881001";

// Writes down what reaches it.
class Receiver : public CWnd {
public:
    // The window is created here, so its handle can be given to the link as soon as the object
    // exists.
    Receiver() { CreateEx(0, "Link Test", "", 0, CRect(0, 0, 10, 10), nullptr); }

    std::vector<TrReply> replies;
    int departments = 0, departmentReplies = 0;
    std::vector<WPARAM> losses;
    // Lets a test act from inside the reply handler. It starts as an empty function rather than
    // none, since calling an unset one would throw.
    std::function<void()> onReply = [] {};

protected:
    // Replies with code 9100 go to the row made for that code and not to the general one, so they
    // are counted apart and never show up in replies.
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable()
                                              .On(WM_SERVER_REPLY, &Receiver::OnReply)
                                              .On(WM_SERVER_REPLY, 9100, &Receiver::OnDepartments)
                                              .On(WM_SERVER_CLOSED, &Receiver::OnClosed);
        return table;
    }

private:
    // The reply is stored before onReply runs, so that a test's function already finds it in the
    // list.
    void OnReply(const TrReply& reply) {
        replies.push_back(reply);
        onReply();
    }
    void OnDepartments(const TrReply& reply) {
        ++departmentReplies;
        departments = static_cast<int>(reply.Rows(tr9100::departments).size());
    }
    void OnClosed(WPARAM reason, LPARAM mark) {
        EXPECT_EQ(mark, 99);
        losses.push_back(reason);
    }
};

// The destructor's body runs before the members are destroyed, so the connections end while the
// window still exists.
struct Wirelink : testing::Test {
    Receiver window;
    ~Wirelink() override { ServerDisConnectAll(); }

    // A failed ASSERT here leaves just this helper and not the calling test, which goes on without
    // a connection.
    void Connect(const char* port, const char* id = user) { ASSERT_TRUE(MTServerConnect(id, window.m_hWnd, "127.0.0.1", port)); }
};

}  // namespace

TEST_F(Wirelink, BringsAReplyToTheRowThatTheWindowsTableHasForIt) {
    OperatorServer server;
    ASSERT_TRUE(ConnectAndLogIn(user, server.Port()));
    TrRequest request{9100, tr9100::length, window.m_hWnd};
    // Send looks for the connection of the current user. For "nobody" there is none and it returns
    // 0; the same request then goes out once the ID is right.
    SetCurrentID("nobody", 6);
    EXPECT_EQ(request.Send(), 0);
    SetCurrentID(user, 10);
    EXPECT_EQ(request.Send(), 1);
    Until([&] { return window.departments > 0; });
    EXPECT_EQ(window.departments, 4);
}

TEST_F(Wirelink, BringsEventsToThePushWindowOfTheMoment) {
    OperatorServer server;
    Connect(server.Port());
    LoginRequest(user, "1234", window.m_hWnd).Send(user);
    // The answer to the login must have come before the push window changes, so that the count of
    // 1 at the end shows that the event went to the new window alone.
    Until([&] { return window.replies.size() == 1; });

    Receiver main;
    SetParentHwnd(main.m_hWnd);
    EXPECT_EQ(server.Push({"call", "01012345678", user}), 1);
    Until([&] { return !main.replies.empty(); });
    EXPECT_EQ(main.replies[0].Code(), trevent::call);
    EXPECT_EQ(main.replies[0].UserId(), user);
    // The event carries the handle of the window that was the push window when it arrived, written
    // into the field for the reply's address.
    EXPECT_EQ(main.replies[0].LongNumber(trheader::replyTo), reinterpret_cast<std::intptr_t>(main.m_hWnd));
    EXPECT_EQ(window.replies.size(), 1u);
}

TEST_F(Wirelink, LosesNothingWhileTheWindowIsBusyAndTellsTheLossLast) {
    constexpr int count = 10000;
    std::atomic<bool> sent = false;
    ScriptedServer server([&](auto& client) {
        // The lengths run from 200 to 1199, so the records begin at shifting places in whatever
        // pieces the network delivers.
        for (int i = 0; i < count; ++i) client.Send(ServerRecord(901, std::to_string(i), 200 + i % 1000));
        // The last record announces 200 bytes but has 12 when the connection ends. It must not be
        // delivered, so 10000 + 1 replies are expected.
        client.Send(ServerRecord(905, "", 130) + "0200 cut off");
        sent = true;
        sent.notify_all();
    });
    Connect(server.Port());
    sent.wait(false);  // the window is busy all the while
    Until([&] { return !window.losses.empty(); });
    ASSERT_EQ(window.replies.size(), count + 1u);
    for (int i = 0; i < count; ++i) ASSERT_EQ(window.replies[i].Number({130, 5}), i);
    EXPECT_EQ(window.losses, std::vector<WPARAM>{99});
    EXPECT_EQ(ServerIsConnected(user), 0);
    // After a loss the user's connection still has to be taken down: the first call finds it and
    // returns 1, the second finds nothing.
    EXPECT_EQ(MTServerDisConnect(user), 1);
    EXPECT_EQ(MTServerDisConnect(user), 0);
}

// The main program connects anew, and records arrive again.
TEST_F(Wirelink, LosesTheConnectionWhenNoRecordBeginsWhereOneMust) {
    ScriptedServer server([](auto& client) {
        // The text between the two records has no length to begin with. The first record still
        // arrives; the one behind the text doesn't, since its start can't be known any more.
        client.Send(ServerRecord(901, "", 200) + "junk in the middle" + ServerRecord(902, "", 200));
        client.StaySilent();
    });
    Connect(server.Port());
    EXPECT_TRUE(Until([&] { return !window.losses.empty(); }));
    EXPECT_EQ(window.replies.size(), 1u);
    EXPECT_EQ(ServerIsConnected(user), 0);
}

TEST_F(Wirelink, MakesAServerWaitThatSendsMoreThanTheWindowsCanTake) {
    // 6000 records of 7168 bytes are about 43 million bytes. Three quarters of them, 4500, must
    // leave the server before this thread handles its first message.
    constexpr int count = 6000;
    std::atomic<int> sent = 0;
    ScriptedServer server([&](auto& client) {
        for (const std::string record = ServerRecord(9100, "", 7168, window.m_hWnd); sent < count; ++sent) client.Send(record);
        // This record goes to the general row, so when it appears in replies, all department
        // records sent before it have been handled.
        client.Send(ServerRecord(1, "", 130, window.m_hWnd));
        client.StaySilent();
    });
    Connect(server.Port());
    while (sent < count * 3 / 4) std::this_thread::yield();
    Until([&] { return !window.replies.empty(); });
    EXPECT_EQ(window.departmentReplies, count);
}

TEST_F(Wirelink, DeliversNothingOnceAHandlerHasClosedTheConnection) {
    ScriptedServer server([](auto& client) {
        for (int i = 0; i < 1000; ++i) client.Send(ServerRecord(901, "", 500));
        client.StaySilent();
    });
    Connect(server.Port());
    // The first reply closes the connection from inside its own handler, while up to 999 more
    // records are on their way.
    window.onReply = [] { ServerDisConnectAll(); };
    Until([&] { return !window.replies.empty(); });
    // Posted by hand to mark the end: anything still waiting in the window's queue would come
    // before it. The 7 tells it from a loss that the link reports, and the 99 satisfies the check
    // in OnClosed.
    window.PostMessage(WM_SERVER_CLOSED, 7, 99);
    Until([&] { return !window.losses.empty(); });
    EXPECT_EQ(window.replies.size(), 1u);
    EXPECT_EQ(window.losses, std::vector<WPARAM>{7});
}

TEST_F(Wirelink, GoesOnWhileAHandlerRunsALoopOfItsOwn) {
    ScriptedServer server([](auto& client) {
        client.Send(ServerRecord(901, "", 200) + ServerRecord(902, "", 200) + ServerRecord(903, "", 200));
        client.StaySilent();
    });
    Connect(server.Port());
    // The loops nest: the first reply waits inside its handler, the second is delivered in that
    // wait and waits as well, and the third makes the count 3 and lets both return.
    window.onReply = [&] { Until([&] { return window.replies.size() == 3; }); };
    Until([&] { return !window.replies.empty(); });
    EXPECT_EQ(window.replies[2].Code(), 903);
}

TEST_F(Wirelink, DropsRecordsForNoWindowOfOurs) {
    auto closed = std::make_unique<Receiver>();
    // This handle did belong to a window of the program, unlike the null and made-up handles
    // below.
    const HWND gone = closed->m_hWnd;
    closed.reset();
    ScriptedServer server([&](auto& client) {
        for (HWND to : {gone, HWND(nullptr), reinterpret_cast<HWND>(99999999999), window.m_hWnd}) {
            client.Send(ServerRecord(9100, "", 140, to));
        }
        // The piece in front is a record of 80 bytes: 4 digits, 8 blanks, "DATA" and 64 ones. The
        // record behind it has to arrive nevertheless, as the first entry in replies.
        client.Send("0080        DATA" + std::string(64, '1') + ServerRecord(1, "", 130, window.m_hWnd));
        client.StaySilent();
    });
    Connect(server.Port());
    Until([&] { return !window.replies.empty(); });
    EXPECT_EQ(window.replies[0].Code(), 1);
}

// The one transaction whose paging key the link itself gives back.
TEST_F(Wirelink, GivesThePagingKeyOfTheUserListBackOnceAndToNoNewSearch) {
    // The key fills five characters. A request that follows up gets "ABC" and two blanks; a new
    // search gets five blanks.
    for (const auto& [followUp, given] : {std::pair("1", "ABC  "), {"0", "     "}}) {
        std::string asked[2];
        ScriptedServer server([&](auto& client) {
            std::string record = ServerRecord(2004, "ABC", 200, window.m_hWnd);
            record[74] = '1';
            client.Send(record);
            std::string refusal = ServerRecord(2004, "no such company", 300, window.m_hWnd);
            // The refusal has the same code, and its text stands where the key stood in the first
            // record. It must not replace the key, or "no su" would be sent.
            client.Send(refusal.replace(63, 6, "000404"));
            for (std::string& request : asked) request = client.Receive(200);
            client.Send(ServerRecord(1, "", 130, window.m_hWnd));
            client.StaySilent();
        });
        window.replies.clear();
        Connect(server.Port());
        Until([&] { return window.replies.size() == 2; });
        // Both requests are alike, so the difference between them shows that the key is given out
        // once.
        for (int i = 0; i < 2; ++i) {
            TrRequest request(2004, 200, window.m_hWnd);
            request.Text(trheader::followUp, followUp);
            request.Send(user);
        }
        Until([&] { return window.replies.size() == 3; });
        EXPECT_EQ(asked[0].substr(130, 5), given);
        EXPECT_EQ(asked[1].substr(130, 5), "     ");
        // The link fills in the address, padded to 16 characters, and the user's ID, padded to 11.
        EXPECT_EQ(asked[0].substr(91, 27), "127.0.0.1       0215881001 ");
        ServerDisConnectAll();
    }
}

TEST_F(Wirelink, AnswersForUsersThatAreNotConnected) {
    char record[200] = {};
    // The text must still be there after the failed call, as nothing is written without a
    // connection.
    CString address = "as before";
    EXPECT_EQ(MTServerConnect(user, window.m_hWnd, "127.0.0.1", "1"), 0);
    EXPECT_EQ(MTServerSend(user, record, 200), 0);
    EXPECT_EQ(ServerIsConnected(user), 0);
    EXPECT_EQ(GetLocalIPAddress(&address), 0);
    EXPECT_EQ(address, "as before");
}
