#pragma once

#include <cstdint>

// Decides once a second, by the clock of RecordSocket, what a connection does to stay alive.
class KeepAlive {
public:
    explicit KeepAlive(std::int64_t now) : m_lastAsked(now) {}

    // Whether the server has left three questions unanswered.
    bool HasGivenUp(std::int64_t lastReceived);
    // Whether it is time to ask the server again; the answer counts as asked.
    bool MustAsk(std::int64_t now, std::int64_t lastSent);

private:
    std::int64_t m_lastAsked;
    int m_unanswered = 0;
};
