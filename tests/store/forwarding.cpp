/*
 * Checks how a forwarding schedule turns weekly windows into changes, and how it keeps them as
 * text. Change takes a weekday and a time as hour and minute digits, and answers 2 on entering a
 * window, 1 on being outside and 0 when nothing differs from the last answer.
 */
#include "store/ForwardSchedule.h"

#include <gtest/gtest.h>

namespace {

struct Moment {
    _ESFWDExceptInfo window;
    int weekday, time;
    bool inside;
};

TEST(ForwardSchedule, KnowsWhatAWindowCovers) {
    // An end before the start runs into the next day: Saturday 2200 to 600 covers day 0 at 559 but
    // not at 601. Both ends belong to the window.
    const _ESFWDExceptInfo tuesday{2, 900, 1800}, saturdayNight{6, 2200, 600}, mondayNight{1, 2200, 600};
    const Moment cases[] = {
        {tuesday, 2, 900, true},        {tuesday, 2, 1800, true},        {tuesday, 2, 1801, false},
        {tuesday, 3, 1000, false},      {saturdayNight, 6, 2300, true},  {saturdayNight, 0, 559, true},
        {saturdayNight, 0, 601, false}, {saturdayNight, 6, 2159, false}, {mondayNight, 2, 600, true},
        {mondayNight, 1, 2159, false},
    };
    for (const Moment& c : cases) {
        // A new schedule for each case, since an earlier answer would turn a repeated one into 0.
        ForwardSchedule schedule;
        schedule.Set("0212345678", {c.window});
        EXPECT_EQ(schedule.Change(c.weekday, c.time), c.inside ? 2 : 1) << c.weekday << " " << c.time;
    }
}

TEST(ForwardSchedule, TellsAChangeOnce) {
    ForwardSchedule schedule;
    schedule.Set("0212345678", {{2, 900, 1800}});
    EXPECT_EQ(schedule.Change(2, 1000), 2);
    EXPECT_EQ(schedule.Change(2, 1100), 0);
    EXPECT_EQ(schedule.Change(2, 1900), 1);
    EXPECT_EQ(schedule.Change(3, 1000), 0);
}

TEST(ForwardSchedule, ForgetsANumberWithoutWindows) {
    ForwardSchedule schedule;
    schedule.Set("0212345678", {});
    EXPECT_EQ(schedule.Change(2, 1000), 0);
    EXPECT_TRUE(schedule.StoredNumber().IsEmpty());
}

TEST(ForwardSchedule, ReadsBackWhatItWrites) {
    ForwardSchedule schedule;
    // The malformed entry is dropped, while 05 comes back as written, not as 5.
    schedule.SetFromText("0212345678", "2,900,1800;nonsense;6,2200,05;");
    EXPECT_STREQ(schedule.WindowsText(), "2,900,1800;6,2200,05;");
    // Without a number the windows go too.
    schedule.SetFromText("", "2,900,1800;");
    EXPECT_TRUE(schedule.Windows().empty());
}

}  // namespace
