#pragma once

#include <cstdint>

// Decides once a second, by the clock of RecordSocket, what a connection does to stay alive.
class KeepAlive {
public:
    // Whether it is time to ask the server if it is there; the answer counts as asked.
    bool MustAsk(std::int64_t now, std::int64_t lastSent);
    // Whether the server has been silent for too long since it was asked. While the computer sleeps no time passes for it.
    bool HasGivenUp(std::int64_t lastReceived);

private:
    std::int64_t m_unansweredSince = 0;  // 0: nothing is
    int m_silentSeconds = 0;
};
