#include "serverlink/KeepAlive.h"

#include <gmock/gmock.h>

namespace {

// The seconds of a connection on which nothing else is said, with the computer asleep for an hour after the 25th.
struct Life {
    explicit Life(bool serverAnswers) {
        KeepAlive keepAlive;
        std::int64_t lastSent = 1000, lastReceived = 1000;
        for (int second = 1; second <= 300; ++second) {
            const std::int64_t now = 1000 + second + (second > 25 ? 3600 : 0);
            if (keepAlive.HasGivenUp(lastReceived)) {
                givenUp = second;
                return;
            }
            if (!keepAlive.MustAsk(now, lastSent)) continue;
            asked.push_back(second);
            lastSent = now;
            if (serverAnswers) lastReceived = now;
        }
    }

    std::vector<int> asked;
    int givenUp = 0;
};

TEST(KeepAlive, AsksAQuietServerAndGivesUpASilentOne) {
    const Life good(true), silent(false);
    EXPECT_EQ(good.givenUp, 0);
    EXPECT_EQ(good.asked.size(), 30u);
    EXPECT_EQ(silent.givenUp, 50);
    EXPECT_THAT(silent.asked, testing::ElementsAre(10, 20, 26, 36, 46));
}

}  // namespace
