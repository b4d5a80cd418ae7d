/*
 * Checks Fetch against scripted servers, and Errands, which runs work aside and hands each result
 * to a callback. The last tests join the two: a running Fetch has to give way when the Errands
 * that owns it is destroyed.
 */
#include "web/requests.h"
#include "common/Errands.h"
#include "tests/support/messages.h"
#include "tests/support/ScriptedServer.h"

#include <gmock/gmock.h>

using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

// Reads byte by byte so as to stop right behind the blank line and leave the body to the next
// Receive. An empty read means that the connection has ended.
std::string ReceiveHead(ScriptedServer::Connection& connection) {
    std::string head;
    while (!head.ends_with("\r\n\r\n")) {
        const std::string byte = connection.Receive(1);
        if (byte.empty()) break;
        head += byte;
    }
    return head;
}

CString AddressOf(const ScriptedServer& server) {
    return CString("http://127.0.0.1:") + server.Port() + "/call";
}

TEST(Fetch, PostsFormsAndReadsTheReply) {
    std::string received;
    StopSignal stop;
    ScriptedServer server([&](ScriptedServer::Connection& connection) {
        received = ReceiveHead(connection);
        // The whole body, name=%EA%B0%80, has 14 bytes. The 12 read here end in the middle of the
        // last escape, just as the check below expects.
        received += connection.Receive(12);
        connection.Send("HTTP/1.1 201 Created\r\nContent-Length: 4\r\n\r\ngood");
    });
    WebRequest request = PostForm(AddressOf(server), WebForm().With("name", "가"));
    request.headers.push_back("x-api-key: abc");
    const WebReply reply = Fetch(request, stop);
    EXPECT_EQ(reply.status, 201);
    EXPECT_TRUE(reply.IsGood());
    EXPECT_EQ(reply.body, "good");
    EXPECT_THAT(received, StartsWith("POST /call HTTP/1.1\r\n"));
    EXPECT_THAT(received, HasSubstr("x-api-key: abc\r\n"));
    EXPECT_THAT(received, HasSubstr("Content-Type: application/x-www-form-urlencoded\r\n"));
    EXPECT_THAT(received, EndsWith("\r\n\r\nname=%EA%B0%"));
}

TEST(Fetch, TellsWhyThereIsNoReply) {
    StopSignal stop;
    EXPECT_FALSE(Fetch(Get("http://127.0.0.1:1/"), stop).error.IsEmpty());
    EXPECT_FALSE(Fetch(Get("file:///etc/hostname"), stop).error.IsEmpty());

    ScriptedServer silent([](ScriptedServer::Connection& connection) { connection.StaySilent(); });
    WebRequest request = Get(AddressOf(silent));
    // The server never answers, so only this limit ends the call.
    request.seconds = 1;
    EXPECT_FALSE(Fetch(request, stop).error.IsEmpty());
}

// A secret in a header is for the server that was named.
TEST(Fetch, IsNotSentOn) {
    StopSignal stop;
    ScriptedServer server([](ScriptedServer::Connection& connection) {
        ReceiveHead(connection);
        connection.Send("HTTP/1.1 302 Found\r\nLocation: http://127.0.0.1:1/\r\nContent-Length: 0\r\n\r\n");
    });
    // Had the redirect been followed, the status would not be the 302 of the first server.
    const WebReply reply = Fetch(Get(AddressOf(server)), stop);
    EXPECT_EQ(reply.status, 302);
    EXPECT_FALSE(reply.IsGood());
}

TEST(Errands, RunInTurnAndTellNobodyWhoIsGone) {
    std::vector<int> told;
    {
        Errands errands;
        for (int i = 0; i < 3; ++i) errands.Run([i](const StopSignal&) { return i; }, [&](int result) { told.push_back(result); });
        EXPECT_TRUE(Until([&] { return told.size() == 3; }));
        EXPECT_FALSE(errands.IsBusy());
    }
    EXPECT_THAT(told, testing::ElementsAre(0, 1, 2));

    ScriptedServer silent([](ScriptedServer::Connection& connection) { connection.StaySilent(); });
    auto errands = std::make_unique<Errands>();
    errands->Run([request = Get(AddressOf(silent))](const StopSignal& stop) { return Fetch(request, stop); },
                 [&](const WebReply&) { told.clear(); });
    const DWORD start = GetTickCount();
    errands.reset();
    // Unsigned subtraction gives the right span even if the tick count wraps in between.
    EXPECT_LT(GetTickCount() - start, 500U) << "a transfer doesn't hold the window that closes";
    DeliverAll();
    // The callback would have emptied told, so three entries prove that it was not run.
    EXPECT_EQ(told.size(), 3U);
}

TEST(Errands, TellWhatTheyHaveNoMemoryFor) {
    Errands errands;
    std::vector<int> told;
    const auto fail = [](const StopSignal&) -> int { throw std::bad_alloc(); };
    errands.Run(fail, [&](int result) { told.push_back(result); });
    // Work that throws still reports: with the value given here, or else with 0, as the first one
    // shows.
    errands.Run(
        fail, [&](int result) { told.push_back(result); }, -1);
    EXPECT_TRUE(Until([&] { return told.size() == 2; }));
    EXPECT_THAT(told, testing::ElementsAre(0, -1));
}

TEST(Errands, MayEndTheirOwner) {
    auto errands = std::make_unique<Errands>();
    // The callback destroys the Errands that is calling it, so Errands must not use its own
    // members after a callback.
    errands->Run([](const StopSignal&) { return 1; }, [&](int) { errands.reset(); });
    EXPECT_TRUE(Until([&] { return !errands; }));
}

}  // namespace
