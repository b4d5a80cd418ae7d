#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <string>

// A loopback port that answers as little as a machine that is switched off: its queue is full.
class UnreachableServer {
public:
    UnreachableServer() {
        sockaddr_in address{};
        socklen_t size = sizeof address;
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        bind(m_listener, reinterpret_cast<sockaddr*>(&address), size);
        listen(m_listener, 0);
        getsockname(m_listener, reinterpret_cast<sockaddr*>(&address), &size);
        connect(m_filler, reinterpret_cast<sockaddr*>(&address), size);
        m_port = std::to_string(ntohs(address.sin_port));
    }
    ~UnreachableServer() {
        close(m_filler);
        close(m_listener);
    }
    UnreachableServer(const UnreachableServer&) = delete;
    UnreachableServer& operator=(const UnreachableServer&) = delete;

    const char* Port() const { return m_port.c_str(); }

private:
    const int m_listener = socket(AF_INET, SOCK_STREAM, 0), m_filler = socket(AF_INET, SOCK_STREAM, 0);
    std::string m_port;
};
