/*
 * Plays a server over a real loopback socket: a thread accepts clients one after another and runs
 * the test's script on each connection. The port is bound and listening before the thread starts,
 * so a client may connect as soon as the constructor returns. The destructor breaks off a script
 * that still waits for its client. ServerRecord and SplitRecords build and take apart the records
 * that such scripts exchange.
 */
#include "tests/support/ScriptedServer.h"

#include "serverlink/record.h"
#include "tests/support/freeport.h"

#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cstdint>

void ScriptedServer::Connection::Send(std::string_view bytes) {
    while (!bytes.empty()) {
        // send may take just a part, so the rest goes round again. MSG_NOSIGNAL turns a client
        // that has gone into an error instead of a SIGPIPE, which would end the test program.
        const ssize_t sent = send(m_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (sent <= 0) return;
        bytes.remove_prefix(static_cast<std::size_t>(sent));
    }
}

void ScriptedServer::Connection::SendByteByByte(std::string_view bytes) {
    const int atOnce = 1;
    setsockopt(m_socket, IPPROTO_TCP, TCP_NODELAY, &atOnce, sizeof atOnce);
    for (const char& byte : bytes) Send({&byte, 1});
}

std::string ScriptedServer::Connection::Receive(std::size_t length) {
    std::string received;
    char bytes[4096];
    while (received.size() < length) {
        const ssize_t step = recv(m_socket, bytes, std::min(sizeof bytes, length - received.size()), 0);
        if (step <= 0) break;
        received.append(bytes, static_cast<std::size_t>(step));
    }
    return received;
}

std::string ScriptedServer::Connection::ReceiveRecord() {
    constexpr std::size_t length = 4;
    const std::string head = Receive(length);
    // The length in the first four digits includes those digits: after "0130" another 126 bytes
    // are read.
    return head.size() < length ? "" : head + Receive(std::stoul(head) - length);
}

ScriptedServer::ScriptedServer(std::function<void(Connection&)> script, int connections)
    : m_listener(socket(AF_INET, SOCK_STREAM, 0)) {
    m_port = std::to_string(ntohs(BindToFreePort(m_listener).sin_port));
    listen(m_listener, 1);
    m_thread = std::thread([this, script = std::move(script), connections] {
        for (int served = 0; served < connections; ++served) {
            if (m_connection >= 0) close(m_connection);
            m_connection = accept(m_listener, nullptr, nullptr);
            if (m_connection < 0) return;
            Connection connection(m_connection);
            script(connection);
            // Ends the connection for the client but keeps the descriptor, which is closed before
            // the next accept or by the destructor.
            shutdown(m_connection, SHUT_RDWR);
        }
    });
}

ScriptedServer::~ScriptedServer() {
    // Shutting the sockets down wakes the thread out of accept or recv. They are closed after the
    // join, since until then the thread still uses their numbers.
    shutdown(m_listener, SHUT_RDWR);
    shutdown(m_connection, SHUT_RDWR);
    m_thread.join();
    close(m_listener);
    close(m_connection);
}

std::string ServerRecord(int code, std::string_view data, int length, const void* window) {
    // Pads with zeros on the left: 300 in a width of 4 becomes "0300". The number must not have
    // more digits than the width.
    const auto digits = [](std::uint64_t number, std::size_t width) {
        const std::string text = std::to_string(number);
        return std::string(width - text.size(), '0') + text;
    };
    std::string record(static_cast<std::size_t>(length), ' ');
    record.replace(0, 4, digits(static_cast<std::uint64_t>(length), 4)).replace(12, 4, "DATA");
    // The length at 50 leaves out the 50 characters before it: a record of 300 has "0300" at 0 and
    // "0250" here.
    record.replace(50, 4, digits(static_cast<std::uint64_t>(length) - 50, 4)).replace(54, 15, std::string(15, '0'));
    record.replace(69, 4, digits(static_cast<std::uint64_t>(code), 4)).replace(74, 1, "0");
    record.replace(76, 12, digits(reinterpret_cast<std::uintptr_t>(window), 12));
    return record.replace(130, data.size(), data);
}

std::vector<std::string> SplitRecords(std::string records) {
    std::vector<std::string> split;
    for (std::span<char> rest = records; !rest.empty();) {
        const std::span<char> record = TakeRecord(rest);
        split.emplace_back(record.begin(), record.end());
    }
    return split;
}
