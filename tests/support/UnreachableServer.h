#pragma once

#include "tests/support/freeport.h"

#include <unistd.h>

#include <string>

// A loopback port that answers as little as a machine that is switched off: its queue is full.
class UnreachableServer {
public:
    UnreachableServer() {
        const sockaddr_in address = BindToFreePort(m_listener);
        listen(m_listener, 0);
        connect(m_filler, reinterpret_cast<const sockaddr*>(&address), sizeof address);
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
