#pragma once

#include "serverlink/record.h"

#include <atomic>
#include <functional>
#include <mutex>
#include <string>
#include <thread>

// A connection to the operator's server that carries whole records. Answers the server's keep-alives itself.
class RecordSocket {
public:
    // Both are called on the receiving thread, which must not close the socket. After Close neither is called.
    using Received = std::function<void(std::string records)>;  // whole ones, one behind the other; see TakeRecord
    using Lost = std::function<void()>;

    RecordSocket(Received received, Lost lost) : m_received(std::move(received)), m_lost(std::move(lost)) {}
    ~RecordSocket() { Close(); }

    bool Connect(const char* address, const char* port);  // a dotted address and a decimal port
    void Close();
    void Break();  // as if the server had gone
    bool IsConnected() const { return m_connected; }

    bool Send(const char* bytes, int length);  // all of them
    bool SendKeepAlive(const char* kind);      // "POLL", or "POOK" in answer to one

    std::string LocalAddress() const;  // empty when it can't be told
    std::int64_t LastSent() const { return m_lastSent; }
    std::int64_t LastReceived() const { return m_lastReceived; }
    static std::int64_t Now();  // seconds of a clock that nobody sets

private:
    void Receive();

    Received m_received;
    Lost m_lost;
    int m_socket = -1;
    std::thread m_receiver;
    std::mutex m_sending;
    std::atomic<bool> m_connected = false;
    std::atomic<bool> m_closing = false;
    std::atomic<std::int64_t> m_lastSent = 0;
    std::atomic<std::int64_t> m_lastReceived = 0;
};
