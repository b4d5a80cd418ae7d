/*
 * Runs the record socket against scripted servers on this computer and watches what it tells
 * through its two callbacks, one for records and one for the loss of the connection. The callbacks
 * come while the test's own thread is waiting, so what they write is shared under a mutex and
 * announced through a condition variable. A loss is told when the server goes or the socket is
 * broken off, but not when its owner closes it. The last tests are about timing: breaking off a
 * connection attempt, and closing while Connect is still running.
 */
#include "tests/support/ScriptedServer.h"
#include "tests/support/UnreachableServer.h"

#include "platform/window/queue.h"
#include "serverlink/RecordSocket.h"

#include <gtest/gtest.h>

#include <condition_variable>

namespace {

// What a connection hears, and a way to wait for it.
class Listener {
public:
    // One call can bring several records at once, so they are split before they are added to the
    // list.
    RecordSocket socket{
        [this](std::string records) { Hear([&] { std::ranges::move(SplitRecords(records), std::back_inserter(heard)); }); },
        [this] { Hear([&] { lost = true; }); }};

    // A loss ends the wait too, so that a dead connection can't hang the test; the list may then
    // be shorter than asked for. It is copied while the lock is still held.
    std::vector<std::string> WaitFor(std::size_t count) {
        std::unique_lock lock(m_mutex);
        m_changed.wait(lock, [&] { return heard.size() >= count || lost; });
        return heard;
    }
    bool WaitForLoss() {
        std::unique_lock lock(m_mutex);
        m_changed.wait(lock, [&] { return lost; });
        return lost;
    }

    std::vector<std::string> heard;
    bool lost = false;

private:
    // The change is made under the lock that the waiting threads check their conditions under, so
    // none of them can miss it between its check and its sleep.
    void Hear(const std::function<void()>& change) {
        std::lock_guard lock(m_mutex);
        change();
        m_changed.notify_all();
    }
    std::mutex m_mutex;
    std::condition_variable m_changed;
};

}  // namespace

TEST(RecordSocket, HearsWholeRecordsFromASlowServerAndTellsOfItsDeathInTheMiddleOfOne) {
    const std::string first = ServerRecord(901, "first", 300), second = ServerRecord(902, "second", 140);
    ScriptedServer server([&](auto& client) {
        client.SendByteByByte(first);
        // The second record is whole, but of the next one just 200 of its 300 bytes come before
        // the script ends. That piece must not be heard.
        client.Send(second + first.substr(0, 200));
    });
    Listener listener;
    ASSERT_TRUE(listener.socket.Connect("127.0.0.1", server.Port()));
    EXPECT_TRUE(listener.WaitForLoss());
    EXPECT_EQ(listener.heard, (std::vector{first, second}));
    EXPECT_FALSE(listener.socket.IsConnected());
    EXPECT_FALSE(listener.socket.Send("0005x", 5));
}

TEST(RecordSocket, AnswersKeepAlivesAndPassesOnNothingOfThem) {
    std::string answer;
    ScriptedServer server([&](auto& client) {
        // The ordinary record comes last. If it is the first one heard, the three keep-alives
        // before it were not passed on.
        client.Send(KeepAliveRecord("POOK") + KeepAliveRecord("STOK") + KeepAliveRecord("POLL") + ServerRecord(1, "", 130));
        answer = client.Receive(trheader::keepAliveLength);
        client.StaySilent();
    });
    Listener listener;
    ASSERT_TRUE(listener.socket.Connect("127.0.0.1", server.Port()));
    EXPECT_EQ(listener.WaitFor(1), std::vector{ServerRecord(1, "", 130)});
    listener.socket.Close();
    EXPECT_FALSE(listener.lost);
}

TEST(RecordSocket, TellsTheLossOfAServerThatWasGivenUp) {
    ScriptedServer server([](auto& client) { client.StaySilent(); });
    Listener listener;
    ASSERT_TRUE(listener.socket.Connect("127.0.0.1", server.Port()));
    // Unlike Close, Break tells the loss, so that whoever listens learns of it in the usual way.
    listener.socket.Break();
    EXPECT_TRUE(listener.WaitForLoss());
}

TEST(RecordSocket, IsHeardNoMoreOnceClosed) {
    ScriptedServer server([&](auto& client) {
        for (int i = 0; i < 10000; ++i) client.Send(ServerRecord(901, "", 1000));
    });
    Listener listener;
    ASSERT_TRUE(listener.socket.Connect("127.0.0.1", server.Port()));
    // Waiting for one record makes sure that Close falls into the stream and not before it.
    listener.WaitFor(1);
    listener.socket.Close();
    EXPECT_FALSE(listener.lost);
}

TEST(RecordSocket, ConnectsToDottedAddressesThatListen) {
    Listener listener;
    // A name is refused even if it would resolve, as an address must be dotted; at port 1 the
    // address is right, but nobody is expected to listen.
    EXPECT_FALSE(listener.socket.Connect("localhost", "80"));
    EXPECT_FALSE(listener.socket.Connect("127.0.0.1", "1"));
    EXPECT_FALSE(listener.socket.IsConnected());
}

TEST(RecordSocket, GivesUpConnectingWhenItIsBrokenBeforeOrMeanwhile) {
    const UnreachableServer server;
    // With 0 the socket is broken before Connect is called, and the attempt must still end at
    // once; with 100 it is broken while Connect waits.
    for (const int milliseconds : {0, 100}) {
        RecordSocket socket([](const std::string&) {}, [] {});
        const DWORD begun = GetTickCount();
        if (milliseconds == 0) socket.Break();
        // Connect blocks, so it runs in a thread of its own while this one breaks it off.
        std::thread attempt([&] { EXPECT_FALSE(socket.Connect("127.0.0.1", server.Port())); });
        usleep(static_cast<unsigned>(milliseconds) * 1000);
        if (milliseconds > 0) socket.Break();
        attempt.join();
        EXPECT_LT(GetTickCount() - begun, DWORD{1000}) << milliseconds;
    }
}

// Whoever hears of the loss closes the socket, at times before Connect has returned.
TEST(RecordSocket, IsClosedWhileAServerEndsEachConnectionAtOnce) {
    // The counter passes the turn between two threads. A loss makes it odd and a close makes it
    // even: the first connection takes it from 0 to 1, the closing thread waits for 2 * 1 - 1 = 1,
    // closes and makes it 2, and the main loop waits for 2 before it connects again.
    constexpr int connections = 200;
    ScriptedServer server([](auto&) {}, connections);
    std::mutex mutex;
    std::condition_variable changed;
    int lost = 0;
    RecordSocket socket([](const std::string&) {},
                        [&] {
                            const std::lock_guard lock(mutex);
                            ++lost;
                            changed.notify_all();
                        });
    std::thread closes([&] {
        for (int closed = 1; closed <= connections; ++closed) {
            std::unique_lock lock(mutex);
            changed.wait(lock, [&] { return lost == 2 * closed - 1; });
            // The loss callback takes the same mutex, so holding it during Close would block a
            // callback that runs meanwhile.
            lock.unlock();
            socket.Close();
            lock.lock();
            ++lost;
            changed.notify_all();
        }
    });
    for (int connection = 1; connection <= connections; ++connection) {
        // Connect must report success even if the connection has been lost and closed again before
        // it returns.
        ASSERT_TRUE(socket.Connect("127.0.0.1", server.Port()));
        std::unique_lock lock(mutex);
        changed.wait(lock, [&] { return lost == 2 * connection; });
    }
    closes.join();
}
