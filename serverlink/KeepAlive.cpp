#include "serverlink/KeepAlive.h"

namespace {

constexpr int quietSeconds = 10;   // without a send, before the server is asked
constexpr int answerSeconds = 40;  // it may have been asked several times by then

}  // namespace

bool KeepAlive::MustAsk(std::int64_t now, std::int64_t lastSent) {
    if (now - lastSent < quietSeconds) return false;
    if (m_unansweredSince == 0) m_unansweredSince = now;
    return true;
}

bool KeepAlive::HasGivenUp(std::int64_t lastReceived) {
    if (lastReceived >= m_unansweredSince) m_unansweredSince = m_silentSeconds = 0;
    return m_unansweredSince != 0 && ++m_silentSeconds >= answerSeconds;
}
