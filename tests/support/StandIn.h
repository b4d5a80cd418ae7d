#pragma once

#include <string>
#include <vector>

// A server of outside/ that is a program of its own, on a free loopback port, for as long as this lives.
class StandIn {
public:
    explicit StandIn(std::vector<std::string> words);  // the program and its arguments; empty ones are left out
    ~StandIn();

    int Port() const { return m_port; }

private:
    int m_process = 0;
    int m_port = 0;
};
