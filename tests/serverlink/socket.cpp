#include "tests/support/ScriptedServer.h"

#include "serverlink/RecordSocket.h"

#include <gtest/gtest.h>

#include <condition_variable>

namespace {

// What a connection hears, and a way to wait for it.
class Listener {
public:
    RecordSocket socket{
        [this](std::string records) { Hear([&] { std::ranges::move(SplitRecords(records), std::back_inserter(heard)); }); },
        [this] { Hear([&] { lost = true; }); }};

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
    listener.socket.Break();
    EXPECT_TRUE(listener.WaitForLoss());
}

TEST(RecordSocket, IsHeardNoMoreOnceClosed) {
    ScriptedServer server([&](auto& client) {
        for (int i = 0; i < 10000; ++i) client.Send(ServerRecord(901, "", 1000));
    });
    Listener listener;
    ASSERT_TRUE(listener.socket.Connect("127.0.0.1", server.Port()));
    listener.WaitFor(1);
    listener.socket.Close();
    EXPECT_FALSE(listener.lost);
}

TEST(RecordSocket, ConnectsToDottedAddressesThatListen) {
    Listener listener;
    EXPECT_FALSE(listener.socket.Connect("localhost", "80"));
    EXPECT_FALSE(listener.socket.Connect("127.0.0.1", "1"));
    EXPECT_FALSE(listener.socket.IsConnected());
}
