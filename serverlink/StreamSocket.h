#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <mutex>
#include <span>
#include <string>
#include <thread>

// A connection over TCP with a thread of its own that reads it.
class StreamSocket {
public:
    static constexpr int forEver = -1;

    // Both run on the receiving thread, which must not close the socket. What reads returns when it has seen enough; then the
    // loss is told, unless the socket was closed. After Close neither runs.
    using Reads = std::function<void()>;
    using Lost = std::function<void()>;

    StreamSocket(Reads reads, Lost lost) : m_reads(std::move(reads)), m_lost(std::move(lost)) {}
    ~StreamSocket() { Close(); }

    // A dotted address and a decimal port
    bool Connect(const char* address, const char* port, int patience = sendTimeout);  // seconds
    void Close();
    void Break();  // as if the server had gone, also for a Connect that goes on or is just to begin
    bool IsConnected() const { return m_connected; }

    bool Send(const char* bytes, int length);  // all of them
    // How many bytes have come; 0: the connection is over, or nothing came in so many milliseconds.
    std::size_t Receive(std::span<char> room, int milliseconds = forEver);

    std::string LocalAddress() const;  // empty when it can't be told
    std::int64_t LastSent() const { return m_lastSent; }
    std::int64_t LastReceived() const { return m_lastReceived; }
    static std::int64_t Now();  // seconds of a clock that nobody sets

private:
    static constexpr int sendTimeout = 10;

    bool Begin(const char* address, const char* port);
    void End();  // of the connection before
    void CloseSocket();

    Reads m_reads;
    Lost m_lost;
    std::mutex m_mutex;  // for the socket, its thread, and whether both go on
    std::atomic<int> m_socket = -1;
    std::thread m_receiver;
    bool m_isBroken = false;
    std::mutex m_sending;
    std::atomic<bool> m_connected = false;
    std::atomic<bool> m_closing = false;
    std::atomic<std::int64_t> m_lastSent = 0;
    std::atomic<std::int64_t> m_lastReceived = 0;
};
