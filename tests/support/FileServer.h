#pragma once

#include "tests/support/TemporaryFolder.h"

// The stand-in for the servers that keep pictures and recordings, on a free loopback port: user "tester", password "p&ss /word".
class FileServer {
public:
    explicit FileServer(const std::string& certificate = "");  // a file; with one, it offers TLS
    ~FileServer();

    int Port() const { return m_port; }
    const TemporaryFolder& Files() const { return m_folder; }

private:
    TemporaryFolder m_folder;
    int m_process;
    int m_port = 0;
};
