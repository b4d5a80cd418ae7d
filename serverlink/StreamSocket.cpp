/*
 * Connects with a deadline, sends whole buffers and runs the thread that reads. Connect ends the
 * connection before, begins a new one without blocking, waits for it and only then starts the
 * receiver. The receiver runs m_reads, breaks the connection and reports the loss unless m_closing
 * is set. Where m_mutex and m_sending are both held, m_mutex is taken first.
 */
#include "serverlink/StreamSocket.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <time.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <utility>

namespace {

constexpr unsigned int lossTimeout = 30000;  // milliseconds that sent bytes may stay unacknowledged

template <class Value>
void SetOption(int socket, int level, int option, const Value& value) {
    setsockopt(socket, level, option, &value, sizeof value);
}

// Whether the connection that was begun is there in time.
bool IsReached(int socket, int seconds) {
    pollfd here{socket, POLLOUT, 0};
    int ready, error = 0;
    // After a signal the wait starts over with the full time.
    while ((ready = poll(&here, 1, seconds * 1000)) < 0 && errno == EINTR) {
    }
    socklen_t size = sizeof error;
    // Writable only means that the attempt is over; SO_ERROR tells whether it worked.
    return ready > 0 && getsockopt(socket, SOL_SOCKET, SO_ERROR, &error, &size) == 0 && error == 0;
}

}  // namespace

bool StreamSocket::Connect(const char* address, const char* port, int patience) {
    End();
    const bool isReached = Begin(address, port) && IsReached(m_socket, patience);
    const std::lock_guard lock(m_mutex);
    // A Break that came during the wait or just before it is used up here: this attempt fails, and
    // the next one can succeed.
    if (std::exchange(m_isBroken, false) || !isReached) {
        CloseSocket();
        return false;
    }
    // Not blocking served the deadline alone; from here on recv waits for data, and send waits up
    // to its timeout.
    fcntl(m_socket, F_SETFL, fcntl(m_socket, F_GETFL) & ~O_NONBLOCK);
    m_lastSent = m_lastReceived = Now();
    m_closing = false;
    m_connected = true;
    m_receiver = std::thread([this] {
        m_reads();
        Break();
        {
            const std::lock_guard ending(m_mutex);
            // The break belonged to this connection; left set, it would make the next Connect
            // fail.
            m_isBroken = false;
        }
        if (!m_closing) m_lost();
    });
    return true;
}

bool StreamSocket::Begin(const char* address, const char* port) {
    sockaddr_in server{};
    server.sin_family = AF_INET;
    server.sin_port = htons(static_cast<std::uint16_t>(std::atoi(port)));
    if (inet_pton(AF_INET, address, &server.sin_addr) != 1) return false;

    const std::lock_guard lock(m_mutex);
    if (m_isBroken) return false;
    m_socket = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
    SetOption(m_socket, SOL_SOCKET, SO_LINGER, linger{1, 0});  // closing resets the connection
    SetOption(m_socket, SOL_SOCKET, SO_SNDTIMEO, timeval{sendTimeout, 0});
    SetOption(m_socket, IPPROTO_TCP, TCP_NODELAY, 1);
    SetOption(m_socket, IPPROTO_TCP, TCP_USER_TIMEOUT, lossTimeout);
    return connect(m_socket, reinterpret_cast<sockaddr*>(&server), sizeof server) == 0 || errno == EINPROGRESS;
}

void StreamSocket::Close() {
    End();
    const std::lock_guard lock(m_mutex);
    m_isBroken = false;
}

void StreamSocket::End() {
    std::thread receiver;
    {
        const std::lock_guard lock(m_mutex);
        m_closing = true;
        m_connected = false;
        shutdown(m_socket, SHUT_RDWR);
        receiver = std::move(m_receiver);
    }
    // Joined without the lock, since the receiver takes m_mutex before it ends and the two would
    // wait for each other.
    if (receiver.joinable()) receiver.join();
    const std::lock_guard lock(m_mutex);
    CloseSocket();
}

void StreamSocket::CloseSocket() {
    // Waits for a send under way, so that its descriptor is not closed, and perhaps given to
    // another socket, while it is in use.
    const std::lock_guard sending(m_sending);
    if (m_socket >= 0) close(m_socket);
    m_socket = -1;
}

void StreamSocket::Break() {
    const std::lock_guard lock(m_mutex);
    m_isBroken = true;
    m_connected = false;
    shutdown(m_socket, SHUT_RDWR);  // wakes whoever waits for this socket
}

bool StreamSocket::Send(const char* bytes, int length) {
    std::lock_guard sending(m_sending);
    if (!m_connected || length < 0) return false;
    for (int sent = 0; sent < length;) {
        // One call may take only a part: of 130 bytes perhaps 100, and the next call starts at 100
        // with the other 30. MSG_NOSIGNAL makes a lost connection an error here instead of a
        // SIGPIPE.
        const ssize_t step = send(m_socket, bytes + sent, static_cast<std::size_t>(length - sent), MSG_NOSIGNAL);
        if (step < 0 && errno == EINTR) continue;
        // If nothing went out, the stream still stands between two records, so the connection
        // stays open.
        if (step < 0) {
            if (sent > 0) shutdown(m_socket, SHUT_RDWR);  // after half a record the server would misread the next one
            return false;
        }
        sent += static_cast<int>(step);
    }
    m_lastSent = Now();
    return true;
}

std::size_t StreamSocket::Receive(std::span<char> room, int milliseconds) {
    pollfd here{m_socket, POLLIN, 0};
    while (true) {
        // Without a limit recv does the waiting. A failed poll counts as a failed recv, so an
        // interruption of either leads to another try.
        const int ready = milliseconds == forEver ? 1 : poll(&here, 1, milliseconds);
        if (ready == 0) return 0;
        const ssize_t length = ready < 0 ? -1 : recv(m_socket, room.data(), room.size(), 0);
        if (length < 0 && errno == EINTR) continue;
        if (length <= 0) return 0;
        m_lastReceived = Now();
        return static_cast<std::size_t>(length);
    }
}

std::string StreamSocket::LocalAddress() const {
    sockaddr_in local{};
    socklen_t size = sizeof local;
    char text[INET_ADDRSTRLEN] = {};
    if (getsockname(m_socket, reinterpret_cast<sockaddr*>(&local), &size) == 0) {
        inet_ntop(AF_INET, &local.sin_addr, text, sizeof text);
    }
    return text;
}

std::int64_t StreamSocket::Now() {
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return now.tv_sec;
}
