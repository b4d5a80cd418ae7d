/*
 * Serves the operator's clients in a single loop around poll, together with a command socket for
 * this machine, the sockets of Recorder() and an event that ends the loop. Each round sends and
 * receives, lets lost clients go, and then tells what has happened at the telephones and what is
 * due. Received bytes become records, which Answer handles by their kind; what other clients
 * should hear goes through Tell. Whatever a client's socket can't take at once waits in its own
 * buffer, so that a slow client doesn't hold up the others. SendCommand is the other end of the
 * command socket.
 */
#include "outside/operator/Server.h"

#include "outside/listener.h"
#include "outside/operator/events.h"
#include "outside/operator/reservedcalls.h"
#include "outside/operator/rights.h"
#include "outside/operator/sentmessages.h"
#include "platform/text/codepage.h"
#include "serverlink/RecordSocket.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstddef>

namespace {

constexpr int quietSeconds = 20, silentSeconds = 60;
constexpr int waitingMilliseconds = 250;  // while a telephone rings outside, or a call or message is reserved

// Commands come over a socket of this machine that has no file; its name tells the server's port.
struct CommandAddress {
    sockaddr_un address{};
    socklen_t size;

    // A name without a file starts with a null byte, which the zeroed structure already has, and
    // it has no end mark: every byte within size belongs to it. Port 5000 makes a name of 19
    // characters, so size is the offset of sun_path plus 20. Counting the unused rest would make
    // it another name.
    explicit CommandAddress(int port) {
        const std::string name = "pelta-operator-" + std::to_string(port);
        address.sun_family = AF_UNIX;
        name.copy(address.sun_path + 1, sizeof address.sun_path - 1);
        size = static_cast<socklen_t>(offsetof(sockaddr_un, sun_path) + 1 + name.size());
    }
    const sockaddr* Get() const { return reinterpret_cast<const sockaddr*>(&address); }
};

// The kernel tells who is at the other end; if it can't, the answer is no.
bool IsOfSameUser(int socket) {
    ucred other{};
    socklen_t size = sizeof other;
    return getsockopt(socket, SOL_SOCKET, SO_PEERCRED, &other, &size) == 0 && other.uid == getuid();
}

std::string ReadAll(int socket) {
    std::string text;
    char bytes[4096];
    for (ssize_t length; (length = recv(socket, bytes, sizeof bytes, 0)) > 0;) text.append(bytes, static_cast<std::size_t>(length));
    return text;
}

}  // namespace

Server::Server(const std::filesystem::path& company, const std::filesystem::path& installation)
    : m_company(company), m_installation{installation, {}}, m_stop(eventfd(0, EFD_CLOEXEC)) {}

Server::~Server() {
    for (const Client& client : m_clients) close(client.socket);
    for (int socket : {m_listener, m_commands, m_stop}) {
        if (socket >= 0) close(socket);
    }
}

bool Server::Listen(const char* address, int port) {
    // OpenListener puts the real port in place of 0. The name of the command socket is made from
    // it, so this has to come first.
    m_listener = OpenListener(address, port);
    if (m_listener < 0) return false;
    m_port = port;

    const CommandAddress commands(m_port);
    m_commands = socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
    return bind(m_commands, commands.Get(), commands.size) == 0 && listen(m_commands, 8) == 0;
}

// The event is never read, so it stays set: a Run that begins only after this call ends as well.
void Server::Stop() {
    eventfd_write(m_stop, 1);
}

void Server::Run() {
    while (true) {
        // The order matters: these three, then one socket for each client in the order of
        // m_clients, then those of Recorder(). Below they are found again by position alone.
        std::vector<pollfd> sockets{{m_stop, POLLIN, 0}, {m_listener, POLLIN, 0}, {m_commands, POLLIN, 0}};
        for (const Client& client : m_clients) {
            // POLLOUT is asked for only while something waits. A socket can nearly always be
            // written to, so otherwise poll would return at once in every round.
            sockets.push_back({client.socket, static_cast<short>(client.waiting.empty() ? POLLIN : POLLIN | POLLOUT), 0});
        }
        for (const int socket : Recorder().Sockets()) sockets.push_back({socket, POLLIN, 0});
        poll(sockets.data(), sockets.size(), Patience());
        if (sockets[0].revents) return;

        // This walk needs m_clients just as it was when the sockets were collected. That is why
        // Accept comes after it: a new client has no place in the list yet.
        auto ready = sockets.begin() + 3;
        for (Client& client : m_clients) {
            if (ready->revents & POLLOUT) SendWaiting(client);
            // Errors and hang-ups come here too, whether asked for or not; recv then reports them
            // and the client is given up.
            if (ready->revents & ~POLLOUT) Receive(client);
            ++ready;
            KeepAlive(client);
        }
        if (sockets[1].revents) Accept();
        if (sockets[2].revents) RunCommand();
        // While clients are being served they are only marked as gone, since callers still hold
        // references to them. They are removed here, after Leave has looked through the whole list
        // for others on the same line.
        for (const Client& client : m_clients) {
            if (client.gone) Leave(client);
        }
        std::erase_if(m_clients, [](const Client& client) { return client.gone; });
        Recorder().Serve();
        m_telephones.Pass();
        TellCalls();
        TellWhatIsDue();
    }
}

// Some things fall due without any socket telling so; while one of them is possible, poll returns
// four times a second. Otherwise it returns after 20 seconds at the latest, which KeepAlive needs
// to notice silence.
int Server::Patience() {
    return m_telephones.IsWaiting() || WaitsForCalls(m_company) || WaitsForMessages(m_company) ? waitingMilliseconds
                                                                                               : quietSeconds * 1000;
}

// A reserved call is told again and again, until somebody is there to hear of it.
void Server::TellWhatIsDue() {
    const auto isThere = [this](const CString& userId) {
        const bool isAway = m_telephones.Status(userId).Left(1) == "1";
        return !isAway &&
               std::ranges::any_of(m_clients, [&](const Client& each) { return !each.isStarter && each.userId == userId; });
    };
    for (const DueCall& call : DueCalls(m_company, isThere))
        if (Tell({call.alarm})) KeepAsTold(m_company, call);
    Tell(SendDueMessages(m_company));
}

void Server::Accept() {
    sockaddr_in peer{};
    socklen_t size = sizeof peer;
    // The connection may be gone again since poll announced it. As the listener doesn't block,
    // accept4 then fails and the loop goes on.
    const int socket = accept4(m_listener, reinterpret_cast<sockaddr*>(&peer), &size, SOCK_CLOEXEC | SOCK_NONBLOCK);
    if (socket < 0) return;
    const int atOnce = 1;
    // Small records go out at once instead of being held back to be joined with later ones.
    setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &atOnce, sizeof atOnce);
    Client& client = m_clients.emplace_back(socket);
    client.address = inet_ntoa(peer.sin_addr);
    // Silence is counted from the connection on.
    client.lastHeard = RecordSocket::Now();
}

void Server::Receive(Client& client) {
    const std::span<char> room = client.received.Room();
    const ssize_t length = recv(client.socket, room.data(), room.size(), 0);
    if (length < 0 && (errno == EAGAIN || errno == EINTR)) return;
    // 0 means that the other end has closed, less than 0 an error other than the two above; either
    // ends the client.
    client.gone = length <= 0;
    client.received.Add(static_cast<std::size_t>(std::max<ssize_t>(length, 0)));
    client.lastHeard = RecordSocket::Now();
    // Anything that is heard counts as an answer to "POLL", not just a "POOK".
    client.asked = false;
    while (const auto record = client.received.Next()) Answer(client, *record);
    if (client.received.HasLostFrame()) client.gone = true;
}

void Server::Answer(Client& client, std::string_view record) {
    const TrRow request(record);
    const CString kind = request.Text(trheader::kind);
    if (kind == lineKind) return AnswerLine(client, TaggedText(CString(LineText(record))));
    if (kind == "POLL") Send(client, KeepAliveRecord("POOK"));
    if (kind != "DATA") return;

    const CString named = request.Text(trheader::userId);
    // SpeaksFor may set client.userId for a further line, so it has to come before the exchange
    // takes the id over. If it says no, the request is handled as one without a login.
    const bool isKnown = SpeaksFor(client, named);
    // This is decided anew by each request with data; Tell passes over connections that named
    // nobody.
    client.isStarter = named.IsEmpty();
    Exchange exchange(record, isKnown ? client.userId : CString(), m_company, m_installation, m_telephones);
    sockaddr_in local{};
    socklen_t size = sizeof local;
    getsockname(client.socket, reinterpret_cast<sockaddr*>(&local), &size);
    exchange.serverAddress = inet_ntoa(local.sin_addr);
    exchange.isAtStarter = [&](const CString& user) {
        return std::ranges::any_of(m_clients, [&](const Client& each) {
            return !each.gone && each.isStarter && each.userId == user && each.address == client.address;
        });
    };

    TrRecord reply = ReplyTo(exchange);
    // After a login the exchange has the new id, and the connection keeps it for later requests.
    // An empty one changes nothing, so a refused request doesn't log anybody out.
    if (!exchange.userId.IsEmpty()) client.userId = exchange.userId;
    Tell(exchange.pushes, &client);
    for (TrRecord& block : exchange.blocks) Send(client, {block.Record(), static_cast<std::size_t>(block.Length())});
    Send(client, {reply.Record(), static_cast<std::size_t>(reply.Length())});
}

TrRecord Server::ReplyTo(Exchange& exchange) {
    // Without a user, whatever may not be asked gets 401, even if its code is unknown. A user gets
    // 403 for a known code that he has no right to, and 9999 for an unknown one.
    const auto answer = m_answers.find(exchange.request.Number(trheader::code));
    const bool isKnown = answer != m_answers.end();
    if (isKnown && MayAsk(exchange, answer->second)) return answer->second.reply(exchange);
    if (exchange.userId.IsEmpty()) return exchange.Refuse(401, "로그인하지 않은 사용자의 요청입니다.");
    return isKnown ? exchange.Refuse(403, "권한이 없습니다.") : exchange.Refuse(9999, "서버가 지원하지 않는 요청입니다.");
}

// A connection speaks for the user who has logged in on it. The further lines of a user have connections of their own, from the
// same machine and without a login.
bool Server::SpeaksFor(Client& client, const CString& userId) {
    // A further line names its user in "main-user". If that one is logged in from the same
    // address, a connection that has no user yet takes on the line's id and keeps it.
    const Entry* line = m_company["users"].Find("id", userId);
    const CString main = line ? line->Text("main-user") : CString();
    const bool isFurtherLine = !main.IsEmpty() && std::ranges::any_of(m_clients, [&](const Client& each) {
        return !each.gone && each.userId == main && each.address == client.address;
    });
    if (client.userId.IsEmpty() && isFurtherLine) client.userId = userId;
    // The user is looked up each time, so one who was deleted meanwhile is no longer spoken for. A
    // request that names nobody goes with the connection's user; one that names somebody else
    // doesn't.
    const bool exists = !client.userId.IsEmpty() && m_company["users"].Find("id", client.userId);
    return exists && (userId.IsEmpty() || userId == client.userId);
}

void Server::AnswerLine(Client& client, const TaggedText& request) {
    TaggedText answer;
    if (request["do"] == "login") {
        const bool mayLogIn = m_telephones.LogIn(request);
        if (mayLogIn) client.line = request["line"];
        answer.Set("state", mayLogIn ? "ready" : "locked");
    } else {
        // An empty text means that it is done, and then nothing is sent back here; news of lines
        // goes out with TellCalls.
        const CString why = client.line.IsEmpty() ? "로그인하지 않은 회선입니다." : m_telephones.Do(client.line, request);
        if (why.IsEmpty()) return;
        answer.Set("state", "refused").Set("do", request["do"]).Set("why", why);
    }
    Send(client, LineRecord(answer.Text().Text()));
}

void Server::Leave(const Client& client) {
    close(client.socket);
    // The leaving client is marked as gone and doesn't count itself. The line is logged out only
    // with its last connection.
    const bool isElsewhere =
        std::ranges::any_of(m_clients, [&](const Client& each) { return !each.gone && each.line == client.line; });
    if (!isElsewhere) m_telephones.LogOut(client.line);
}

// News goes to all connections of its line, but only the clients that pushes have reached are
// counted in the result.
int Server::TellCalls() {
    for (const LineNews& news : m_telephones.TakeNews()) {
        for (Client& client : m_clients) {
            if (client.line == news.line) Send(client, LineRecord(news.text.Text().Text()));
        }
    }
    return Tell(m_telephones.TakePushes());
}

int Server::Tell(const std::vector<Push>& pushes, const Client* except) {
    // A set, so that a client who gets several pushes counts once. A push without a user id is for
    // everybody who is logged in.
    std::set<const Client*> told;
    for (Push push : pushes) {
        for (Client& client : m_clients) {
            const bool meant = push.userId.IsEmpty() || client.userId == push.userId;
            if (!meant || client.userId.IsEmpty() || client.isStarter || &client == except) continue;
            Send(client, {push.record.Record(), static_cast<std::size_t>(push.record.Length())});
            told.insert(&client);
        }
    }
    return static_cast<int>(told.size());
}

void Server::Send(Client& client, std::string_view bytes) {
    client.waiting += bytes;
    SendWaiting(client);
}

// What the socket doesn't take stays in front: if 600 of 1000 bytes are sent, the other 400 go
// first next time, before anything added later. A full socket is no error; Run waits until it can
// be written to again.
void Server::SendWaiting(Client& client) {
    const ssize_t sent = send(client.socket, client.waiting.data(), client.waiting.size(), MSG_NOSIGNAL);
    if (sent > 0) client.waiting.erase(0, static_cast<std::size_t>(sent));
    if (sent < 0 && errno != EAGAIN && errno != EINTR) client.gone = true;
}

void Server::KeepAlive(Client& client) {
    // After 20 seconds of silence one "POLL" goes out, and asked prevents another until something
    // is heard. A client silent for 25 seconds is asked, at 45 nothing more happens, and from 60
    // on it is given up.
    const std::int64_t silence = RecordSocket::Now() - client.lastHeard;
    if (silence >= silentSeconds) client.gone = true;
    if (silence < quietSeconds || client.asked) return;
    Send(client, KeepAliveRecord("POLL"));
    client.asked = true;
}

void Server::RunCommand() {
    const int socket = accept4(m_commands, nullptr, nullptr, SOCK_CLOEXEC);
    if (socket < 0) return;
    std::string answer;
    // For another user no command is run, and the answer stays empty.
    if (IsOfSameUser(socket)) {
        std::vector<CString> words;
        for (const CString& word : TrRow(Cp949FromUtf8(ReadAll(socket))).Texts(0)) words.push_back(word);
        const auto command = words.empty() ? Commands().end() : Commands().find(words.front().Text());
        // Every command needs at least one word after its name; without it, or with an unknown
        // name, the answer lists all commands and their usage.
        if (command == Commands().end() || words.size() < 2) {
            for (const auto& [name, known] : Commands()) answer += "push " + name + " " + known.usage + "\n";
        } else {
            words.erase(words.begin());
            // The command's own pushes go first, then what it has caused at the telephones. The
            // two counts are added, so a client reached by both counts twice.
            const int told = Tell(command->second.run(m_company, m_telephones, words));
            answer = "told " + std::to_string(told + TellCalls()) + "\n";
        }
    }
    send(socket, answer.data(), answer.size(), MSG_NOSIGNAL);
    close(socket);
}

std::string SendCommand(int port, const std::vector<std::string>& words) {
    const CommandAddress server(port);
    const int socket = ::socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
    std::string answer = "No operator server runs at port " + std::to_string(port) + ".\n";
    if (connect(socket, server.Get(), server.size) == 0) {
        // The null byte at the end of each word is sent along and parts it from the next, so a
        // word may contain blanks.
        for (const std::string& word : words) send(socket, word.c_str(), word.size() + 1, MSG_NOSIGNAL);
        // The server reads until this side has finished sending. Without this both ends would wait
        // for each other.
        shutdown(socket, SHUT_WR);
        answer = ReadAll(socket);
    }
    close(socket);
    return answer;
}
