#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

// A free loopback port that no other test gets while a server of ours restarts.
class KeptPort {
public:
    KeptPort() {
        const int reuse = 1;
        setsockopt(m_keeper, SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse);
        sockaddr_in address{};
        socklen_t size = sizeof address;
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        bind(m_keeper, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(m_keeper, reinterpret_cast<sockaddr*>(&address), &size);
        m_number = ntohs(address.sin_port);
    }
    ~KeptPort() { close(m_keeper); }
    KeptPort(const KeptPort&) = delete;
    KeptPort& operator=(const KeptPort&) = delete;

    int Number() const { return m_number; }

private:
    const int m_keeper = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    int m_number;
};
