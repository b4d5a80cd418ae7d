#include "serverlink/KeepAlive.h"

namespace {

constexpr int quietSeconds = 10;   // without a send, before the server is asked
constexpr int answerSeconds = 15;  // for each answer
constexpr int mostUnanswered = 3;

}  // namespace

bool KeepAlive::HasGivenUp(std::int64_t lastReceived) {
    const bool late = m_lastAsked - lastReceived >= answerSeconds * (m_unanswered + 1);
    m_unanswered = late ? m_unanswered + 1 : 0;
    return m_unanswered == mostUnanswered;
}

bool KeepAlive::MustAsk(std::int64_t now, std::int64_t lastSent) {
    if (now - lastSent < quietSeconds) return false;
    m_lastAsked = now;
    return true;
}
