/*
 * Lets programs of the same user reach each other's windows through one local socket per program.
 * The constructor claims a free number, clears away sockets left by programs that have ended, and
 * starts a thread that polls for connections and requests. Requests that need a window's own code
 * are queued for the windows' thread, while the others are answered right on the polling thread.
 * Each connection carries one request and at most one reply, and closes when its LinkSocket goes.
 */
#include "platform/inside/window/LinkServer.h"

#include "platform/inside/window/MessageQueue.h"
#include "platform/inside/window/seam.h"

#include <poll.h>
#include <strings.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <memory>

namespace {

constexpr DWORD highestNumber = 21'473;  // with it a handle fits the signed numbers of 32 bits in which a server may keep it
constexpr std::string_view socketName = "link-";

HWND Handle(std::uint64_t number) {
    return reinterpret_cast<HWND>(static_cast<std::uintptr_t>(number));
}

// The class name, then the text, each only where it was given.
std::int64_t FindTopLevel(const LinkRequest& request) {
    // A zero byte parts the two: "Edit\0Notes" gives end 4, class "Edit" and text "Notes". Without
    // a zero, end is the size and the text comes out empty; the inner min keeps substr from
    // starting past the end, which would throw.
    const std::size_t end = std::min(request.text.find('\0'), request.text.size());
    const std::string className = request.text.substr(0, end), text = request.text.substr(std::min(end + 1, request.text.size()));
    const bool anyClass = !(request.wParam & LinkRequest::hasClass), anyText = !(request.wParam & LinkRequest::hasText);
    // Class names are compared without regard to case, texts exactly, and the first window that
    // fits wins.
    for (const LocalWindow& window : LocalTopLevelWindows())
        if ((anyClass || strcasecmp(className.c_str(), window.className.c_str()) == 0) && (anyText || text == window.text))
            return reinterpret_cast<std::int64_t>(window.handle);
    return 0;
}

LinkReply AnswerOfWindow(const LinkRequest& request) {
    const HWND window = Handle(request.window);
    if (request.kind == LinkRequest::Kind::Send)
        return {.result =
                    CallWindow(window, request.message, static_cast<WPARAM>(request.wParam), static_cast<LPARAM>(request.lParam))};
    // One byte more than the length leaves room for the closing zero, which pop_back then takes
    // off: a text of 5 needs 6.
    std::string text(static_cast<std::size_t>(CallWindow(window, WM_GETTEXTLENGTH, 0, 0)) + 1, '\0');
    CallWindow(window, WM_GETTEXT, text.size(), reinterpret_cast<LPARAM>(text.data()));
    text.pop_back();
    return {.result = TRUE, .text = std::move(text)};
}

// Runs on the server's thread, so nothing here may wait for a window: messages are posted, not
// sent.
LinkReply AnswerAtOnce(const LinkRequest& request) {
    const auto wParam = static_cast<WPARAM>(request.wParam);
    const auto lParam = static_cast<LPARAM>(request.lParam);
    switch (request.kind) {
        case LinkRequest::Kind::Post: return {.result = PostLocal(Handle(request.window), request.message, wParam, lParam)};
        case LinkRequest::Kind::Broadcast:
            for (const LocalWindow& window : LocalTopLevelWindows()) PostLocal(window.handle, request.message, wParam, lParam);
            return {.result = TRUE};
        case LinkRequest::Kind::Find: return {.result = FindTopLevel(request)};
        default: return {.result = IsLocalWindow(Handle(request.window)) ? getpid() : 0};
    }
}

}  // namespace

LinkServer::LinkServer() {
    // Without a folder there is no socket and no thread, and the number stays 0.
    if (UserRuntimeFolder().empty()) return;
    // Numbers follow the process ids, so that the handles of a program that has ended stay dead for long.
    m_number = static_cast<DWORD>(getpid()) % highestNumber + 1;
    while ((m_claim = NamedFile("program", std::to_string(m_number))).AlreadyExisted()) m_number = m_number % highestNumber + 1;
    // A claim that did not exist before means that no program holds that number, so its socket is
    // a leftover.
    for (const DWORD other : OtherPrograms())
        if (!NamedFile("program", std::to_string(other)).AlreadyExisted()) unlink(PathOf(other).c_str());
    Listen();
}

// The thread must have ended before the members go, because it polls their handles. Writing to
// m_stop wakes it from a poll that has no time limit.
LinkServer::~LinkServer() {
    if (!m_thread.joinable()) return;
    eventfd_write(m_stop.Handle(), 1);
    m_thread.join();
    unlink(PathOf(m_number).c_str());
}

std::string LinkServer::PathOf(DWORD number) {
    return UserRuntimeFolder() + "/" + std::string(socketName) + std::to_string(number);
}

std::vector<DWORD> LinkServer::OtherPrograms() {
    std::vector<DWORD> numbers;
    std::error_code error;
    // With the error argument, a folder that can't be read gives an empty list instead of an
    // exception.
    for (const auto& entry : std::filesystem::directory_iterator(UserRuntimeFolder(), error)) {
        const std::string name = entry.path().filename();
        DWORD number = 0;
        // A name without digits after the prefix leaves number at 0, which the next line drops;
        // "link-305" gives 305.
        if (name.starts_with(socketName)) std::from_chars(name.data() + socketName.size(), name.data() + name.size(), number);
        if (number && number != ProgramNumber()) numbers.push_back(number);
    }
    return numbers;
}

void LinkServer::Listen() {
    sockaddr_un address{.sun_family = AF_UNIX, .sun_path = {}};
    const std::string path = PathOf(m_number);
    // A path that just fills sun_path would leave no room for the closing zero. The program then
    // runs on without answering others.
    if (path.size() >= sizeof address.sun_path) return;
    path.copy(address.sun_path, path.size());
    // A socket file of an earlier holder of this number would make bind fail; the claim on the
    // number makes it ours to remove.
    unlink(path.c_str());
    m_listener = LinkSocket(socket(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0));
    m_stop = LinkSocket(eventfd(0, EFD_CLOEXEC));
    if (bind(m_listener.Handle(), reinterpret_cast<sockaddr*>(&address), sizeof address) != 0) return;
    if (listen(m_listener.Handle(), SOMAXCONN) == 0) m_thread = std::thread([this] { Serve(); });
}

// Each round polls the stop signal, the listener and the connections still silent, so one that
// never asks anything does not hold up the others.
void LinkServer::Serve() {
    std::vector<LinkSocket> askers;  // whose request has not come yet
    for (;;) {
        std::vector<pollfd> waits{{m_stop.Handle(), POLLIN, 0}, {m_listener.Handle(), POLLIN, 0}};
        for (const LinkSocket& asker : askers) waits.push_back({asker.Handle(), POLLIN, 0});
        if (poll(waits.data(), waits.size(), -1) < 0) continue;
        if (waits[0].revents) return;

        // The entry for askers[i] is waits[i + 2]. Going backwards keeps that true while answered
        // ones are erased, and new connections join only afterwards.
        for (std::size_t i = askers.size(); i-- > 0;) {
            if (!waits[i + 2].revents) continue;
            Answer(std::move(askers[i]));
            askers.erase(askers.begin() + static_cast<std::ptrdiff_t>(i));
        }
        if (!waits[1].revents) continue;
        LinkSocket asker(accept4(m_listener.Handle(), nullptr, nullptr, SOCK_CLOEXEC));
        if (asker.IsOpen() && asker.OwnProcess()) askers.push_back(std::move(asker));
    }
}

void LinkServer::Answer(LinkSocket asker) {
    const auto request = asker.ReadRequest();
    // A connection that closed without asking also wakes poll; it ends here.
    if (!request) return;
    if (!request->IsForWindow()) {
        asker.Write(AnswerAtOnce(*request));
        return;
    }
    // A std::function must be copyable and a LinkSocket is not, hence the shared pointer. If the
    // call is not taken, the last pointer goes, the socket closes, and the asker reads no reply.
    const auto waiting = std::make_shared<LinkSocket>(std::move(asker));
    if (MessageQueue* windows = MessageQueue::OfWindows())
        windows->Call([waiting, request = *request] { waiting->Write(AnswerOfWindow(request)); });
}
