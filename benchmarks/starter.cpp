/*
 * Times the starter's window coming up beside a process that shows one plain Qt window, and an
 * update run beside a bare socket loop. The program is its own yardstick for the first: started
 * with an argument, it only shows the plain window. The result is 0 only when both limits are
 * kept.
 */
#include "benchmarks/baresocket.h"
#include "benchmarks/measure.h"
#include "common/CommandRecord.h"
#include "platform/window/application.h"
#include "platform/window/CWnd.h"
#include "tests/starter/UpdateRun.h"
#include "tests/support/logins.h"
#include "tests/support/OperatorServer.h"
#include "tests/support/TemporaryFolder.h"
#include "transactions/update.h"

#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

int ShowPlainWindow(int argc, char** argv);

namespace {

constexpr int openings = 9, updates = 3;
constexpr int fileSize = 200'000'000;

class Program {
public:
    Program(const char* path, const char* argument) {
        // The list ends at its first null, so a null argument starts the program with nothing but
        // its path.
        char* const arguments[] = {const_cast<char*>(path), const_cast<char*>(argument), nullptr};
        posix_spawn(&m_process, path, nullptr, nullptr, arguments, environ);
    }
    ~Program() {
        kill(m_process, SIGKILL);
        Wait();
    }
    void Wait() const { waitpid(m_process, nullptr, 0); }

private:
    pid_t m_process = 0;
};

// A window is shown once it has drawn itself, and answers after that.
void OpenStarter() {
    // Leaving the function kills the starter and waits for its end, so a round never begins with
    // the last one's starter still running.
    const Program starter(BOOTBAY, nullptr);
    HWND window = nullptr;
    while (!(window = FindWindow(starterWindowClass, nullptr))) usleep(500);
    SendMessage(window, WM_NULL);
}

bool MeasureOpening(const char* self) {
    // Any argument would do, since main looks only at their number. The child ends by itself after
    // its first paint, which is what Wait waits for.
    const Comparison result = Compare(openings, OpenStarter, [self] { Program(self, "plain").Wait(); });
    return Report("starter-open", result, 1.5, "Qt");
}

// Logs in, sends transaction 120 and then repeats 131, one request at a time, until a reply says
// that nothing follows.
void CopyPlainly(const char* port, const std::string& path) {
    const int socket = ConnectBare(port);

    std::ofstream file(path, std::ios::binary);
    char record[trheader::longestRecord];
    const auto ask = [&](TrRequest request) {
        send(socket, request.Record(), static_cast<std::size_t>(request.Length()), 0);
        // The length field leads the record and counts itself too, so the second read asks for the
        // length less the field's width. MSG_WAITALL is needed because a stream may hand over a
        // record in pieces.
        recv(socket, record, trheader::length.width, MSG_WAITALL);
        const int length = TrRow({record, trheader::size}).Number(trheader::length);
        recv(socket, record + trheader::length.width, static_cast<std::size_t>(length - trheader::length.width), MSG_WAITALL);
        return TrReply(record);
    };
    ask(LoginRequest("0215881001"));
    ask(TrRequest(120, tr0120::length, nullptr));
    TrRequest request(131, tr0131::length, nullptr);
    request.Text(tr0131::fileKey, "1");
    for (bool hasMore = true; hasMore;) {
        const TrReply reply = ask(request);
        // The buffer holds only the latest reply, so its data must be written out before the next
        // request overwrites it.
        file.write(record + tr0131::reply::data, reply.Number(tr0131::reply::size));
        hasMore = reply.HasMore(tr0131::next);
        // The file key goes out with the first request only; later ones carry the place to go on
        // from, taken from the last reply.
        request = TrRequest(131, tr0131::length, nullptr).Continue(tr0131::next, reply);
    }
    file.close();
    close(socket);
}

bool MeasureUpdate() {
    OperatorServer server;
    std::ofstream(server.InstallationFile("programs", "big.bin"), std::ios::binary) << std::string(fileSize, 'x');
    const Comparison result = Compare(
        updates,
        [&] {
            const TemporaryFolder installation;
            UpdateRun(server.Port(), installation.Path("").c_str());
        },
        [&] {
            const TemporaryFolder folder;
            CopyPlainly(server.Port(), folder.Path("big.bin"));
        });
    // Turns times into speeds: 2 s against the plain loop's 1 s is a Ratio of 2 and a speed of
    // 0.5, which just keeps the limit.
    const double ratio = 1 / result.Ratio();
    std::printf("update-speed %.2f %s 0.5 (%.0f MB/s, plain loop %.0f MB/s)\n", ratio, ratio >= 0.5 ? ">=" : "<",
                fileSize / 1e6 / result.ours, fileSize / 1e6 / result.yardstick);
    return ratio >= 0.5;
}

}  // namespace

int main(int argc, char** argv) {
    if (argc > 1) return ShowPlainWindow(argc, argv);
    const TemporaryFolder session;  // none of the user's own starters
    // Set before RunProgram and before any child is spawned, since the starters inherit this
    // environment.
    setenv("XDG_RUNTIME_DIR", session.Path("").c_str(), 1);
    return RunProgram(argc, argv, [argv](const ProgramArguments&) {
        const bool opensFast = MeasureOpening(argv[0]);
        // The update stands first in the condition so that it is measured even when the opening
        // has missed its limit.
        return MeasureUpdate() && opensFast ? 0 : 1;
    });
}
