/*
 * Checks that SameKey and the order KeyOrder agree on which keys are one: blanks and zeros in
 * front do not count, so an empty key equals one of zeros, but zeros further back do.
 */
#include "common/keys.h"

#include <gtest/gtest.h>

#include <set>

TEST(Keys, NameTheSameRecordWhateverZerosTheyBeginWith) {
    const struct {
        const char *one, *other;
        bool areSame;
    } cases[] = {
        {"12", "00000000012", true}, {"         12", "0012", true}, {"12", "120", false},
        {"102", "12", false},        {"", "00000000000", true},     {"", "1", false},
    };
    for (const auto& [one, other, areSame] : cases) {
        EXPECT_EQ(SameKey(one, other), areSame) << one << "," << other;
        // A set keeps only one of two keys that its order finds equal.
        EXPECT_EQ((std::set<CString, KeyOrder>{one, other}.size() == 1), areSame) << one << "," << other;
    }
}
