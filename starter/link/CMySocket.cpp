#include "starter/link/CMySocket.h"

#include "common/StopSignal.h"
#include "starter/link/StarterError.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>

namespace {

constexpr int retryStep = 1000, sendLimit = 10000;  // milliseconds

int ErrorOf(int socket) {
    int error = 0;
    socklen_t size = sizeof error;
    getsockopt(socket, SOL_SOCKET, SO_ERROR, &error, &size);
    return error;
}

CString LocalAddressOf(int socket) {
    sockaddr_in local{};
    socklen_t size = sizeof local;
    char text[INET_ADDRSTRLEN] = {};
    getsockname(socket, reinterpret_cast<sockaddr*>(&local), &size);
    return inet_ntop(AF_INET, &local.sin_addr, text, sizeof text);
}

}  // namespace

void CMySocket::Connect(const CString& address, const CString& port) {
    sockaddr_in server{};
    server.sin_family = AF_INET;
    server.sin_port = htons(static_cast<std::uint16_t>(std::atoi(port)));
    if (inet_pton(AF_INET, address, &server.sin_addr) != 1) throw StarterError{{noConnection}};
    if (!TryToConnect(server)) throw StarterError{{noConnection}};
    m_localAddress = LocalAddressOf(m_socket);
}

bool CMySocket::TryToConnect(const sockaddr_in& server) {
    Close();
    m_hasHeard = false;
    m_socket = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
    const linger resets{1, 0};
    const int atOnce = 1;
    setsockopt(m_socket, SOL_SOCKET, SO_LINGER, &resets, sizeof resets);
    setsockopt(m_socket, IPPROTO_TCP, TCP_NODELAY, &atOnce, sizeof atOnce);
    return connect(m_socket, reinterpret_cast<const sockaddr*>(&server), sizeof server) == 0 ||
           (errno == EINPROGRESS && m_stop.WaitFor(m_socket, POLLOUT, m_connecting.Left()) && ErrorOf(m_socket) == 0);
}

void CMySocket::Close() {
    if (m_socket >= 0) close(m_socket);
    m_socket = -1;
    m_received = RecordBuffer(longestRecord);
}

bool CMySocket::WaitForServer() {
    if (m_hasHeard || m_connecting.Left() < retryStep) return false;
    m_stop.Wait(retryStep);
    return true;
}

const TrReply& CMySocket::Ask(TrRequest request, int alsoGood) {
    const int code = TrRow({request.Record(), trheader::size}).Number(trheader::code);
    Send(std::move(request));
    return Receive(code, alsoGood);
}

void CMySocket::Send(TrRequest request) {
    request.Text(trheader::clientAddress, m_localAddress);
    SendBytes(request.Record(), request.Length());
}

void CMySocket::SendBytes(const char* bytes, int length) {
    while (length > 0) {
        const ssize_t sent = send(m_socket, bytes, static_cast<std::size_t>(length), MSG_NOSIGNAL);
        if (sent < 0 && errno == EAGAIN && m_stop.WaitFor(m_socket, POLLOUT, sendLimit)) continue;
        if (sent < 0) throw StarterError{{sendFailed}};
        bytes += sent;
        length -= static_cast<int>(sent);
    }
}

const TrReply& CMySocket::Receive(int code, int alsoGood) {
    const Deadline deadline(m_answerLimit);
    while (ReadRecord(deadline)) {
        m_reply.emplace(m_record.data(), alsoGood);
        if (m_reply->Code() == code) return *m_reply;
    }
    throw StarterError{{connectionLost}};
}

void CMySocket::Idle(int milliseconds) {
    const Deadline deadline(milliseconds);
    while (ReadRecord(deadline)) continue;
}

bool CMySocket::ReadRecord(const Deadline& deadline) {
    while (true) {
        std::optional<std::string_view> record;
        while (!(record = m_received.Next()))
            if (!Fill(deadline)) return false;
        m_record = *record;
        const TrRow head(m_record);
        if (m_record.size() >= trheader::size) {
            if (head.Number(trheader::code) == trevent::loginElsewhere) throw StarterError{{connectionLost}};
            return true;
        }
        if (head.Text(trheader::kind) == "POLL") SendBytes(KeepAliveRecord("POOK").data(), trheader::keepAliveLength);
    }
}

bool CMySocket::Fill(const Deadline& deadline) {
    if (m_received.HasLostFrame()) throw StarterError{{connectionLost}};
    if (!deadline.Left() || !m_stop.WaitFor(m_socket, POLLIN, deadline.Left())) return false;
    const std::span<char> room = m_received.Room();
    const ssize_t length = recv(m_socket, room.data(), room.size(), 0);
    if (length < 0 && (errno == EINTR || errno == EAGAIN)) return true;
    if (length <= 0) throw StarterError{{connectionLost}};
    m_hasHeard = true;
    m_received.Add(static_cast<std::size_t>(length));
    return true;
}
