/*
 * Measures the server link against a bare socket, both talking to scripted servers on the same
 * machine. MeasureRoundtrip sends one request at a time and waits for its reply; MeasurePush times
 * how long a long stream of records takes to arrive. The link reports to a window, so
 * CountingWindow runs the message loop on the calling thread and counts what comes in. Both
 * measurements share that window one after the other.
 */
#include "benchmarks/baresocket.h"
#include "benchmarks/measure.h"
#include "platform/window/application.h"
#include "platform/window/CWnd.h"
#include "serverlink/Wirelink.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/events.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"

#include <unistd.h>

#include <algorithm>
#include <cstdlib>

namespace {

constexpr const char* user = "0215881001";
constexpr int requestLength = 251, replyLength = 1000;

class CountingWindow : public CWnd {
public:
    CountingWindow() { CreateEx(0, "Link Bench", "", 0, CRect(0, 0, 10, 10), nullptr); }
    // Handles messages until enough replies are counted, then starts over at zero for the next
    // wait. A quit message ends it early, because GetMessage then returns zero.
    void WaitFor(int count) {
        MSG message;
        while (m_count < count && GetMessage(&message)) DispatchMessage(&message);
        m_count = 0;
    }

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable().On(WM_SERVER_REPLY, &CountingWindow::OnReply);
        return table;
    }

private:
    // A failed reply is not counted, so it cannot pass for an answer and end the wait.
    void OnReply(const TrReply& reply) { m_count += reply.Failed() ? 0 : 1; }
    int m_count = 0;
};

void AnswerAll(ScriptedServer::Connection& client, const std::string& reply) {
    while (client.Receive(requestLength).size() == requestLength) client.Send(reply);
}

void SampleRoundtrips(CountingWindow& window, std::vector<double>& ours, std::vector<double>& bares) {
    const std::string reply = ServerRecord(3024, "S", replyLength, window.m_hWnd);
    ScriptedServer server([&](auto& client) { AnswerAll(client, reply); });
    ScriptedServer bareServer([&](auto& client) { AnswerAll(client, reply); });
    MTServerConnect(user, window.m_hWnd, "127.0.0.1", server.Port());
    const int bare = ConnectBare(bareServer.Port());
    for (int i = 0; i < 500; ++i) {
        ours.push_back(Seconds([&] {
            TrRequest{3024, requestLength, window.m_hWnd}.Send(user);
            window.WaitFor(1);
        }));
        bares.push_back(Seconds([&] {
            // The buffer has the size of the reply, and only its first 251 bytes go out as the
            // request. MSG_WAITALL keeps recv waiting for all 1000 bytes when they come in pieces.
            char record[replyLength] = {};
            send(bare, record, requestLength, 0);
            recv(bare, record, replyLength, MSG_WAITALL);
        }));
    }
    // AnswerAll keeps reading until its client is gone, so both connections are closed before the
    // servers go out of scope.
    ServerDisConnectAll();
    close(bare);
}

bool MeasureRoundtrip(CountingWindow& window) {
    std::vector<double> ours, bares;
    // Each connection's threads find places of their own on the processors, which matters more than anything else.
    for (int connection = 0; connection < 15; ++connection) SampleRoundtrips(window, ours, bares);
    const double ratio = Median(ours) / Median(bares);
    std::printf("link-roundtrip %.2f %s 4 (%.0f us, bare %.0f us)\n", ratio, ratio <= 4 ? "<=" : ">", Median(ours) * 1e6,
                Median(bares) * 1e6);
    // The limit itself passes: 40 us against 10 us gives 4.00.
    return ratio <= 4;
}

constexpr int pushes = 50000;

// Counts records in a stream in which each begins with its whole length in four decimal digits.
// With records of 100 bytes and 250 received, two are cut off, the remaining 50 bytes move to the
// front and the next recv appends to them.
void ReceiveAndCut(int socket) {
    std::vector<char> bytes(65536);
    std::size_t filled = 0;
    for (int cut = 0; cut < pushes;) {
        const ssize_t received = recv(socket, bytes.data() + filled, bytes.size() - filled, 0);
        // Zero means that the other end has closed and a negative value is an error; either way no
        // more records will come.
        if (received <= 0) return;
        filled += static_cast<std::size_t>(received);
        std::size_t at = 0;
        while (filled - at >= 4) {
            const std::string digits(bytes.data() + at, 4);
            const auto length = static_cast<std::size_t>(std::atoi(digits.c_str()));
            // The record is not all there yet, so it stays in the buffer, length digits included,
            // for the next turn.
            if (filled - at < length) break;
            at += length;
            ++cut;
        }
        std::copy(bytes.begin() + static_cast<std::ptrdiff_t>(at), bytes.begin() + static_cast<std::ptrdiff_t>(filled),
                  bytes.begin());
        filled -= at;
    }
}

bool MeasurePush(CountingWindow& window) {
    std::string stream;
    const std::string event = ServerRecord(trevent::call, "R", tr0901::length);
    for (int i = 0; i < pushes; ++i) stream += event;
    const auto pushAll = [&](ScriptedServer::Connection& client) {
        // The server holds the stream back until one byte arrives, so connecting is not timed and
        // the records start with the clock.
        client.Receive(1);
        client.Send(stream);
        client.StaySilent();
    };
    std::vector<double> ours, bares;
    for (int i = 0; i < 7; ++i) {
        char begin[] = "0";
        {
            // The inner block ends this server and its connection before the bare one starts, so
            // the two streams never run side by side.
            ScriptedServer server(pushAll);
            MTServerConnect(user, window.m_hWnd, "127.0.0.1", server.Port());
            ours.push_back(Seconds([&] {
                MTServerSend(user, begin, 1);
                window.WaitFor(pushes);
            }));
            ServerDisConnectAll();
        }
        ScriptedServer bareServer(pushAll);
        const int bare = ConnectBare(bareServer.Port());
        bares.push_back(Seconds([&] {
            send(bare, begin, 1, 0);
            ReceiveAndCut(bare);
        }));
        close(bare);
    }
    // Upside down compared with the roundtrip, since this is a ratio of rates: 0.4 s for the link
    // against 0.1 s for the bare socket gives 0.25, which just passes.
    const double ratio = Median(bares) / Median(ours);
    std::printf("link-push %.2f %s 0.25 (%.0f records a second, bare %.0f)\n", ratio, ratio >= 0.25 ? ">=" : "<",
                pushes / Median(ours), pushes / Median(bares));
    return ratio >= 0.25;
}

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) {
        CountingWindow window;
        const bool fast = MeasureRoundtrip(window);
        // MeasurePush stands before the && so that it runs and prints its figure even when the
        // roundtrip was too slow.
        return MeasurePush(window) && fast ? 0 : 1;
    });
}
