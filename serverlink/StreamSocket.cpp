#include "serverlink/StreamSocket.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <time.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>

namespace {

constexpr unsigned int lossTimeout = 30000;  // milliseconds that sent bytes may stay unacknowledged

template <class Value>
void SetOption(int socket, int level, int option, const Value& value) {
    setsockopt(socket, level, option, &value, sizeof value);
}

}  // namespace

bool StreamSocket::Connect(const char* address, const char* port, int patience) {
    Close();
    sockaddr_in server{};
    server.sin_family = AF_INET;
    server.sin_port = htons(static_cast<std::uint16_t>(std::atoi(port)));
    if (inet_pton(AF_INET, address, &server.sin_addr) != 1) return false;

    m_socket = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    SetOption(m_socket, SOL_SOCKET, SO_LINGER, linger{1, 0});            // closing resets the connection
    SetOption(m_socket, SOL_SOCKET, SO_SNDTIMEO, timeval{patience, 0});  // holds for connecting too
    SetOption(m_socket, IPPROTO_TCP, TCP_NODELAY, 1);
    SetOption(m_socket, IPPROTO_TCP, TCP_USER_TIMEOUT, lossTimeout);
    if (connect(m_socket, reinterpret_cast<sockaddr*>(&server), sizeof server) != 0) {
        Close();
        return false;
    }
    SetOption(m_socket, SOL_SOCKET, SO_SNDTIMEO, timeval{sendTimeout, 0});
    m_lastSent = m_lastReceived = Now();
    m_closing = false;
    m_connected = true;
    m_receiver = std::thread([this] {
        m_reads();
        Break();
        if (!m_closing) m_lost();
    });
    return true;
}

void StreamSocket::Close() {
    if (m_socket < 0) return;
    m_closing = true;
    Break();
    if (m_receiver.joinable()) m_receiver.join();
    std::lock_guard sending(m_sending);
    close(m_socket);
    m_socket = -1;
}

void StreamSocket::Break() {
    m_connected = false;
    shutdown(m_socket, SHUT_RDWR);  // wakes whoever waits for this socket
}

bool StreamSocket::Send(const char* bytes, int length) {
    std::lock_guard sending(m_sending);
    if (!m_connected || length < 0) return false;
    for (int sent = 0; sent < length;) {
        const ssize_t step = send(m_socket, bytes + sent, static_cast<std::size_t>(length - sent), MSG_NOSIGNAL);
        if (step < 0 && errno == EINTR) continue;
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
