#include "serverlink/RecordSocket.h"

#include "serverlink/RecordBuffer.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <time.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <string_view>

namespace {

constexpr int sendTimeout = 10;              // seconds
constexpr unsigned int lossTimeout = 30000;  // milliseconds that sent bytes may stay unacknowledged

template <class Value>
void SetOption(int socket, int level, int option, const Value& value) {
    setsockopt(socket, level, option, &value, sizeof value);
}

std::string_view Kind(std::string_view record) {
    return record.substr(std::min<std::size_t>(trheader::kind.offset, record.size()), trheader::kind.width);
}

}  // namespace

bool RecordSocket::Connect(const char* address, const char* port) {
    Close();
    sockaddr_in server{};
    server.sin_family = AF_INET;
    server.sin_port = htons(static_cast<std::uint16_t>(std::atoi(port)));
    if (inet_pton(AF_INET, address, &server.sin_addr) != 1) return false;

    m_socket = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    SetOption(m_socket, SOL_SOCKET, SO_LINGER, linger{1, 0});  // closing resets the connection
    SetOption(m_socket, SOL_SOCKET, SO_SNDTIMEO, timeval{sendTimeout, 0});
    SetOption(m_socket, IPPROTO_TCP, TCP_NODELAY, 1);
    SetOption(m_socket, IPPROTO_TCP, TCP_USER_TIMEOUT, lossTimeout);
    if (connect(m_socket, reinterpret_cast<sockaddr*>(&server), sizeof server) != 0) {
        Close();
        return false;
    }
    m_lastSent = m_lastReceived = Now();
    m_closing = false;
    m_connected = true;
    m_receiver = std::thread([this] { Receive(); });
    return true;
}

void RecordSocket::Close() {
    if (m_socket < 0) return;
    m_closing = true;
    Break();
    if (m_receiver.joinable()) m_receiver.join();
    std::lock_guard sending(m_sending);
    close(m_socket);
    m_socket = -1;
}

void RecordSocket::Break() {
    m_connected = false;
    shutdown(m_socket, SHUT_RDWR);  // wakes whoever waits for this socket
}

bool RecordSocket::Send(const char* bytes, int length) {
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

bool RecordSocket::SendKeepAlive(const char* kind) {
    return Send(KeepAliveRecord(kind).data(), trheader::keepAliveLength);
}

std::string RecordSocket::LocalAddress() const {
    sockaddr_in local{};
    socklen_t size = sizeof local;
    char text[INET_ADDRSTRLEN] = {};
    if (getsockname(m_socket, reinterpret_cast<sockaddr*>(&local), &size) == 0) {
        inet_ntop(AF_INET, &local.sin_addr, text, sizeof text);
    }
    return text;
}

std::int64_t RecordSocket::Now() {
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return now.tv_sec;
}

void RecordSocket::Receive() {
    RecordBuffer buffer;
    while (!buffer.HasLostFrame()) {
        const std::span<char> room = buffer.Room();
        const ssize_t length = recv(m_socket, room.data(), room.size(), 0);
        if (length < 0 && errno == EINTR) continue;
        if (length <= 0) break;
        m_lastReceived = Now();
        buffer.Add(static_cast<std::size_t>(length));

        std::string records;
        while (const auto record = buffer.Next()) {
            const std::string_view kind = Kind(*record);
            if (kind == "POLL") SendKeepAlive("POOK");
            if (kind == "POLL" || kind == "POOK" || kind == "STOK") continue;
            records += *record;
        }
        if (!records.empty()) m_received(std::move(records));
    }
    Break();
    if (!m_closing) m_lost();
}
