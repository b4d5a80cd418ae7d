/*
 * Sends messages and questions to windows of the same user's other programs over local sockets.
 * Calls for one window find the program from the handle, while a broadcast or a search goes
 * through LinkServer::OtherPrograms. Ask gives each request its own connection and waits for the
 * reply; without one, callers get 0, false or an empty text. OpenProgramLink sets the number by
 * which local and remote handles are told apart.
 */
#include "platform/inside/window/LinkServer.h"
#include "platform/inside/window/MessageQueue.h"
#include "platform/inside/window/seam.h"
#include "platform/window/CWinThread.h"

#include <sys/socket.h>
#include <sys/un.h>

#include <atomic>
#include <memory>

namespace {

// Handle 300012 divided by this gives program 3; the remainder 12 is the window's own count.
constexpr std::uintptr_t windowsOfAProgram = 100000;
constexpr timeval patience{.tv_sec = 2, .tv_usec = 0};  // with a program that has stopped

std::unique_ptr<LinkServer> server;
// Atomic because any thread may ask whether a window is remote.
std::atomic<DWORD> ownNumber = 1;

DWORD ProgramOf(HWND window) {
    return static_cast<DWORD>(reinterpret_cast<std::uintptr_t>(window) / windowsOfAProgram);
}

LinkSocket ConnectTo(DWORD program) {
    sockaddr_un address{.sun_family = AF_UNIX, .sun_path = {}};
    // One byte is left out so that the zeroed path stays terminated.
    LinkServer::PathOf(program).copy(address.sun_path, sizeof address.sun_path - 1);
    LinkSocket link(socket(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0));
    setsockopt(link.Handle(), SOL_SOCKET, SO_SNDTIMEO, &patience, sizeof patience);
    const bool isThere = connect(link.Handle(), reinterpret_cast<sockaddr*>(&address), sizeof address) == 0;
    return isThere && link.OwnProcess() ? std::move(link) : LinkSocket();
}

std::optional<LinkReply> Exchange(DWORD program, const LinkRequest& request) {
    const LinkSocket link = ConnectTo(program);
    if (!link.IsOpen()) return {};
    // A request for a window may wait as long as its handler runs, so only the other kinds get a
    // time limit for the reply.
    if (!request.IsForWindow()) setsockopt(link.Handle(), SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    return link.Write(request) ? link.ReadReply() : std::nullopt;
}

std::optional<LinkReply> Ask(DWORD program, const LinkRequest& request) {
    if (!request.IsForWindow() || &MessageQueue::Mine() != MessageQueue::OfWindows()) return Exchange(program, request);
    // The other program may send to our windows before it answers.
    std::optional<LinkReply> reply;
    // The thread writes to a local variable by reference, so Join has to come before the return.
    CWinThread([&] { reply = Exchange(program, request); }).Join();
    return reply;
}

LinkRequest ForWindow(LinkRequest::Kind kind, HWND window, UINT message = 0, WPARAM wParam = 0, LPARAM lParam = 0) {
    return {
        .kind = kind, .message = message, .window = reinterpret_cast<std::uintptr_t>(window), .wParam = wParam, .lParam = lParam};
}

}  // namespace

void OpenProgramLink() {
    server = std::make_unique<LinkServer>();
    // Without a number from the server the initial 1 stays.
    if (server->Number()) ownNumber = server->Number();
}

void CloseProgramLink() {
    server.reset();
}

DWORD ProgramNumber() {
    return ownNumber;
}

bool IsRemoteWindow(HWND window) {
    // Handles below 100000 give program 0 and don't count as remote.
    return ProgramOf(window) != 0 && ProgramOf(window) != ProgramNumber();
}

LRESULT SendRemote(HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
    const auto reply = Ask(ProgramOf(window), ForWindow(LinkRequest::Kind::Send, window, message, wParam, lParam));
    return reply ? static_cast<LRESULT>(reply->result) : 0;
}

bool PostRemote(HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
    const auto reply = Ask(ProgramOf(window), ForWindow(LinkRequest::Kind::Post, window, message, wParam, lParam));
    return reply && reply->result;
}

void BroadcastRemote(UINT message, WPARAM wParam, LPARAM lParam) {
    for (const DWORD program : LinkServer::OtherPrograms())
        Ask(program, ForWindow(LinkRequest::Kind::Broadcast, nullptr, message, wParam, lParam));
}

HWND FindRemote(const char* className, const char* text) {
    LinkRequest request{.kind = LinkRequest::Kind::Find};
    // The flags tell a null argument from an empty string, which look the same in the text; there
    // the two parts are separated by a zero byte.
    request.wParam = (className ? LinkRequest::hasClass : 0) | (text ? LinkRequest::hasText : 0);
    request.text = std::string(className ? className : "") + '\0' + (text ? text : "");
    for (const DWORD program : LinkServer::OtherPrograms()) {
        const auto reply = Ask(program, request);
        // The first program with a match ends the search; one that doesn't answer is passed over.
        if (reply && reply->result) return reinterpret_cast<HWND>(static_cast<std::uintptr_t>(reply->result));
    }
    return nullptr;
}

std::string RemoteText(HWND window) {
    const auto reply = Ask(ProgramOf(window), ForWindow(LinkRequest::Kind::ReadText, window));
    return reply ? reply->text : std::string();
}

DWORD RemoteProcess(HWND window) {
    const auto reply = Ask(ProgramOf(window), ForWindow(LinkRequest::Kind::IsWindow, window));
    // The reply to IsWindow carries the process number rather than a mere yes.
    return reply ? static_cast<DWORD>(reply->result) : 0;
}
