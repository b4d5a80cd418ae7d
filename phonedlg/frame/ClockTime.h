#pragma once

#include "platform/system/localtime.h"
#include "platform/text/CString.h"

#include <ctime>

// A moment as people say it: on a clock of twelve hours, where 12 comes before 1.
struct ClockTime {
    SYSTEMTIME day;
    bool isAfternoon = false;
    int hour = 12, minute = 0;

    explicit ClockTime(std::time_t moment);
    static ClockTime Read(const CString& text);  // YYYYMMDDhhmmss
    void StepHour(int hours);                    // within the day
    bool IsOnClock() const { return hour >= 1 && hour <= 12 && minute >= 0 && minute <= 59; }
    std::time_t Moment() const;
    CString Words() const;
    CString Text() const;  // YYYYMMDDhhmmss

private:
    void SetHour(int ofDay);
    int HourOfDay() const { return hour % 12 + (isAfternoon ? 12 : 0); }
};
