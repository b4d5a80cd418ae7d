#pragma once

#include "tests/support/StandIn.h"
#include "tests/support/TemporaryFolder.h"

// The stand-in for the servers that keep pictures and recordings: user "tester", password "p&ss /word".
class FileServer {
public:
    explicit FileServer(const std::string& certificate = "");  // a file; with one, it offers TLS

    int Port() const { return m_server.Port(); }
    const TemporaryFolder& Files() const { return m_folder; }

private:
    TemporaryFolder m_folder;
    StandIn m_server;
};
