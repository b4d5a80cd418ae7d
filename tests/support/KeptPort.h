#pragma once

#include "tests/support/freeport.h"

#include <unistd.h>

// A free loopback port that no other test gets while a server of ours restarts.
class KeptPort {
public:
    KeptPort() {
        const int reuse = 1;
        setsockopt(m_keeper, SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse);
        m_number = ntohs(BindToFreePort(m_keeper).sin_port);
    }
    ~KeptPort() { close(m_keeper); }
    KeptPort(const KeptPort&) = delete;
    KeptPort& operator=(const KeptPort&) = delete;

    int Number() const { return m_number; }

private:
    const int m_keeper = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    int m_number;
};
