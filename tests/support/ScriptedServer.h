#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

// An odd server on a free loopback port: a test says what it does with its one connection, which is closed afterwards,
// or with each of several that follow each other.
class ScriptedServer {
public:
    class Connection {
    public:
        explicit Connection(int socket) : m_socket(socket) {}
        void Send(std::string_view bytes);
        void SendByteByByte(std::string_view bytes);       // each in a packet of its own
        std::string Receive(std::size_t length);           // less when the client has gone
        std::string ReceiveRecord();                       // a request; empty when the client has gone
        void StaySilent() { Receive(std::string::npos); }  // until the client goes

    private:
        int m_socket;
    };

    explicit ScriptedServer(std::function<void(Connection&)> script, int connections = 1);
    ~ScriptedServer();

    const char* Port() const { return m_port.c_str(); }

private:
    int m_listener;
    std::atomic<int> m_connection = -1;
    std::string m_port;
    std::thread m_thread;
};

// A record as a server builds it: data at 130, filled up with blanks.
std::string ServerRecord(int code, std::string_view data, int length, const void* window = nullptr);

// Records that follow each other, each by itself.
std::vector<std::string> SplitRecords(std::string records);
