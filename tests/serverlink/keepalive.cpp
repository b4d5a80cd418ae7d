#include "serverlink/KeepAlive.h"

#include <gtest/gtest.h>

namespace {

// Runs the seconds of a connection on which nothing else is said; returns the second of giving up, or 0.
int SecondsUntilGivenUp(bool serverAnswers, int& questions) {
    KeepAlive keepAlive(0);
    std::int64_t lastSent = 0, lastReceived = 0;
    for (int now = 1; now <= 300; ++now) {
        if (keepAlive.HasGivenUp(lastReceived)) return now;
        if (!keepAlive.MustAsk(now, lastSent)) continue;
        ++questions;
        lastSent = now;
        if (serverAnswers) lastReceived = now;
    }
    return 0;
}

TEST(KeepAlive, AsksAQuietServerEveryTenSecondsAndGivesUpASilentOne) {
    int questions = 0;
    EXPECT_EQ(SecondsUntilGivenUp(true, questions), 0);
    EXPECT_EQ(questions, 30);
    questions = 0;
    EXPECT_EQ(SecondsUntilGivenUp(false, questions), 51);
    EXPECT_EQ(questions, 5);
}

}  // namespace
