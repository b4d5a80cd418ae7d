/*
 * Checks that month steps stop at the last day of a shorter month, also in leap years and across a
 * new year, and that day counts have a sign.
 */
#include "common/days.h"

#include <gtest/gtest.h>

namespace {

// An unreadable text makes value() throw, which fails the test.
SYSTEMTIME Day(const char* text) {
    return ReadDay(text).value();
}

TEST(Days, MonthsEndWhereTheCalendarEndsThem) {
    EXPECT_EQ(WriteDay(StepMonth(Day("20240331"), -1)), "20240229");
    EXPECT_EQ(WriteDay(StepMonth(Day("20230131"), 1)), "20230228");
    EXPECT_EQ(WriteDay(StepMonth(Day("20241215"), 1)), "20250115");
    EXPECT_EQ(WriteDay(FirstOfMonth(Day("20240131"), -1)), "20231201");
    EXPECT_EQ(WriteDay(LastOfMonth(Day("20241231"), 2)), "20250228");
}

TEST(Days, CountsDaysAcrossMonths) {
    EXPECT_EQ(DaysBetween(Day("20240131"), Day("20240201")), 1);
    // Negative, as the second day is earlier; 2024 has 366 days.
    EXPECT_EQ(DaysBetween(Day("20250101"), Day("20240101")), -366);
}

}  // namespace
